/*
 * Stands in for a network room in tests: events become lines of text in Sent, properties stay in
 * memory, and calls that would create, destroy or own objects do nothing.
 */
namespace Tarnel.Tests.Battle;

/// <summary>A room of two whose player is the first, and where everything that is sent only gets noted.</summary>
sealed class TestRoom(int master = 2) : IRoom
{
    public List<string> Sent { get; } = [];
    public RoomPlayer LocalPlayer { get; } = new(1, "own", []);
    public string Name => "room";
    public int MaxPlayers => 3;
    public bool IsOpen { get; set; }
    public int MasterActorNumber { get; set; } = master;
    /// <summary>
    /// The other player is made anew at each read, so nothing set on him lasts, while LocalPlayer
    /// stays the same object.
    /// </summary>
    public IReadOnlyList<RoomPlayer> Players => [LocalPlayer, new(2, "other", [])];
    public RoomProperties Properties { get; } = [];

    /// <summary>
    /// An int array is joined, since it would otherwise print only its type: 3 and 5 end the line
    /// as "3,5". Null leaves just the event's name and a space.
    /// </summary>
    public void RaiseEvent(byte code, object? data, RoomDelivery delivery) =>
        Sent.Add($"{(RaiseEventSender.RaiseEventType)code} "
            + $"{(data is int[] numbers ? string.Join(',', numbers) : data)}");

    public bool MayShow(int actor) => true;
    public void SetLocalPlayerProperty(string key, object? value) => LocalPlayer.Properties[key] = value;
    public void SetRoomProperty(string key, object? value) => Properties[key] = value;
    public void Disconnect() => Roomnet.CurrentRoom = null;
    public void CloseConnection(RoomPlayer player) { }
    public void Ban(RoomPlayer player) { }
    public SceneObject? Instantiate(string template, params object?[] data) => null;
    public void DestroyObjects() { }
    public void Call(RoomView view, string method, RoomReceivers receivers, object?[] arguments) { }
    public void RequestOwnership(RoomView view) { }
}
