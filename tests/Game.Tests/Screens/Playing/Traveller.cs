using Tarnel.Battle;

namespace Tarnel.Tests.Screens;

/// <summary>Somebody who finds a quest by its name, fights it on auto and comes back, by the screens alone.</summary>
sealed class Traveller(TestGame game)
{
    private const int MostSecondsOfFight = 60 * 20;

    /// <summary>From the start button into the battle; the last resort of an empty gauge are gems.</summary>
    private static readonly string[] WaysToSetOut =
    [
        "UIStaminaRecoverModal/useButton", "UIStaminaRecoverModal/incButton",
        "UIStaminaRecoverChooseModal/cell1/chooseButton", "UIStaminaRecoverChooseModal/cell2/chooseButton",
        "UIStaminaRecoverChooseModal/cell0/chooseButton", "UIStaminaRecoverConfirmModal/okButton",
        "UIQuestSortiePrepView/playButton/button", "UIGenericModal/positiveButton",
    ];

    public Player Player { get; } = new(game);

    /// <summary>The last battle's manager stays until its result is left.</summary>
    private bool IsFighting => BattleManager.Instance is { InQuest: true } && Player.See<UIQuestResultView>() is null;

    /// <summary>To the last screen before the battle, or until the story has been told.</summary>
    public void GoTo(UserQuestChapter chapter) => Player.Follow(
        () => Player.See<UIQuestSortiePrepView>() is { } sortie && sortie.entity.heading.title == chapter.QuestTitle
            || (chapter.IsStoryType && game.Get<QuestChapterRepository>().IsClearedChapter(chapter.MasterQuestChapterId)),
        () => WaysTo(chapter));

    public void SetOut() => Player.Follow(() => IsFighting, WaysToSetOut);

    /// <summary>Whether he has won, when the result is shown.</summary>
    public bool Fight(Action? watch = null)
    {
        Player.Follow(() => BattleManager.Instance?.AutoMode == BattleAutoMode.AUTO, "autoButton");
        Player.Follow(() =>
        {
            if (IsFighting) watch?.Invoke();
            return Player.See<UIQuestResultView>() is not null;
        }, () => ["UIBattleContinueConfirmModal/retireButton"], MostSecondsOfFight);
        return Player.See<UIQuestResultView>()!.entity.resultType == UIQuestResultBase.ResultType.WIN;
    }

    public void Return() =>
        Player.Follow(() => game.Screen == "OutGame", "UIQuestResultView/touchCover", "UIQuestResultView/nextButton");

    /// <summary>Straight from the result of a lost battle, which costs nothing.</summary>
    public void TryAgain() => Player.Follow(
        () => IsFighting, "UIQuestResultView/touchCover", "UIQuestResultView/retryButton/button");

    private string[] WaysTo(UserQuestChapter chapter)
    {
        if (Player.See<UIQuestEpisodeView>() is { } episodes)
        {
            var place = Array.FindIndex(episodes.entity.episodeCollection.cells ?? [],
                cell => cell.title == chapter.QuestEpisode.EpisodeName);
            return [place < 0 ? $"UIQuestEpisodeView/{TabOf(chapter)}" : $"UIQuestEpisodeView/episodeCollection/cell{place}"];
        }
        if (Player.See<UIQuestSelectionView>() is { } chapters)
        {
            var place = Array.FindIndex(chapters.entity.collection.cells ?? [], cell => cell.title == chapter.QuestTitle);
            return
            [
                "UIMultiSelectPlayTypeModal/soloPlayButton",
                place < 0 ? "UIFrontView/backButton" : $"UIQuestSelectionView/collection/cell{place}",
            ];
        }
        return ["UIHomeView/quest/button", "UIFrontView/backButton"];
    }

    private static string TabOf(UserQuestChapter chapter) => chapter.masterEpisode.EpisodeType switch
    {
        Master.QuestEpisodeType.Main => "mainTab",
        Master.QuestEpisodeType.Event => "eventTab",
        Master.QuestEpisodeType.Hard => "hardTab",
        _ => "trainingTab",
    };
}
