/*
 * Shows one mission as a single view over its master row, the player's row and its release. The
 * goal, category and targets come from the master, progress and status from the player's row, and
 * the active state from the release. It has no setters; MissionRepository builds a model from each
 * row it takes in.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Models;

/// <summary>A task and how far the player is with it. Only the server counts.</summary>
public sealed class ModelMission(MasterMission master, Struct.Mission row, ModelRelease release)
{
    public long MasterMissionId => master.MasterMissionId;
    public MissionCategory MissionCategory => master.MissionCategory;
    public MissionType MissionType => master.MissionType;
    public string Description => master.Description;
    public int ConditionValueN => master.ConditionValueN;
    public string? ConditionValueA => master.ConditionValueA;
    public long MasterRewardGroupId => master.MasterRewardGroupId;
    public MissionTransitionState MissionTransitionState => master.MissionTransitionState;
    public long TransitionStateValue => master.TransitionStateValue;
    public int SortOrder => master.SortOrder;

    public int Progress => row.progress;
    public MissionStatus Status => row.status;
    public bool IsActive => release.IsActive();
    public bool IsBingo => MissionCategory is MissionCategory.Bingo or MissionCategory.EventBingo;

    public int GetProgressMax() => master.ProgressMax();
    public long[] GetTargetIdsA() => MissionRules.Ids(ConditionValueA);

    /// <summary>
    /// A daily mission counts down to the change of date, whatever its release says; other
    /// categories take the time left from their release.
    /// </summary>
    public (string Label, int Count) GetRemainTimeDisplayData() => MissionCategory == MissionCategory.Daily
        ? DateTimeService.GetLeftTimeDisplayData(DateTimeService.GetLeftTimeUntilDateChange())
        : release.LeftTimeDisplayData();

    public override string ToString() => $"{Description} {Progress}/{GetProgressMax()}";
}
