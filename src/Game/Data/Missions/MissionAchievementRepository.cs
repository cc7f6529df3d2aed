namespace Tarnel.Repositories;

/// <summary>A run of mission levels that all cost the same points and pay the same reward.</summary>
public sealed class ModelMissionAchievement(MasterMissionAchievement master, ModelRelease release)
{
    public long MasterMissionAchievementId => master.MasterMissionAchievementId;
    public int FromLevel => master.FromLevel;
    public int ToLevel => master.ToLevel;
    public int RequiredPoint => master.RequiredPoint;
    public long MasterRewardGroupId => master.MasterRewardGroupId;
    [Spare] public bool IsActive => release.IsActive();

    /// <summary>The points from that level to the end of this run.</summary>
    [Spare] public int CalculateTotalRequiredPoint(int previousToLevel) => RequiredPoint * (ToLevel - previousToLevel);

    [Spare] public int GetUpwardLevelFromPoint(int point) => RequiredPoint < 1 ? 0 : point / RequiredPoint;
}

public sealed class MissionAchievementRepository
    : LocalRepository<long, MasterMissionAchievement, ModelMissionAchievement>
{
    protected override IEnumerable<MasterMissionAchievement> Rows() => Masters.MissionAchievement.DataList;
    protected override ModelMissionAchievement Build(MasterMissionAchievement row) =>
        new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelMissionAchievement model) => model.MasterMissionAchievementId;
}
