namespace Tarnel.Models;

// What the last run has brought, and how much of that the player has been told.
public sealed partial class QuestInfo
{
    /// <summary>Whether its result has told of a first clear. What has no result is told by the next screen.</summary>
    public bool HasToldFirstClear { get; private set; }

    /// <summary>Whether there is nothing left to tell of its goals and its floor.</summary>
    public bool HasToldGoals { get; private set; }

    /// <summary>Whether there is something to stamp: a goal that is reached for the first time, or a first clear.</summary>
    public bool HasQuestRewardResult =>
        !HasToldGoals
        && this is { finish: { } last, selectedChapter: not null, startUserQuestMissions: [_, ..] missions }
        && ((last.isFirstCleared && !HasToldFirstClear) || missions.Any(mission => !mission.isCleared
            && (last.clearQuestMissionIds ?? []).Contains(mission.masterMission.MasterQuestMissionId)));

    public Response.Quest.Finish Finish(Response.Quest.Finish answer)
    {
        HasToldFirstClear = HasToldGoals = false;
        return finish = answer;
    }

    public void TellFirstClear() => HasToldFirstClear = true;
    public void TellGoals() => HasToldGoals = true;
}
