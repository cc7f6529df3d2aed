using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

/// <summary>What a player turns to after the last boss: he stands at home, and goes by the screens alone.</summary>
sealed class Trials(TestBattle test)
{
    private const string Back = "click UIFrontView/backButton";

    /// <summary>What became of each, and how long it took.</summary>
    public List<string> Diary { get; } = [];

    private readonly Screens.Player _player = new(test.Game);

    private TestGame Game => test.Game;

    public void Play()
    {
        LuaScriptManager.Instance.BlockPlayAdventure = true;
        Game.Drive("set Auto AUTO");
        Game.WaitForHome();
        ClimbTheTower();
        GoDownTheAbyss();
        RunForTheRanking();
    }

    private void ClimbTheTower()
    {
        OpenEpisodes("hardTab", "UITowerTopView");
        SetOut("UITowerTopView/collection/cell1");
        Assert.True(Fight("The tower's first floor"), "The tower throws him out");
        Finish("UIQuestRewardResultModal");
        Game.Drive("wait UIMissionRewardReceiveModal 10", "tap 30 1050", "gone UIMissionRewardReceiveModal");
        Game.Drive("wait UITowerTopView 30", Back, "wait UIQuestEpisodeView 20", Back);
        Game.WaitForHome();
    }

    private void GoDownTheAbyss()
    {
        Game.Drive("click UIFrontView/menuButton", "wait UIGlobalMenuModal", "click expeditionBanner");
        Game.Drive("wait UIAbyssTopView 30", "pause 0.4", "click UIAbyssTopView/challengeButton");
        Game.Drive("wait UIAbyssChallengeConfirmModal", "click UIAbyssChallengeConfirmModal/okButton");
        Game.Drive("see UIAbyssTopView/retreatButton 10", "pause 0.8");
        SetOut("UIAbyssTopView/collection/cell0");
        Assert.True(Fight("The abyss's first floor"), "The abyss throws him out");
        Finish("UIRewardObtainModal");
        Game.JumpTo(UIIndex.Home);
        Game.WaitForHome();
    }

    private void RunForTheRanking()
    {
        OpenEpisodes("eventTab", "UIQuestSelectionView");
        Game.Drive("pause 1", "click UIQuestSelectionView/organizationButton", "wait UIPartyFormationView 20");
        Game.Drive("pause 0.5", "click UIPartyFormationView/autoFormationButton", "wait UIAutoFormationSettingModal");
        Game.Drive("click UIAutoFormationSettingModal/okButton", "gone UIAutoFormationSettingModal", "pause 1", Back);
        Game.Drive("wait UIQuestSelectionView 20", "pause 1");
        SetOut("UIQuestSelectionView/collection/cell0");
        Fight("The ranking run");
        Game.Drive("wait UIRankingScoreResultView 60", "see UIRankingScoreResultView/tapScreen 20");
        Diary.Add($"It scored {The<UIRankingScoreResultView>().entity.totalScore}");
        Game.Drive("tapuntil 960 1000 UIQuestResultView 40");
        Finish("UIQuestRewardResultModal");
        Game.JumpTo(UIIndex.Home);
    }

    private void OpenEpisodes(string tab, string view)
    {
        Game.Drive("click UIHomeView/quest/button", "wait UIQuestEpisodeView 20", "pause 1");

        // The season's last news.
        for (var tries = 0; tries < 10; tries++)
        {
            _player.TapOneOf(["UIGenericModal/positiveButton", "UIGenericModal/negativeButton"]);
            _player.Pause(30);
        }
        Game.Drive($"click UIQuestEpisodeView/{tab}", "pause 0.8", "click UIQuestEpisodeView/episodeCollection/cell0");
        Game.Drive("pause 0.6", $"tapuntil 1430 620 {view} 30", "pause 0.8");
    }

    private void SetOut(string floor)
    {
        Game.Drive($"click {floor}", "wait UIQuestSortiePrepView 20");
        Game.Drive("click UIQuestSortiePrepView/playButton/button", "wait UIBattleCockpitView 60");
    }

    private bool Fight(string name)
    {
        var start = test.World.Frame;
        var isWon = test.FightToEnd();
        Diary.Add($"{name}: {(isWon ? "won" : "lost")} in {(test.World.Frame - start) / 3600.0:0.0} min");
        return isWon;
    }

    private void Finish(string rewards)
    {
        Game.Drive("wait UIQuestResultView 60");

        // A new rank is announced some time into the result.
        for (var tries = 0; tries < 10; tries++)
        {
            if (_player.Views.Contains("UIRankUpView")) _player.Escape();
            _player.Pause(150);
        }
        Game.Drive("see UIQuestResultView/touchScreen 30");
        Game.Drive("click UIQuestResultView/touchCover", "see UIQuestResultView/nextButton 30", "pause 0.5");
        Game.Drive("click UIQuestResultView/nextButton", $"wait {rewards} 30", "pause 3");
        Game.Drive($"click {rewards}/okButton", $"gone {rewards}");
    }

    private T The<T>() where T : UIClassBase => Game.World.Scenes.All<T>().Last(view => view.Object.IsActive);
}
