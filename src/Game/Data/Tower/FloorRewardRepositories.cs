namespace Tarnel.Repositories;

/// <summary>What the first clear of a floor gives; a rule that repeats holds for each multiple of its floor.</summary>
public sealed record ModelFloorReward(
    long MasterRewardTowerClearId, long MasterQuestEpisodeId, long MasterRewardGroupId, int TargetFloor, bool IsRepeat,
    string? ReleaseLabel);

public abstract class FloorRewardRepository<TRow> : LocalRepository<long, TRow, ModelFloorReward>
{
    /// <summary>The lowest floor first, open or not.</summary>
    public ModelFloorReward[] GetByEpisodeId(long masterQuestEpisodeId) =>
        [.. GetsSync(rule => rule.MasterQuestEpisodeId == masterQuestEpisodeId).OrderBy(rule => rule.TargetFloor)];

    protected override long KeyOf(ModelFloorReward model) => model.MasterRewardTowerClearId;
}

public sealed class TowerFloorRewardRepository : FloorRewardRepository<MasterRewardTowerClear>
{
    protected override IEnumerable<MasterRewardTowerClear> Rows() => Masters.RewardTowerClear.DataList;

    protected override ModelFloorReward Build(MasterRewardTowerClear row) => new(
        row.MasterRewardTowerClearId, row.MasterRewardTowerClearGroupId, row.MasterRewardGroupId, row.TargetFloor,
        row.IsRepeat == 1, row.ReleaseLabel);
}

public sealed class AbyssFloorRewardRepository : FloorRewardRepository<MasterRewardAbyssClear>
{
    protected override IEnumerable<MasterRewardAbyssClear> Rows() => Masters.RewardAbyssClear.DataList;

    protected override ModelFloorReward Build(MasterRewardAbyssClear row) => new(
        row.MasterRewardAbyssClearId, row.MasterRewardAbyssClearGroupId, row.MasterRewardGroupId, row.TargetFloor,
        row.IsRepeat == 1, row.ReleaseLabel);
}
