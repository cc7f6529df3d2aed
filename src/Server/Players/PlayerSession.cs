namespace Tarnel.Server.Players;

/// <summary>The players of one operation; what it changes in those whom it finds is kept when it succeeds.</summary>
public sealed class PlayerSession(Func<long, Player?> load, Func<IEnumerable<long>>? newest = null)
{
    private readonly Dictionary<long, Player> _players = [];

    public IReadOnlyCollection<Player> Players => _players.Values;

    /// <summary>A player who is no more when the operation has succeeded.</summary>
    public long? DeletedId { get; set; }

    /// <summary>The few real players who began last.</summary>
    public IEnumerable<long> NewestIds() => newest?.Invoke() ?? [];

    /// <summary>
    /// A player of whom nothing is changed: writing out somebody who owns much takes milliseconds, only to find that he is
    /// as he was.
    /// </summary>
    public Player? Look(long userId) => _players.GetValueOrDefault(userId) ?? load(userId);

    public Player? Find(long userId)
    {
        if (!_players.TryGetValue(userId, out var player) && load(userId) is { } found)
            _players[userId] = player = found;
        return player;
    }
}
