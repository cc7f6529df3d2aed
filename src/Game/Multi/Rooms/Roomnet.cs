namespace Tarnel;

/// <summary>Where battles ask about the room. Outside of one nothing is sent and nobody is the master.</summary>
public static class Roomnet
{
    /// <summary>Set by the client of the rooms for as long as it is in one.</summary>
    public static IRoom? CurrentRoom
    {
        get => World.Current.Only<Slot>().Room;
        set => World.Current.Only<Slot>().Room = value;
    }

    /// <summary>The client of this world's rooms. It answers also where nothing was ever connected.</summary>
    public static IRoomClient Client
    {
        get => World.Current.Only<Slot>().Client
            ?? throw new InvalidOperationException("The game was composed without a client of the rooms");
        set => World.Current.Only<Slot>().Client = value;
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
        public IRoomClient? Client;
    }
}
