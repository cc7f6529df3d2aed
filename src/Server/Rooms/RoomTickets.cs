using System.Security.Cryptography;

namespace Tarnel.Server.Rooms;

/// <summary>Lets one player into one room of co-op play.</summary>
/// <param name="RoomName">As the room service knows it.</param>
/// <param name="MayCreate">Only who has opened the room makes it there.</param>
public sealed record RoomTicket(long UserId, string RoomName, int MaxPlayers, bool MayCreate);

/// <summary>Who is in a room of the service at this moment.</summary>
public sealed record RoomPresence(long MasterUserId, IReadOnlyCollection<long> UserIds);

/// <summary>
/// Where the game's routes and the room service meet. A route gives a player his ticket, in the answer to him alone;
/// the service admits nobody without one, and tells who is there.
/// </summary>
public sealed class RoomTickets
{
    private const int SecretBytes = 24;

    private readonly Lock _gate = new();
    private readonly Dictionary<string, RoomTicket> _tickets = [];

    /// <summary>Set by the room service: who is in a room, or null where it has none of that name.</summary>
    public Func<string, RoomPresence?> Presence { get; set; } = _ => null;

    /// <summary>Set by the room service: puts a player out of a room, or all where none is named.</summary>
    public Action<string, long?> Remove { get; set; } = (_, _) => { };

    /// <summary>The same one as long as it holds, so that a player may come back.</summary>
    public string Give(RoomTicket ticket)
    {
        lock (_gate)
        {
            var held = _tickets.FirstOrDefault(entry => entry.Value == ticket).Key;
            if (held is null) _tickets[held = RandomNumberGenerator.GetHexString(SecretBytes * 2, true)] = ticket;
            return held;
        }
    }

    /// <summary>Null for one that was never given or holds no more.</summary>
    public RoomTicket? Find(string? secret)
    {
        lock (_gate) return secret is null ? null : _tickets.GetValueOrDefault(secret);
    }

    /// <summary>Ends the tickets of a player, or of all, and has the service put them out.</summary>
    public void Revoke(string roomName, long? userId = null)
    {
        lock (_gate)
        {
            var gone = _tickets.Where(entry =>
                entry.Value.RoomName == roomName && (userId is null || entry.Value.UserId == userId));
            foreach (var (secret, _) in gone.ToArray()) _tickets.Remove(secret);
        }
        Remove(roomName, userId);
    }
}
