using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server.Players;

namespace Tarnel.Server.Routes;

/// <summary>
/// The rooms of co-op play. They end with the server, like the talk in them. Only routes call it, one at a time.
/// </summary>
/// <param name="present">Who is in the room of that name at this moment, its master first.</param>
/// <param name="wishedNumber">Of the next room, where it isn't to be drawn.</param>
public sealed class MultiRooms(Func<string, long[]> present, Func<int?> wishedNumber)
{
    private const int FirstNumber = 10_000_000, LastNumber = 99_999_999;

    private readonly List<MultiRoom> _rooms = [];

    /// <summary>Those that still have somebody in them, the newest first.</summary>
    internal IReadOnlyList<MultiRoom> At(Call call)
    {
        _rooms.RemoveAll(room => !room.Follow(present(room.Name), call));
        return [.. _rooms.AsEnumerable().Reverse()];
    }

    internal MultiRoom? Find(string? id, Call call) =>
        At(call).FirstOrDefault(room => room.Row.questMultiRoomId == id);

    internal MultiRoom Require(string? id, Call call) =>
        Find(id, call) ?? throw new Refused(ErrorCode.MultiRoomNotFound, "This room is gone");

    internal MultiRoom Open(QuestMultiRoom row, Call call)
    {
        if (At(call).Any(room => room.Name == row.roomnetRoomName) || present(row.roomnetRoomName!) is not [])
            throw new Refused(ErrorCode.MultiRoomCanNotOpen, "There is a room of that name");
        // A player who opens another has left the one before.
        _rooms.RemoveAll(room => room.HostId == call.Player.userId);
        row.number = wishedNumber() ?? 0;
        while (row.number == 0 || _rooms.Exists(room => room.Row.number == row.number))
            row.number = call.Random.Next(FirstNumber, LastNumber + 1);
        var opened = new MultiRoom(row, call);
        _rooms.Add(opened);
        return opened;
    }

    internal void Close(MultiRoom room) => _rooms.Remove(room);
}

/// <summary>One room. Who is in it is what the room service says; only its host is awaited there.</summary>
sealed class MultiRoom
{
    /// <summary>The seconds that the host may take from the answer that opens the room to the room itself.</summary>
    private const int ArrivalTime = 60;

    private readonly long _awaitedUntil;
    private readonly HashSet<long> _started = [];
    private bool _hasBegun;

    public MultiRoom(QuestMultiRoom row, Call call)
    {
        (Row, _awaitedUntil) = (row, call.Now + ArrivalTime);
        Settle([call.Player.userId], call);
    }

    /// <summary>As everybody may see it.</summary>
    public QuestMultiRoom Row { get; }

    public string Name => Row.roomnetRoomName!;
    public long HostId => Row.hostUser?.userId ?? 0;

    /// <summary>Whether somebody has set out since the last call for a start.</summary>
    public bool HasStarted => _started.Count > 0;
    public bool IsFull => Members.Length >= Row.maxUserCount;

    /// <summary>The host first, then the guests as they came.</summary>
    public long[] Members { get; private set; } = [];

    /// <summary>False once the last has left, or the first never came.</summary>
    public bool Follow(long[] here, Call call)
    {
        _hasBegun |= here is not [];
        if (here is []) return !_hasBegun && call.Now <= _awaitedUntil;
        Settle(here, call);
        return Members is not [];
    }

    /// <summary>Who joins reads his own id off the end.</summary>
    public QuestMultiRoomGuestUser[] GuestsWith(long userId) =>
        NumberedGuests([.. Members.Skip(1).Where(guest => guest != userId), userId]);

    public void Play(long now, long starter)
    {
        (Row.status, Row.playedAt, Row.startHostUser) = (QuestMultiRoomStatus.Play, now, $"{starter}");
        _started.Clear();
    }

    /// <summary>Each member goes along once.</summary>
    public bool MayStart(long userId) =>
        Row.status == QuestMultiRoomStatus.Play && Members.Contains(userId) && !_started.Contains(userId);

    public void Start(long userId) => _started.Add(userId);

    private void Settle(long[] members, Call call)
    {
        Members = members;
        if (members is not [var host, .. var guests]) return;
        if (HostId != host)
        {
            // Somebody may be connected whose account is gone.
            if (call.Players.Look(host) is not { } player)
            {
                Settle(guests, call);
                return;
            }
            Row.hostUser = HostOf(player);
        }
        Row.guestUsers = NumberedGuests(guests);
    }

    private static QuestMultiRoomGuestUser[] NumberedGuests(long[] ids) =>
        [.. ids.Select((id, index) => new QuestMultiRoomGuestUser { userId = id, number = index + 1 })];

    private static QuestMultiRoomHostUser HostOf(Player player)
    {
        var leader = LeaderOf(player);
        return new()
        {
            userId = player.userId,
            userName = player.status.name,
            userLevel = player.status.userRank!.level,
            masterUserTitleId = PartyOf(player)?.masterUserTitleId ?? 0,
            masterCharacterId = leader?.masterCharacterId ?? 0,
            characterLevel = leader?.level ?? 0,
            characterRarity = leader?.rarity ?? 0,
        };
    }

    public static MultiParty? PartyOf(Player player) =>
        player.multiParties.Find(party => party.partyId == player.status.multiPartyId);

    public static Character? LeaderOf(Player player) => PartyOf(player)?.slots?.FirstOrDefault()?.characterId is { } id
        ? player.characters.Find(character => character.characterId == id)
        : null;
}
