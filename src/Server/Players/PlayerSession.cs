namespace Tarnel.Server.Players;

/// <summary>The players that one operation looks at; what it changes in them is kept when it succeeds.</summary>
public sealed class PlayerSession(Func<long, Player?> load)
{
    private readonly Dictionary<long, Player> _players = [];

    public IReadOnlyCollection<Player> Players => _players.Values;

    public Player? Find(long userId)
    {
        if (!_players.TryGetValue(userId, out var player) && load(userId) is { } found)
            _players[userId] = player = found;
        return player;
    }
}
