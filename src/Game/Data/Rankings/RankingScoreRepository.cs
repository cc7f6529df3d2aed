namespace Tarnel.Repositories;

/// <summary>The entries that have been fetched, by player: two with the same place don't replace each other.</summary>
public sealed class RankingScoreRepository
    : LocalRepository<(long EpisodeId, long UserId), Struct.RankingScore, ModelRankingScore>
{
    /// <summary>Without keeping it.</summary>
    public ModelRankingScore CreateModelRankingScore(Struct.RankingScore rankingScore) => Build(rankingScore);

    public ModelRankingScore[] GetsSyncSortedByRank(long masterQuestEpisodeId) =>
        [.. GetsSync(score => score.MasterQuestEpisodeId == masterQuestEpisodeId).OrderBy(score => score.Rank)];

    public ModelRankingScore? GetSyncSelfRankingScore(long masterQuestEpisodeId) =>
        long.TryParse(SignatureProvider.Instance?.XUID(), out var own) ? GetSync((masterQuestEpisodeId, own)) : null;

    protected override ModelRankingScore Build(Struct.RankingScore row) => new(row, Masters);
    protected override (long, long) KeyOf(ModelRankingScore model) => (model.MasterQuestEpisodeId, model.UserId);
}
