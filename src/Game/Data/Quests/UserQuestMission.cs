/*
 * Pairs a master mission with its rewards and whether the player has cleared it. Creates builds
 * the missions of a whole group, marking as cleared those whose id is among the given ones; an
 * empty list leaves all of them open.
 */
namespace Tarnel.Models;

/// <summary>One goal of a chapter.</summary>
public sealed record UserQuestMission(MasterQuestMission masterMission, MasterReward[] masterRewards, bool isCleared)
{
    public string description =>
        Wording.Format(masterMission.Description, masterMission.RequiredValue);

    /// <summary>The goal of reaching all the others.</summary>
    public bool isCompleteType => masterMission.MissionType == QuestMissionType.Complete;

    public static UserQuestMission[] Creates(Masters masters, int groupId, long[] clearedIds) =>
    [
        .. masters.QuestMission.MasterQuestMissionGroupIdIndexer[groupId].Select(row => new UserQuestMission(
            row,
            [.. masters.Reward.MasterRewardGroupIdIndexer[row.MasterRewardGroupId]],
            clearedIds.Contains(row.MasterQuestMissionId))),
    ];
}
