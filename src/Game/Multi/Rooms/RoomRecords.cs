namespace Tarnel;

public enum DisconnectCause
{
    None, ByClient, ByServer, Timeout, Unreachable,

    /// <summary>The player is in the room from another machine.</summary>
    PlaysElsewhere,
    ServerEnds,
}

public sealed class RoomProperties : System.Collections.Generic.Dictionary<string, object?>;

public sealed record RoomPlayer(int ActorNumber, string UserId, RoomProperties Properties)
{
    private const int LongestName = 12;

    public string NickName { get; init; } = "";

    /// <summary>As screens show it.</summary>
    public string ShownName => NickName.CutTo(LongestName);

    /// <summary>Whether it has lost its connection and may still come back.</summary>
    public bool IsInactive { get; init; }
}

public sealed record RoomListing(string Name, int PlayerCount, int MaxPlayers, RoomProperties Properties);
public sealed record FriendPresence(string UserId, bool IsOnline, string? Room);
public sealed record LobbyFigures(string Name, int PlayerCount, int RoomCount);

/// <param name="IsFromMaster">As it was when it came: a master may have left before it is carried out.</param>
public sealed record RoomEvent(byte Code, int Sender, object? Data, bool IsFromMaster = false);
