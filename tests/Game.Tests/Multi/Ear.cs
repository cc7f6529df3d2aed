/*
 * Writes down room callbacks as short lines of text, in the order in which they come, so that a
 * test can search or compare them. Creating one adds it to the listeners of the world that is
 * current just then, so it must be made inside the game that is to be overheard. The callbacks all
 * append to one list, which a test reads through Heard or takes and empties through News.
 */
namespace Tarnel.Tests.Multi;

/// <summary>Notes all that a player is told of a room.</summary>
sealed class Ear : VkoStateBehaviourRoomCallbacks
{
    public Ear() => World.Current.Only<RoomListeners>().Add(this);

    public List<string> Heard { get; } = [];

    /// <summary>What has come since this was asked last.</summary>
    public string News()
    {
        var news = string.Join("; ", Heard);
        Heard.Clear();
        return news;
    }

    public override void OnConnectedToMaster() => Heard.Add("connected");
    public override void OnDisconnected(DisconnectCause cause) => Heard.Add($"disconnected {cause}");
    public override void OnCreatedRoom() => Heard.Add("created");
    public override void OnCreateRoomFailed(short returnCode, string message) => Heard.Add($"not created: {message}");
    public override void OnJoinedRoom() => Heard.Add("joined");
    public override void OnJoinRoomFailed(short returnCode, string message) => Heard.Add($"not joined: {message}");
    public override void OnLeftRoom() => Heard.Add("left");
    public override void OnPlayerEnteredRoom(RoomPlayer player) => Heard.Add($"{player.ActorNumber} entered");
    public override void OnPlayerLeftRoom(RoomPlayer player) => Heard.Add($"{player.ActorNumber} left");
    public override void OnMasterClientSwitched(RoomPlayer newMaster) => Heard.Add($"{newMaster.ActorNumber} is master");
    public override void OnRoomPropertiesUpdate(RoomProperties changed) => Heard.Add($"room: {Text(changed)}");

    public override void OnPlayerPropertiesUpdate(RoomPlayer player, RoomProperties changed) =>
        Heard.Add($"{player.ActorNumber}: {Text(changed)}");

    public override void OnEvent(RoomEvent raised) => Heard.Add($"{raised.Sender} says {raised.Code} {Text(raised.Data)}");

    /// <summary>
    /// Properties are matched first because they are a sequence too; their values pass through here
    /// again. An array of 2 and 1 reads "2+1". Strings are kept out of that case, or they would be
    /// split into letters.
    /// </summary>
    private static string? Text(object? value) => value switch
    {
        RoomProperties properties => string.Join(", ", properties.Select(entry => $"{entry.Key} {Text(entry.Value)}")),
        System.Collections.IEnumerable and not string and var many => string.Join('+', many.Cast<object>()),
        _ => $"{value}",
    };
}
