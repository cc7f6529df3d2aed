namespace Tarnel;

public enum RoomReceivers { Others, All, MasterClient }

/// <summary>The room of co-op play that this client is in.</summary>
public interface IRoom
{
    RoomPlayer LocalPlayer { get; }

    /// <summary>The one who decides for all: the enemies, the time and the end of a stage.</summary>
    int MasterActorNumber { get; }

    IReadOnlyList<RoomPlayer> Players { get; }
    RoomProperties Properties { get; }

    void RaiseEvent(byte code, object? data, RoomReceivers receivers);
    void SetLocalPlayerProperty(string key, object? value);
    void SetRoomProperty(string key, object? value);
    void Disconnect();
}

/// <summary>Where battles ask about the room. Outside of one nothing is sent and nobody is the master.</summary>
public static class Roomnet
{
    /// <summary>Set by the client of the rooms for as long as it is in one.</summary>
    public static IRoom? CurrentRoom
    {
        get => World.Current.Only<Slot>().Room;
        set => World.Current.Only<Slot>().Room = value;
    }

    public static bool InRoom => CurrentRoom is not null;
    public static bool IsMasterClient => CurrentRoom is { } room && room.MasterActorNumber == ActorNumber;

    /// <summary>Also the id of the player's team; -1 outside of a room.</summary>
    public static int ActorNumber => CurrentRoom?.LocalPlayer.ActorNumber ?? -1;

    public static IReadOnlyList<RoomPlayer> Players => CurrentRoom?.Players ?? [];

    public static void Disconnect() => CurrentRoom?.Disconnect();
    public static bool HasPlayer(int actorNumber) => Players.Any(player => player.ActorNumber == actorNumber);

    private sealed class Slot
    {
        public IRoom? Room;
    }
}
