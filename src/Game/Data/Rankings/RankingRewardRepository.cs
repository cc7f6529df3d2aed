namespace Tarnel.Repositories;

/// <summary>
/// The rewards of the places from <paramref name="MaxRank"/>, the best, to <paramref name="MinRank"/>.
/// </summary>
public sealed record ModelRankingReward(
    long MasterEventRankingRewardId, long MasterEventId, int MaxRank, int MinRank, long MasterRewardGroupId);

public sealed class RankingRewardRepository : LocalRepository<long, MasterEventRankingReward, ModelRankingReward>
{
    /// <summary>The best places first.</summary>
    public ModelRankingReward[] FindByEventId(long masterEventId) =>
        [.. GetsSync(band => band.MasterEventId == masterEventId).OrderBy(band => band.MaxRank)];

    protected override IEnumerable<MasterEventRankingReward> Rows() => Masters.EventRankingReward.DataList;
    protected override long KeyOf(ModelRankingReward model) => model.MasterEventRankingRewardId;

    protected override ModelRankingReward Build(MasterEventRankingReward row) =>
        new(row.MasterEventRankingRewardId, row.MasterEventId, row.MaxRank, row.MinRank, row.MasterRewardGroupId);
}
