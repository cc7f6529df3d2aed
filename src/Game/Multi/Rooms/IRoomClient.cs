namespace Tarnel;

public enum RoomClientState { Disconnected, Connecting, Connected, Entering, InRoom, Leaving }

public sealed record RoomOptions
{
    public bool IsOpen { get; init; } = true;
    [Spare] public bool IsVisible { get; init; } = true;
    public int MaxPlayers { get; init; } = 3;
}

/// <summary>
/// The way to the rooms of co-op play. Every call returns at once; what comes of it is told to the world's
/// <see cref="RoomListeners"/>, in the order in which it happened and always within a frame.
/// </summary>
public interface IRoomClient
{
    RoomClientState State { get; }

    /// <summary>What the other players are told that this one is called.</summary>
    string NickName { get; set; }

    /// <summary>The service's clock in milliseconds. It overflows, so only differences mean anything.</summary>
    int ServerTimestamp { get; }

    /// <summary>Ends with <see cref="IRoomCallbacks.OnConnectedToMaster"/> or OnDisconnected.</summary>
    /// <param name="config">As the game server gave it for the room: the application id is this player's ticket.</param>
    void Connect(Struct.RoomnetConfig config);

    void Disconnect();

    void CreateRoom(string name, RoomOptions options);
    void JoinRoom(string name);
    void JoinOrCreateRoom(string name, RoomOptions options);
    void LeaveRoom();

    /// <summary>Lets values of a type travel in events, calls and streams.</summary>
    void RegisterType(Type type, byte code, RoomSerializer serialize, RoomDeserializer deserialize);
}

/// <summary>Writes a value and returns the number of its bytes.</summary>
public delegate short RoomSerializer(Stream output, object value);

/// <summary>Reads a value back; one of another length than it should have is refused with an exception.</summary>
public delegate object RoomDeserializer(Stream input, short length);
