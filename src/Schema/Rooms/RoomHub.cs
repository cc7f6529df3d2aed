using System.Collections.Concurrent;

namespace Tarnel.Rooms;

/// <summary>The way back to a player. Both calls return at once, whatever the player's line does.</summary>
public interface IRoomLine
{
    /// <summary>Whether anybody still listens: who was too slow for what he asked for is told nothing more.</summary>
    bool IsOpen { get; }

    void Send(ReadOnlyMemory<byte> frame);
    void Close(string reason);
}

/// <summary>Knows whom the game server has let in.</summary>
public interface IRoomAdmission
{
    /// <summary>Whose ticket it is; null where it is nobody's or has run out.</summary>
    RoomUser? UserOf(string ticket);

    bool Admits(string userId, string room);
}

/// <param name="Name">Null leaves the name to the player.</param>
public sealed record RoomUser(string Id, string? Name = null);

/// <summary>Somebody who is connected, in a room or not.</summary>
public sealed class RoomGuest(IRoomLine line)
{
    internal IRoomLine Line { get; } = line;
    internal HubRoom? Room { get; set; }
    internal int ActorNumber { get; set; }

    /// <summary>With the frame that is being taken.</summary>
    internal bool HasEnteredNow { get; set; }
    internal string? GivenName { get; set; }
    internal string NickName { get; set; } = "";
    internal RoomTable Properties { get; set; } = new();

    /// <summary>Null until the ticket has been seen.</summary>
    public string? UserId { get; internal set; }
    public bool IsInRoom => Room is not null;
}

/// <summary>
/// All rooms of a server: it passes on what players tell each other, says who said it, and refuses what only the master
/// or an owner may do. Any thread may call it.
/// </summary>
/// <param name="clock">Milliseconds; it may overflow.</param>
public sealed class RoomHub(IRoomAdmission admission, Func<int> clock, Action<string> log)
{
    private readonly Lock _gate = new();
    private readonly ConcurrentDictionary<string, HubRoom> _rooms = [];

    /// <summary>
    /// Who is in a room, its master first. Where there is no such room, nobody is. Never waits for what goes on in rooms:
    /// the game server asks while all its players wait.
    /// </summary>
    public string[] UsersIn(string room) => _rooms.GetValueOrDefault(room)?.UserIds ?? [];

    public RoomGuest Connect(IRoomLine line) => new(line);

    /// <summary>Takes a frame. One that no client would send ends the connection.</summary>
    public void Receive(RoomGuest guest, ReadOnlySpan<byte> frame)
    {
        lock (_gate)
        {
            try
            {
                if (frame.Length > RoomLimits.Frame) throw new FormatException("The frame is too long");
                var reader = new RoomFrameReader(frame);
                guest.HasEnteredNow = false;
                while (!reader.IsAtEnd && guest.Line.IsOpen) Take(guest, ref reader);
            }
            catch (FormatException e)
            {
                log($"rooms: player {guest.UserId ?? "without a ticket"} is dropped: {e.Message}");
                Remove(guest);
                guest.Line.Close("bad frame");
            }
        }
    }

    public void Disconnect(RoomGuest guest)
    {
        lock (_gate) Remove(guest);
    }

    /// <summary>Tells all who are in rooms that the server ends.</summary>
    public void TellOfEnd()
    {
        lock (_gate)
        {
            foreach (var room in _rooms.Values) room.TellOfEnd();
        }
    }

    private void Take(RoomGuest guest, ref RoomFrameReader from)
    {
        var request = (RoomRequest)from.Byte();
        if (request == RoomRequest.Hello) Welcome(guest, ref from);
        else if (guest.UserId is null) throw new FormatException("No ticket was shown");
        else if (request == RoomRequest.Enter) Enter(guest, ref from);
        else if (request == RoomRequest.Leave) Leave(guest);
        else if (request != RoomRequest.Alive)
        {
            var room = guest.Room ?? HubRoom.Nowhere;
            room.Take(guest, request, ref from);
            // A master may have removed himself, the last one there.
            Forget(room);
        }
    }

    private void Welcome(RoomGuest guest, ref RoomFrameReader from)
    {
        if (from.Byte() != RoomLimits.Protocol) throw new FormatException("It speaks another protocol");
        (guest.UserId, guest.GivenName) =
            admission.UserOf(from.Text(256)) ?? throw new FormatException("The ticket isn't valid");
        Tell(guest, new RoomFrameWriter().Byte((int)RoomNews.Welcome).Int(clock()));
    }

    private void Enter(RoomGuest guest, ref RoomFrameReader from)
    {
        var entry = (RoomEntry)from.Byte();
        var name = from.Text(RoomLimits.NameLength);
        var nickName = from.Text(RoomLimits.NickNameLength);
        var (places, isOpen) = (from.Byte(), from.Bool());
        if (places is 0 or > RoomLimits.Players || entry > RoomEntry.JoinOrCreate)
            throw new FormatException("There is no such room");
        // Who enters is told all of the room, and waits for that before he does anything else.
        if (guest.HasEnteredNow) throw new FormatException("It enters twice at once");
        guest.HasEnteredNow = true;

        var room = _rooms.GetValueOrDefault(name);
        var refusal = guest.IsInRoom ? RoomRefusal.AlreadyInside
            : !admission.Admits(guest.UserId!, name) ? RoomRefusal.NotAdmitted
            : room is null ? entry == RoomEntry.Join ? RoomRefusal.Unknown : RoomRefusal.None
            : entry == RoomEntry.Create ? RoomRefusal.Exists
            : room.RefusalOf(guest);
        if (refusal != RoomRefusal.None)
        {
            Tell(guest, new RoomFrameWriter().Byte((int)RoomNews.Refused)
                .Bool(entry == RoomEntry.Create).Short((short)refusal).Text(refusal.ToString()));
            return;
        }
        var isNew = room is null;
        room ??= _rooms[name] = new HubRoom(name, places, isOpen);
        (guest.NickName, guest.Properties) = (guest.GivenName ?? nickName, new());
        room.Admit(guest, isNew);
    }

    private void Leave(RoomGuest guest)
    {
        Remove(guest);
        Tell(guest, new RoomFrameWriter().Byte((int)RoomNews.Left));
    }

    private void Remove(RoomGuest guest)
    {
        if (guest.Room is not { } room) return;
        room.Release(guest);
        Forget(room);
    }

    private void Forget(HubRoom room)
    {
        if (room.IsEmpty) _rooms.TryRemove(new(room.Name, room));
    }

    private static void Tell(RoomGuest guest, RoomFrameWriter news) => guest.Line.Send(news.ToArray());
}
