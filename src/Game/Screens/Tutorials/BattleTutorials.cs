/*
 * Plays scripted lessons in single-mode battles from a table that ties a script to a chapter, a
 * stage index and a battle moment. Notice takes in the moments: it publishes them by name for a
 * running script and starts a lesson that is due, unless the stage has already begun one.
 * TeachAsync plays the script with handlers that hold time, AI and input, and frees AI and input
 * when it ends. Prepared has to come first in a stage, as it clears _begun. InterruptAsync stops a
 * lesson from outside and can show help on leaving.
 */
using static Tarnel.MasterTutorialIds;

namespace Tarnel;

/// <summary>
/// The lessons inside battles. Each is a script that begins at a moment of a stage, hears the later moments as events,
/// and ends with the stage at the latest, giving back whatever it has held.
/// </summary>
public sealed class BattleTutorials(
    TutorialRepository tutorials, UserInfo userInfo, TutorialScriptPlayer player, TutorialEventBroker broker,
    TutorialFlagManager flags, GraphLibrary graphs) : IBattleLesson
{
    /// <param name="Chapter">The step whose row names its chapter.</param>
    /// <param name="Until">It is due while this is unread.</param>
    /// <param name="Reads">Read when it begins.</param>
    private sealed record Lesson(
        string Script, MasterTutorialIds Chapter, int Stage, MasterTutorialIds Until, MasterTutorialIds[] Reads,
        BattleMoment At = BattleMoment.PlayBegan);

    /// <summary>
    /// Stage counts from zero, so the script ending in stage2 has index 1. Rows with an empty Reads
    /// list are not marked when they begin and stay due until their Until step is read elsewhere;
    /// the others include that step in Reads and cease to be due once it is marked.
    /// </summary>
    private static readonly Lesson[] All =
    [
        new("tutorial_sequence9", DoneTutorial03, 0, DoneTutorial03, []),
        new("tutorial_sequence9_stage2", DoneTutorial03, 1, DoneTutorial03, []),
        new("tutorial_sequenceA01", DoneTutorial04, 1, DoneTutorial04, []),
        new("tutorial_sequence22", DoneTutorial10, 0, DoneTutorial11, []),
        new("tutorial_item_use_battle", DoneTutorialItemUse, 0, DoneTutorialItemUse,
            [DoneTutorialItemUse, DoneTutorialItemEnd], BattleMoment.PlayerHit),
        new("tutorial_exploration_quest_1_stage2", DoneTutorialExplorationQuest1Start, 1,
            DoneTutorialExplorationQuest1_Stage2,
            [DoneTutorialExplorationQuest1Start, DoneTutorialExplorationQuest1_Stage2], BattleMoment.AllDefeated),
        new("tutorial_exploration_quest_1_stage3", DoneTutorialExplorationQuest1Start, 2,
            DoneTutorialExplorationQuest1_Stage3, [DoneTutorialExplorationQuest1_Stage3]),
        new("tutorial_exploration_quest_1_stage4", DoneTutorialExplorationQuest1Start, 3,
            DoneTutorialExplorationQuest1_Stage4,
            [DoneTutorialExplorationQuest1_Stage4, DoneTutorialExplorationQuest1End]),
        new("tutorial_exploration_quest_2", DoneTutorialExplorationQuest2Start, 0, DoneTutorialExplorationQuest2,
            [DoneTutorialExplorationQuest2Start, DoneTutorialExplorationQuest2, DoneTutorialExplorationQuest2End]),
        new("tutorial_exploration_quest_3", DoneTutorialExplorationQuest3Start, 0, DoneTutorialExplorationQuest3,
            [DoneTutorialExplorationQuest3Start, DoneTutorialExplorationQuest3, DoneTutorialExplorationQuest3End]),
    ];

    /// <summary>
    /// Notice indexes this with the moment's numeric value, which holds as long as the enum's
    /// values run from zero without gaps or duplicates.
    /// </summary>
    private static readonly string[] Keys = [.. Enum.GetNames<BattleMoment>()];

    /// <summary>
    /// Stays set after the script has ended, so a later moment of the same stage starts no second
    /// lesson.
    /// </summary>
    private Lesson? _begun;
    private bool _isTeaching;

    /// <summary>
    /// During the opening a battle can match with no lesson due, because Prepare still has to
    /// restrict it. Afterwards a row must be due, and that depends on the current stage index.
    /// </summary>
    public bool IsMatch => !SkipPrologueTutorialFlag.IsSkip && (IsOpening || Array.Exists(All, IsDue))
        && Quest is { gameMode: UIBattleConstant.GameMode.SINGLE, AutoRepeatPlay: AutoRepeatPlayCondition.None };

    private QuestInfo Quest => userInfo.currentQuestInfo;
    private bool IsOpening => !tutorials.IsRead(DoneTutorial11);
    private static BattleManager Battle => BattleManager.Instance!;
    private static TutorialBattleManager? Controls => TutorialBattleManager.Instance;

    public void Notice(BattleMoment moment)
    {
        if (moment == BattleMoment.Prepared) Prepare();
        // The pattern takes in both moments, so _isTeaching is required for either of them.
        if (_isTeaching && moment is BattleMoment.StageFinishing or BattleMoment.Cleared) player.Stop();
        broker.Publish(Keys[(int)moment]);
        if (_begun is not null) return;
        foreach (var lesson in All)
        {
            // The argument sets _begun before TeachAsync runs, so a moment noticed while the
            // script is starting already finds it.
            if (lesson.At == moment && IsDue(lesson)) TeachAsync(_begun = lesson).Forget("A battle's tutorial");
        }
    }

    public async Task InterruptAsync(BattleMoment moment, VkoStateBehaviour host, CancellationToken visit)
    {
        if (_isTeaching) player.Stop();
        // The help belongs to battles that have a TutorialBattleManager; other interruptions end
        // with the stop above.
        if (moment != BattleMoment.Leaving || Controls is null) return;
        var step = IsChapterOf(DoneTutorial04) ? DoneTutorial04 : DoneTutorial03;
        var tips = new UITipsModalConfig { MasterTutorialId = (long)step };
        await host.Open(await graphs.LoadAsync("UITipsModal"), own => own.BindInstance(tips)).ClosedAsync(visit);
        // Saved after the help has been closed, and not for the chapter of DoneTutorial03.
        if (step == DoneTutorial04) await flags.SaveFlag4().During(visit);
    }

    private bool IsChapterOf(MasterTutorialIds step) => Quest.masterQuestChapterId == tutorials.QuestChapterId(step);

    /// <summary>
    /// With DoneTutorial11 unread, the chapter of DoneTutorial10 and stage index 0,
    /// tutorial_sequence22 is due; at index 1 of that chapter it is not.
    /// </summary>
    private bool IsDue(Lesson lesson) =>
        !tutorials.IsRead(lesson.Until) && IsChapterOf(lesson.Chapter) && Quest.currentStageIndex == lesson.Stage;

    /// <summary>The opening's battles can't be lost, left or played for the player.</summary>
    private void Prepare()
    {
        // Done outside the opening too, or a quest's later stages could teach nothing after the
        // first lesson.
        _begun = null;
        if (!IsOpening) return;
        Battle.IsTutorialTimeControl = Battle.DisablePauseMenuOpen = true;
        Battle.IsTutorialBattle = Controls is not null;
        if (Controls is not null) Battle.AutoMode = BattleAutoMode.MANUAL;
    }

    private async Task TeachAsync(Lesson lesson)
    {
        // Kept for the whole lesson, so the cleanup below asks about the battle it began in, even
        // if Instance has changed by then.
        var battle = Battle;
        // Not awaited: the script starts without waiting for the marks, and a lesson broken off
        // later has still been marked.
        tutorials.ReadAsync(lesson.Reads.Select(step => (long)step)).Forget("Marking a lesson");
        // Controls is looked up when an event arrives, so without a TutorialBattleManager those
        // events do nothing, while time and AI still respond.
        var playing = player.PlayAsync(
            lesson.Script,
            ("begin_time_stop_event", () => battle.TimeControl(true)),
            ("end_time_stop_event", () => battle.TimeControl(false)),
            ("pause_ai_event", () => PauseAi(true)),
            ("resume_ai_event", () => PauseAi(false)),
            ("begin_swipe_move_only_event", () => Controls?.IsSwipeMoveOnly = true),
            ("end_swipe_move_only_event", () => Controls?.IsSwipeMoveOnly = false),
            ("button_disable_event", () => Controls?.IsButtonDisable = true),
            ("button_enable_event", () => Controls?.IsButtonDisable = false),
            ("attack_button_disable_event", () => Controls?.IsAttackButtonDisable = true),
            ("attack_button_enable_event", () => Controls?.IsAttackButtonDisable = false),
            ("special_gauge_max_event", () => Controls?.ChargePointMax()),
            ("element_attack_gauge_max_event", () => Controls?.ChargeMagicSpecialMax()));
        _isTeaching = true;
        try
        {
            // Ends the script if the battle object goes away. The registration is dropped
            // afterwards, so that battle's end cannot stop a later script.
            using (battle.Object.Lifetime.Register(player.Stop)) await playing;
        }
        finally
        {
            _isTeaching = false;
            // Nothing is given back to a battle that is gone or a world that is closing.
            if (battle.Exists() && !World.Current.IsClosing) GiveBack();
        }
    }

    /// <summary>
    /// Clears the flags whether or not the script set them, so a script stopped before its own end
    /// events leaves no input lock behind.
    /// </summary>
    private static void GiveBack()
    {
        PauseAi(false);
        if (Controls is { } controls)
            controls.IsSwipeMoveOnly = controls.IsButtonDisable = controls.IsAttackButtonDisable = false;
    }

    private static void PauseAi(bool isPaused)
    {
        if (AIManager.Instance is { } ai) ai.IsPauseCharacter = ai.IsPauseEnemy = isPaused;
    }
}
