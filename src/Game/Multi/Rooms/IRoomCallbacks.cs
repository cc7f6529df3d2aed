namespace Tarnel;

/// <summary>What the client of the rooms tells. A listener takes up what concerns it.</summary>
public interface IRoomCallbacks
{
    void OnConnected() { }

    /// <summary>It is ready to find and make rooms.</summary>
    void OnConnectedToMaster() { }

    [Spare] void OnCustomAuthenticationFailed(string debugMessage) { }
    [Spare] void OnCustomAuthenticationResponse(IReadOnlyDictionary<string, object?> data) { }

    /// <summary>Also ends the room, without OnLeftRoom. Every call of Disconnect leads here.</summary>
    void OnDisconnected(DisconnectCause cause) { }

    [Spare] void OnRegionListReceived(IReadOnlyList<string> regions) { }
    [Spare] void OnFriendListUpdate(IReadOnlyList<FriendPresence> friends) { }
    void OnCreatedRoom() { }
    void OnCreateRoomFailed(short returnCode, string message) { }
    void OnJoinedRoom() { }
    void OnJoinRoomFailed(short returnCode, string message) { }
    [Spare] void OnJoinRandomFailed(short returnCode, string message) { }

    /// <summary>By its own wish or removed by the master; the connection stays.</summary>
    void OnLeftRoom() { }

    [Spare] void OnJoinedLobby() { }
    [Spare] void OnLeftLobby() { }
    [Spare] void OnRoomListUpdate(IReadOnlyList<RoomListing> rooms) { }
    [Spare] void OnLobbyStatisticsUpdate(IReadOnlyList<LobbyFigures> lobbies) { }
    void OnPlayerEnteredRoom(RoomPlayer player) { }
    void OnPlayerLeftRoom(RoomPlayer player) { }
    void OnRoomPropertiesUpdate(RoomProperties changed) { }

    /// <summary>Also where the change was made, when the others get it.</summary>
    void OnPlayerPropertiesUpdate(RoomPlayer player, RoomProperties changed) { }
    void OnMasterClientSwitched(RoomPlayer newMaster) { }
    void OnEvent(RoomEvent raised) { }
}

/// <summary>All of a world who listen. They may come and go while they are told.</summary>
public sealed class RoomListeners
{
    private IRoomCallbacks[] _all = [];

    public void Add(IRoomCallbacks listener) => _all = [.. _all.Append(listener).Distinct()];
    public void Remove(IRoomCallbacks listener) => _all = [.. _all.Where(other => other != listener)];

    public void Tell(Action<IRoomCallbacks> news)
    {
        foreach (var listener in _all)
        {
            if (_all.Contains(listener)) World.Current.Guard(listener, "News of the room", () => news(listener));
        }
    }
}
