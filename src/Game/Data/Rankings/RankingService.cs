namespace Tarnel.Services;

public sealed class RankingService(ServerRequest server, RankingScoreRepository scores)
{
    /// <summary>As the player's own entry was last asked for. Null where no round has ended that he took part in.</summary>
    public Struct.RankingResult? LastResult { get; private set; }

    /// <summary>Adds a page to the entries that are held; the player's own entry takes the place of them all.</summary>
    /// <param name="rankOffset">The first place of the page; 0 for the page around the player.</param>
    public async Task<Struct.EventReport?> GetRankingListAsync(long masterEventId, bool isSelfOnly, int rankOffset)
    {
        var response = await server.PostAsync(new Request.Quest.Event.Ranking.List
            {
                masterEventId = masterEventId, selfOnly = isSelfOnly, rankOffset = rankOffset,
            });
        var page = response.rankingScores ?? [];
        if (isSelfOnly) LastResult = response.lastResult;
        await (isSelfOnly ? scores.UpdateDataWithWipeAsync(page) : scores.UpdateDataAsync(page));
        return response.eventReport;
    }

    public async Task<Struct.EventReport?> RequestRankingEventReportAsync(long masterEventId, long targetUserId)
    {
        var response = await server.PostAsync(
            new Request.Quest.Event.Report { masterEventId = masterEventId, targetUserId = targetUserId });
        return response.eventReport;
    }
}
