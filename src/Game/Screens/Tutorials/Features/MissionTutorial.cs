/*
 * Leads from the episodes or from home to the missions and explains them there. Unlike the
 * equipment steps, each screen has its own key here, which its handler and its state must share.
 * The three states aim at DoneTutorialMission, and the one on the mission view finishes it.
 */
using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// Missions and the bingo sheet, from the list of episodes that has just grown.

public sealed class TutorialUIHandlerMissionQuest()
    : TutorialScreenHandler<UIQuestEpisodeView>(TutorialUI_mission_quest, "TutorialMission")
{
    public override bool IsMatch => IsDue(DoneTutorialMissionStart, until: DoneTutorialMission)
        || IsEarned(DoneTutorialMissionStart, DoneTutorialMissionStart);
}

public sealed class TutorialUIHandlerMissionHome()
    : TutorialScreenHandler<UIHomeView>(TutorialUI_mission_home, "TutorialMission")
{
    /// <summary>
    /// Same condition as at the episodes, so a walk can begin or go on from either screen.
    /// </summary>
    public override bool IsMatch => IsDue(DoneTutorialMissionStart, until: DoneTutorialMission)
        || IsEarned(DoneTutorialMissionStart, DoneTutorialMissionStart);
}

public sealed class TutorialUIHandlerMissionTop() : TutorialScreenHandler<UIMissionView>(TutorialUI_mission_top)
{
    public override bool IsMatch => IsDue(DoneTutorialMissionStart, until: DoneTutorialMission);
}

public sealed class TutorialMissionQuest() : TutorialEveryTimeBaseState(
    new(DoneTutorialMission, TutorialUI_mission_quest, "tutorial_mission_quest", DoneTutorialMissionStart))
{
    /// <summary>Also where the tutorial begins at home.</summary>
    protected override bool IsPassed => base.IsPassed || !_screens.IsLatest<UIQuestEpisodeView>();
}

public sealed class TutorialMissionHome() : TutorialEveryTimeBaseState(
    new(DoneTutorialMission, TutorialUI_mission_home, "tutorial_mission_home", DoneTutorialMissionStart));

public sealed class TutorialMissionTop() : TutorialEveryTimeBaseState(
    new(DoneTutorialMission, TutorialUI_mission_top, "tutorial_mission_top", DoneTutorialMissionStart)
        { Finished = [DoneTutorialMission, DoneTutorialMissionEnd] })
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        // Released before the base runs, so that the lock is gone by the time the script plays.
        // Finished doesn't name this step, and each run releases it anew.
        _featureLockService.Release(DoneTutorialMissionUnlocked);
        await base.PrepareLuaUIScriptAsync(visit);
    }
}
