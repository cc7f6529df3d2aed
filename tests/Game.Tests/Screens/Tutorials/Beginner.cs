using Tarnel.Battle;
using Tarnel.Engine.Driving;

namespace Tarnel.Tests;

/// <summary>
/// A new player who does what the tutorials ask for, and presses for long whatever they point at. He skips the scenes
/// and leaves the rest of a battle to auto play.
/// </summary>
sealed class Beginner(TestGame game)
{
    private static readonly Dictionary<string, string[]> Keys = new()
    {
        ["lua_script_9_move_end"] =
            ["keydown D", "pause 0.9", "keyup D", "keydown A", "pause 0.9", "keyup A"],
        ["lua_script_9_step_end"] = ["key Space"], ["lua_script_9_attack_end"] = ["key J"],
        ["lua_script_9_skill_hide_ui"] = ["keydown K", "pause 0.5", "keyup K"],
        ["lua_script_9_special_attack_hide_ui"] = ["key I"],
        ["TutorialUIHandlerA01_End"] = ["key O"], ["lua_script_22_switch_end"] = ["key D2"],
        ["tutorial_item_use_battle_item_switch_end"] = ["key Tab"],
        ["tutorial_item_use_battle_item_select_end"] = ["pause 0.5", "keydown H", "pause 0.5", "keyup H"],
        ["tutorial_item_use_battle_use_item_end"] = ["key D1"],
    };

    /// <summary>What he presses where no tutorial speaks, the first that is free.</summary>
    private static readonly string[] WaysOn =
    [
        "UIGenericModal/positiveButton", "UIGenericModal/negativeButton", "UIUserNameInputModal/okButton",
        "UIGenderSelectView/okButton", "UITutorialTipsModal/closeButton", "UITutorialTipsModal/nextButton",
        "UIDownloadView/skipButton", "UIRewardObtainModal/okButton", "UIQuestRewardResultModal/okButton",
        "UITitleView/touchArea", "UITitleNoticeView/button", "UIRankUpView/touchCover",
        "UIAdvSkipDialog/skipButton", "UIAdvMenuView/skipButton", "UIAdvMenuView/menuButton",
        "UIQuestResultView/touchCover", "UIQuestResultView/nextButton",
        "UILotteryResultView/backButton", "UIAumraBoardUnlockResultModal/closeButton",
        "UIAumraBoardUnlockResultModal/okButton", "UICharacterRefineResultModal/closeButton",
        "UIWebViewModal/closeButton", "UIBingoLineWordingModal/cross", "UIMissionRewardReceiveModal/okButton",
        "UIQuestSortiePrepView/playButton/button",
    ];

    /// <summary>Where he looks when nothing speaks to him any more: some lessons wait at the quests.</summary>
    private static readonly string[] Elsewhere = ["UIHomeView/quest/button", "UIFrontView/backButton"];

    private readonly ObjectStage _stage = new(game.World);

    /// <summary>Whether his enemies keep their strength.</summary>
    public bool IsFair { get; init; }

    /// <summary>The messages that he has been shown, without their area.</summary>
    public List<string> Heard { get; } = [];

    public static TestGame Start(string? directory = null, Func<GameHost, GameHost>? host = null)
    {
        var game = new TestGame(withServer: true, host, directory);
        var startup = game.Get<UserStartupStatusRepository>();
        startup.SetSelectedLanguage("en");
        startup.SetSelectedRegion("EU");
        startup.SetAgreedTermsOfService(true);
        game.Server!.NewPlayers = PlayerStart.Opening;
        LuaScriptManager.Instance.BlockPlayAdventure = true;
        game.Start();
        game.ReachTitle();
        game.Drive("click UITitleView/touchArea");
        game.WaitForScreen("OutGame");
        game.SkipTheNewsOfTheDay();
        return game;
    }

    public void PlayUntil(MasterTutorialIds step) => PlayUntil(() => game.Get<TutorialRepository>().IsRead(step));

    public void PlayUntil(Func<bool> isThere)
    {
        const int MostIdleMoves = 160, Puzzled = 60;
        using var log = Log.Capture();
        for (var (idle, heard) = (0, Heard.Count); !isThere(); idle++)
        {
            if (heard != Heard.Count) (idle, heard) = (0, Heard.Count);
            Assert.True(idle < MostIdleMoves, $"Stuck at {game.Screen}/{game.Place} after {Heard.LastOrDefault()}, " +
                $"before {string.Join(", ", _stage.ShownViews)}\n" +
                string.Join('\n', log.Errors.Select(error => error.Split('\n')[0]).TakeLast(5)));
            Move();
            if (idle > 0 && idle % Puzzled == 0 && Array.Find(Elsewhere, IsFree) is { } way) game.Drive($"click {way}");
            game.Drive("pause 0.3");
        }
    }

    /// <summary>Does what the lesson of this moment asks for, if there is one that he can follow.</summary>
    public bool Obey()
    {
        if (game.Get<UITutorialPresenter>().Step is not { } step) return false;
        var label = step.Label.Split('.', 2)[1];
        if (Heard.LastOrDefault() != label) Heard.Add(label);
        else if (step.Kind is TutorialStepKind.Tap or TutorialStepKind.Leave) Press(step.Path);
        else if (step.Kind is TutorialStepKind.Read or TutorialStepKind.Offer) game.Drive("key Enter");
        else if (Keys.TryGetValue(step.Key, out var keys)) game.Drive(keys);
        else return false;
        return true;
    }

    private void Press(string path)
    {
        if (_stage.Find(path) is not { } target) return;
        var at = _stage.PlaceOf(target);
        game.Drive(FormattableString.Invariant($"press {at.X} {1080 - at.Y}"), "pause 0.7", "release");
    }

    private void Move()
    {
        if (Obey()) return;
        if (Array.Find(WaysOn, IsFree) is { } button) game.Drive($"click {button}");
        else if (game.Place == "LotteryShow") game.Drive("tap 960 540");
        else if (BattleManager.Instance is { InQuest: true }) Fight();
    }

    /// <summary>The opening's own battles must be won as they are; the others are not what is tested here.</summary>
    private void Fight()
    {
        if (!IsFair && TutorialBattleManager.Instance is null) game.Drive("set Battle WeakenEnemies");
        game.Drive("set Auto AUTO", "pause 1");
    }

    private bool IsFree(string path)
    {
        if (_stage.Find(path) is not { } button) return false;
        var touched = _stage.TouchedAt(_stage.PlaceOf(button));
        while (touched is not null && touched != button) touched = touched.Parent;
        return touched is not null;
    }
}
