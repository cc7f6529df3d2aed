namespace Tarnel.Server.Routes;

/// <summary>A player's best run in one round of a ranking event.</summary>
public sealed record RankingEntry
{
    public long masterEventId, madeAt;

    /// <summary>When its round began; 0 in an event that has only one.</summary>
    public long round;

    public RankingScore score = new();

    /// <summary>Whether the reward for its place has been sent.</summary>
    public bool isPaid;

    internal long UserId => score.userProfile!.userId;
}

/// <summary>
/// The entries of one round in their order. Of equal scores the earlier is ahead, so places are unique.
/// </summary>
public sealed class RankingBoard
{
    public const int PageSize = 20;

    private static readonly Comparer<RankingEntry> Order = Comparer<RankingEntry>.Create((a, b) =>
        b.score.totalScore.CompareTo(a.score.totalScore) is not 0 and var byScore
            ? byScore
            : (a.madeAt, a.UserId).CompareTo((b.madeAt, b.UserId)));

    private readonly List<RankingEntry> _entries;
    private readonly Dictionary<long, RankingEntry> _byPlayer;

    public RankingBoard(IEnumerable<RankingEntry> entries)
    {
        _entries = [.. entries.Order(Order)];
        _byPlayer = _entries.ToDictionary(entry => entry.UserId);
    }

    public int Count => _entries.Count;

    /// <summary>0 for one who has no entry.</summary>
    public int PlaceOf(long userId) =>
        _byPlayer.TryGetValue(userId, out var entry) ? _entries.BinarySearch(entry, Order) + 1 : 0;

    /// <summary>Replaces a player's entry, or with null takes it out.</summary>
    public void Put(long userId, RankingEntry? entry)
    {
        if (ReferenceEquals(_byPlayer.GetValueOrDefault(userId), entry)) return;
        if (PlaceOf(userId) is > 0 and var place) _entries.RemoveAt(place - 1);
        _byPlayer.Remove(userId);
        if (entry is not null) _entries.Insert(~_entries.BinarySearch(_byPlayer[userId] = entry, Order), entry);
    }

    /// <summary>So many places from the first that is named, as far as there are any.</summary>
    public RankingScore[] Page(int first, int count = PageSize) =>
    [
        .. Enumerable.Range(0, Math.Clamp(Count - first + 1, 0, count))
            .Select(i => _entries[first + i - 1].score with { rank = first + i }),
    ];

    /// <summary>Who stands before and behind a place; at the first place, the second and the third.</summary>
    public RankingScore[] Around(int place) =>
        [.. Page(Math.Max(1, place - 1), 3).Where(other => other.rank != place)];

    /// <summary>The first page for one who has no entry.</summary>
    public RankingScore[] PageAround(long userId) =>
        Page(Math.Max(1, Math.Min(PlaceOf(userId) - PageSize / 2, Count - PageSize + 1)));
}

/// <summary>
/// The boards that have been asked for since the server started. They only index what the players' documents hold.
/// </summary>
/// <param name="everybody">The ids of all real players.</param>
public sealed class RankingBoards(Func<IEnumerable<long>> everybody)
{
    private readonly Dictionary<(long EventId, long Round), RankingBoard> _boards = [];

    public RankingBoard Of(long eventId, long round, Call call, Func<IEnumerable<RankingEntry>> rivals)
    {
        if (!_boards.TryGetValue((eventId, round), out var board))
        {
            var players = everybody().Select(id => EntryOf(call.Players.Look(id))).OfType<RankingEntry>();
            _boards[(eventId, round)] = board = new([.. rivals(), .. players]);
        }
        // An operation that failed may have left its entry here.
        board.Put(call.Player.userId, EntryOf(call.Player));
        return board;

        RankingEntry? EntryOf(Players.Player? player) =>
            player?.rankingEntries.Find(entry => entry.masterEventId == eventId && entry.round == round);
    }
}
