/*
 * Leads a player through the tower, the abyss and a ranking quest by way of the screens. Each
 * trial ends at the sortie screen, where Fight takes over: it sets out, fights, notes the result
 * in Diary and brings him home. The traveller and this class act on the same Player, so both see
 * the same screens.
 */
using Tarnel.Tests.Screens;

namespace Tarnel.Tests.Battle;

/// <summary>What a player turns to after the last boss.</summary>
sealed class Trials(TestGame game, Traveller traveller)
{
    private const string Sortie = "UIQuestSortiePrepView";

    private readonly Player _player = traveller.Player;

    /// <summary>What became of each, and how long it took.</summary>
    public List<string> Diary { get; } = [];

    public void Play()
    {
        _player.BackHome();
        _player.Open("UIQuestEpisodeView", "UIHomeView/quest/button");
        _player.Take("UIQuestEpisodeView/hardTab");
        _player.Open("UITowerTopView", "UIQuestEpisodeView/episodeCollection/cell0");
        _player.Open(Sortie, "UITowerTopView/collection/cell1");
        Assert.True(Fight("The tower's first floor"), "The tower throws him out");

        Assert.True(Descend(floors: 1), "The abyss throws him out");

        traveller.GoTo(game.Get<QuestChapterRepository>().GetSync(it =>
            it is { IsUnlocked: true, IsActive: true, masterEpisode.EventType: Master.QuestEventType.Ranking })!);
        _player.Take($"{Sortie}/autoFormationButton");
        _player.Take("UIAutoFormationSettingModal/okButton");
        // Only the tower and the abyss have to be won; a lost ranking run is just noted in the
        // diary.
        Fight("The ranking run");
    }

    /// <summary>Down the well, until a floor beats him a second time.</summary>
    public bool Descend(int floors)
    {
        const int FloorsOfSection = 3;
        // A win moves on and clears the losses, a loss repeats the same floor, so only two losses
        // in a row end the descent.
        for (var (floor, losses) = (0, 0); floor < floors;)
        {
            _player.Take("UIFrontView/menuButton");
            _player.Open("UIAbyssTopView", "UIGlobalMenuModal/expeditionBanner");
            _player.Follow(() => _player.Standing.Contains(Sortie), "UIAbyssChallengeConfirmModal/okButton",
                "UIGenericModal/positiveButton", "UIAbyssTopView/challengeButton", "UIAbyssTopView/nextChallengeButton",
                $"UIAbyssTopView/collection/cell{floor % FloorsOfSection}");
            // Fight ends at home, which is why each pass opens the abyss from the menu again.
            if (Fight($"The abyss's floor {floor + 1}")) (floor, losses) = (floor + 1, 0);
            else if (++losses > 1) return false;
        }
        return true;
    }

    private bool Fight(string name)
    {
        traveller.SetOut();
        var isWon = traveller.Fight();
        Diary.Add($"{name}: {(isWon ? "won" : "lost")} in {traveller.MinutesOfFight:0.0} min");
        traveller.Return();
        _player.BackHome();
        return isWon;
    }
}
