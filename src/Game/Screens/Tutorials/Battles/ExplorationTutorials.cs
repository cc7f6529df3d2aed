using Tarnel.Battle;
using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// What is new where the player chooses the way himself: in the first such quest stage by stage, later at its beginning.

/// <param name="chapter">The step whose row names the chapter.</param>
/// <param name="until">It is due while this is unread.</param>
public abstract class ExplorationHandler(
    TutorialEventKey key, string tutorial, MasterTutorialIds chapter, MasterTutorialIds until, int stage = 0,
    BattleMoment at = BattleMoment.PlayBegan) : TutorialBattleHandler
{
    public sealed override TutorialEventKey InitializeKey => key;
    public sealed override bool IsMatch => IsAllowed && !_repository.IsRead(until) && IsChapterOf(chapter);
    protected sealed override string Tutorial => tutorial;

    protected sealed override string? KeyOf(BattleMoment moment) =>
        moment == at && Stage == stage ? key.ToString() : null;
}

/// <summary>When the first fork is reached, which opens only after the lesson.</summary>
public sealed class TutorialUIHandlerExplorationQuest1_Stage2() : ExplorationHandler(
    Tutorial_ExplorationQuest1_Stage2, "TutorialExplorationQuest1", DoneTutorialExplorationQuest1Start,
    DoneTutorialExplorationQuest1_Stage2, 1, BattleMoment.AllDefeated);

public sealed class TutorialUIHandlerExplorationQuest1_Stage3() : ExplorationHandler(
    Tutorial_ExplorationQuest1_Stage3, "TutorialExplorationQuest1", DoneTutorialExplorationQuest1Start,
    DoneTutorialExplorationQuest1_Stage3, 2);

/// <summary>When half of the way is done.</summary>
public sealed class TutorialUIHandlerExplorationQuest1_Stage4() : ExplorationHandler(
    Tutorial_ExplorationQuest1_Stage4, "TutorialExplorationQuest1", DoneTutorialExplorationQuest1Start,
    DoneTutorialExplorationQuest1_Stage4, 3, BattleMoment.AllDefeated);

public sealed class TutorialUIHandlerExplorationQuest2() : ExplorationHandler(
    Tutorial_ExplorationQuest2, "TutorialExplorationQuest2", DoneTutorialExplorationQuest2Start,
    DoneTutorialExplorationQuest2);

/// <summary>Where its chest stands.</summary>
public sealed class TutorialUIHandlerExplorationQuest3() : ExplorationHandler(
    Tutorial_ExplorationQuest3, "TutorialExplorationQuest3", DoneTutorialExplorationQuest3Start,
    DoneTutorialExplorationQuest3, stage: 1);

public sealed class TutorialUIHandlerExplorationQuest4() : ExplorationHandler(
    Tutorial_ExplorationQuest4, "TutorialExplorationQuest4", DoneTutorialExplorationQuest4Start,
    DoneTutorialExplorationQuest4);

public abstract class ExplorationStep : TutorialEveryTimeBaseState
{
    [Inject] private readonly TutorialBattleScripts _battle = null!;

    /// <summary>The battle's exits wait meanwhile.</summary>
    protected async Task TeachAsync(
        TutorialEventKey key, string script, CancellationToken visit, params MasterTutorialIds[] reads)
    {
        await _tutorialEventBroker.WaitEventAsync(key, visit);
        var battle = BattleManager.Instance!;
        battle.IsWaitTutorialMessage = _userInfo.IsTutorialPlaying = true;
        try
        {
            await _battle.PlayAsync(script, visit);
        }
        finally
        {
            battle.IsWaitTutorialMessage = _userInfo.IsTutorialPlaying = false;
        }
        foreach (var step in reads) await _repository.ReadAsync(step).During(visit);
    }
}

public sealed class TutorialExplorationQuest1 : ExplorationStep
{
    protected override MasterTutorialIds TargetTutorialId => DoneTutorialExplorationQuest1End;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        // Each stage's part waits by itself: one that was missed holds no other up.
        TeachAsync(Tutorial_ExplorationQuest1_Stage2, "tutorial_exploration_quest_1_stage2", visit,
            DoneTutorialExplorationQuest1Start, DoneTutorialExplorationQuest1_Stage2).Forget("The forks");
        TeachAsync(Tutorial_ExplorationQuest1_Stage3, "tutorial_exploration_quest_1_stage3", visit,
            DoneTutorialExplorationQuest1_Stage3).Forget("The chests");
        await TeachAsync(Tutorial_ExplorationQuest1_Stage4, "tutorial_exploration_quest_1_stage4", visit,
            DoneTutorialExplorationQuest1_Stage4, DoneTutorialExplorationQuest1End);
    }
}

/// <summary>The later quests have one lesson each, which is their whole tutorial.</summary>
public abstract class ExplorationLesson(
    TutorialEventKey key, string script, MasterTutorialIds start, MasterTutorialIds lesson, MasterTutorialIds end)
    : ExplorationStep
{
    protected sealed override MasterTutorialIds TargetTutorialId => lesson;

    protected sealed override Task PrepareLuaUIScriptAsync(CancellationToken visit) =>
        TeachAsync(key, script, visit, start, lesson, end);
}

public sealed class TutorialExplorationQuest2() : ExplorationLesson(
    Tutorial_ExplorationQuest2, "tutorial_exploration_quest_2", DoneTutorialExplorationQuest2Start,
    DoneTutorialExplorationQuest2, DoneTutorialExplorationQuest2End);

public sealed class TutorialExplorationQuest3() : ExplorationLesson(
    Tutorial_ExplorationQuest3, "tutorial_exploration_quest_3", DoneTutorialExplorationQuest3Start,
    DoneTutorialExplorationQuest3, DoneTutorialExplorationQuest3End);

public sealed class TutorialExplorationQuest4() : ExplorationLesson(
    Tutorial_ExplorationQuest4, "tutorial_exploration_quest_4", DoneTutorialExplorationQuest4Start,
    DoneTutorialExplorationQuest4, DoneTutorialExplorationQuest4End);
