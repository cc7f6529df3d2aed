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

public sealed class TutorialExplorationQuest1()
    : TutorialEveryTimeBaseState(new(DoneTutorialExplorationQuest1End, default, ""))
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        // Each stage's part waits by itself: one that was missed holds no other up.
        TeachInBattleAsync(Tutorial_ExplorationQuest1_Stage2, "tutorial_exploration_quest_1_stage2", visit,
            DoneTutorialExplorationQuest1Start, DoneTutorialExplorationQuest1_Stage2).Forget("The forks");
        TeachInBattleAsync(Tutorial_ExplorationQuest1_Stage3, "tutorial_exploration_quest_1_stage3", visit,
            DoneTutorialExplorationQuest1_Stage3).Forget("The chests");
        await TeachInBattleAsync(Tutorial_ExplorationQuest1_Stage4, "tutorial_exploration_quest_1_stage4", visit,
            DoneTutorialExplorationQuest1_Stage4, DoneTutorialExplorationQuest1End);
    }
}

// The later quests have one lesson each, which is their whole tutorial.

public sealed class TutorialExplorationQuest2() : TutorialEveryTimeBaseState(
    new(DoneTutorialExplorationQuest2, Tutorial_ExplorationQuest2, "tutorial_exploration_quest_2")
    {
        IsInBattle = true,
        Finished =
            [DoneTutorialExplorationQuest2Start, DoneTutorialExplorationQuest2, DoneTutorialExplorationQuest2End],
    });

public sealed class TutorialExplorationQuest3() : TutorialEveryTimeBaseState(
    new(DoneTutorialExplorationQuest3, Tutorial_ExplorationQuest3, "tutorial_exploration_quest_3")
    {
        IsInBattle = true,
        Finished =
            [DoneTutorialExplorationQuest3Start, DoneTutorialExplorationQuest3, DoneTutorialExplorationQuest3End],
    });

public sealed class TutorialExplorationQuest4() : TutorialEveryTimeBaseState(
    new(DoneTutorialExplorationQuest4, Tutorial_ExplorationQuest4, "tutorial_exploration_quest_4")
    {
        IsInBattle = true,
        Finished =
            [DoneTutorialExplorationQuest4Start, DoneTutorialExplorationQuest4, DoneTutorialExplorationQuest4End],
    });
