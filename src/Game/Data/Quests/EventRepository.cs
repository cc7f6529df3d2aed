/*
 * Makes a ModelEvent of each row of the event table and finds events by episode or by being open.
 * Whether one is open is asked of its release at each call, so answers change with time without a
 * reload.
 */
namespace Tarnel.Repositories;

public sealed class EventRepository : LocalRepository<long, MasterEvent, ModelEvent>
{
    /// <summary>Open or not.</summary>
    public ModelEvent? GetEventByQuestEpisodeId(long episodeId) =>
        GetSync(some => some.MasterQuestEpisodeId == episodeId);

    /// <summary>Of the ranking events that are open now.</summary>
    public long[] FindActiveEpisodeIds() =>
        [.. GetsSync(some => some.IsRanking && some.IsActive).Select(some => some.MasterQuestEpisodeId)];

    public bool HasActiveRankingEpisode() => FindActiveEpisodeIds().Length > 0;

    protected override IEnumerable<MasterEvent> Rows() => Masters.Event.DataList;
    protected override long KeyOf(ModelEvent model) => model.MasterEventId;

    /// <summary>
    /// Scores are joined by episode here, which is why ModelEvent can pick one by chapter alone.
    /// </summary>
    protected override ModelEvent Build(MasterEvent row) => new(
        row,
        [.. Masters.EventRankingScore.DataList.Where(score => score.MasterQuestEpisodeId == row.MasterQuestEpisodeId)],
        Releases.Of(row.ReleaseLabel),
        Releases.Of(row.ResultReleaseLabel));
}
