namespace Tarnel.Rooms;

/// <summary>What a player tells the rooms.</summary>
public enum RoomRequest : byte
{
    Hello, Enter, Leave, SetPlayerProperties, SetRoomProperties, SetOpen, Remove, Raise, Make, DestroyAll, Call, Own,
    Observe,

    /// <summary>From a game that has nothing else to say, but goes on.</summary>
    Alive,

    /// <summary>Removes a player for good. <see cref="Remove"/> only leaves him behind.</summary>
    Ban,
}

/// <summary>What the rooms tell a player.</summary>
public enum RoomNews : byte
{
    Welcome, Entered, Refused, Left, PlayerEntered, PlayerLeft, PlayerProperties, RoomProperties, Opened, Raised, Made,
    AllDestroyed, Called, Owned, Observed,

    /// <summary>The last news of a line: the same player has come into the room by another.</summary>
    PlaysElsewhere,

    /// <summary>The last news of all.</summary>
    ServerEnds,
}

public enum RoomEntry : byte { Create, Join, JoinOrCreate }

/// <summary>Why somebody doesn't get into a room.</summary>
public enum RoomRefusal : short
{
    None = 0,
    Unknown = 1,
    Exists = 2,
    Full = 3,
    Closed = 4,

    /// <summary>
    /// The game server hasn't let the player into this room, or that was too long ago, or its master has sent him away.
    /// </summary>
    NotAdmitted = 5,
    AlreadyInside = 7,
}

/// <summary>What a room takes; more ends the connection that sends it.</summary>
public static class RoomLimits
{
    public const byte Protocol = 1;
    public const int Players = 6, NameLength = 64, NickNameLength = 96, KeyLength = 64, KeysInTable = 32;

    /// <summary>A frame from a player; and what a table of properties may hold in all.</summary>
    public const int Frame = 128 << 10, Table = 96 << 10;

    /// <summary>A frame to a player: who enters gets all of the room at once.</summary>
    public const int News = 4 << 20;

    public const int CachedEvents = 200, CachedBytes = 256 << 10, Objects = 512, ViewsOfObject = 32,
        ObjectData = 1 << 10;
}
