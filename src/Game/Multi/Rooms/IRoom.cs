namespace Tarnel;

public enum RoomReceivers { Others, All, MasterClient }

/// <summary>Whether who joins later gets an event too.</summary>
public enum RoomCaching { None, AddToRoomCache, RemoveFromRoomCache }

/// <summary>Whom an event is for. A list of actors stands in place of the receivers.</summary>
public sealed record RoomDelivery(RoomReceivers Receivers, RoomCaching Caching = RoomCaching.None)
{
    public IReadOnlyList<int>? Actors { get; init; }
}

/// <summary>The room of co-op play that this client is in.</summary>
public interface IRoom
{
    string Name { get; }
    int MaxPlayers { get; }

    /// <summary>Only the master shuts and opens it.</summary>
    bool IsOpen { get; set; }

    RoomPlayer LocalPlayer { get; }

    /// <summary>The one who decides for all: the enemies, the time and the end of a stage.</summary>
    int MasterActorNumber { get; }

    /// <summary>In the order in which they came.</summary>
    IReadOnlyList<RoomPlayer> Players { get; }

    RoomProperties Properties { get; }

    void RaiseEvent(byte code, object? data, RoomReceivers receivers) =>
        RaiseEvent(code, data, new RoomDelivery(receivers));

    void RaiseEvent(byte code, object? data, RoomDelivery delivery);

    /// <summary>Whether a player hasn't shown too much lately. Each yes counts.</summary>
    bool MayShow(int actor);

    /// <summary>Holds here at once; the others hear of it.</summary>
    void SetLocalPlayerProperty(string key, object? value);

    void SetRoomProperty(string key, object? value);

    /// <summary>Leaves a player behind, who may come back. Only the master can.</summary>
    void CloseConnection(RoomPlayer player);

    /// <summary>Removes a player for good. Only the master can.</summary>
    void Ban(RoomPlayer player);

    /// <summary>
    /// Makes an object of <see cref="RoomObjects"/> on every machine, with a view for itself and for each child that
    /// has one. They belong to the room and are the master's until another asks for them. Only the master can.
    /// </summary>
    SceneObject? Instantiate(string template, params object?[] data);

    /// <summary>Destroys all objects of the room on every machine. Only the master can.</summary>
    void DestroyObjects();

    /// <summary>Calls a method that is a <see cref="RoomCallAttribute"/> on the same object of other machines.</summary>
    void Call(RoomView view, string method, RoomReceivers receivers, object?[] arguments);

    /// <summary>
    /// Is granted without asking the present owner; every machine is then told. The hub refuses a character to all but
    /// its player (and the master, when that player has gone), and enemies to all but the master.
    /// </summary>
    void RequestOwnership(RoomView view);

    void Disconnect();
}
