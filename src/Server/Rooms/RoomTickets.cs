using System.Security.Cryptography;
using Tarnel.Rooms;

namespace Tarnel.Server.Rooms;

/// <summary>Lets players whom a route has let into a room through the room service's door.</summary>
public sealed class RoomTickets(TimeProvider time) : IRoomAdmission
{
    /// <summary>Where the room service is, below the game server's address.</summary>
    public const string Path = "rooms";

    /// <summary>The most tickets that a player has. The oldest give way to new ones.</summary>
    private const int Most = 8;

    private static readonly TimeSpan Life = TimeSpan.FromMinutes(3);

    private readonly Lock _gate = new();
    private readonly Dictionary<string, Ticket> _tickets = [];

    /// <summary>
    /// Only for that player's own eyes: it opens one connection, as him, and for some minutes this room.
    /// </summary>
    /// <param name="room">The name by which the room service knows the room.</param>
    /// <param name="name">The player's, under which the others meet him there.</param>
    public RoomnetConfig Issue(long userId, string room, string? name = null)
    {
        var now = time.GetUtcNow();
        var text = RandomNumberGenerator.GetHexString(32, lowercase: true);
        var user = new RoomUser($"{userId}", name);
        lock (_gate)
        {
            var own = _tickets.Where(entry => entry.Value.User.Id == user.Id).OrderByDescending(entry => entry.Value.End);
            var old = _tickets.Where(entry => entry.Value.End <= now).Concat(own.Skip(Most - 1)).ToArray();
            foreach (var (ticket, _) in old) _tickets.Remove(ticket);
            _tickets[text] = new Ticket(user, room, now + Life);
        }
        return new RoomnetConfig { appId = text, server = Path, isServer = true };
    }

    /// <summary>These players aren't admitted to the room any more.</summary>
    public void Revoke(IEnumerable<long> userIds, string room)
    {
        var users = userIds.Select(id => $"{id}").ToHashSet();
        lock (_gate)
        {
            var revoked = _tickets.Where(entry => entry.Value.Room == room && users.Contains(entry.Value.User.Id));
            foreach (var (ticket, _) in revoked.ToArray()) _tickets.Remove(ticket);
        }
    }

    public RoomUser? UserOf(string ticket)
    {
        lock (_gate)
        {
            if (!_tickets.TryGetValue(ticket, out var known) || known.IsUsed || known.End <= time.GetUtcNow())
                return null;
            _tickets[ticket] = known with { IsUsed = true };
            return known.User;
        }
    }

    public bool Admits(string userId, string room)
    {
        lock (_gate)
        {
            var now = time.GetUtcNow();
            return _tickets.Values.Any(ticket => ticket.User.Id == userId && ticket.Room == room && now < ticket.End);
        }
    }

    private sealed record Ticket(RoomUser User, string Room, DateTimeOffset End, bool IsUsed = false);
}
