namespace Tarnel.Models;

public sealed partial class QuestInfo
{
    /// <summary>Whether the last run was a first clear or achieved a mission, and so has something to stamp.</summary>
    public bool HasQuestRewardResult =>
        this is { finish: { } last, selectedChapter: not null, startUserQuestMissions: [_, ..] missions }
        && (last.isFirstCleared || missions.Any(mission => !mission.isCleared
            && (last.clearQuestMissionIds ?? []).Contains(mission.masterMission.MasterQuestMissionId)));
}
