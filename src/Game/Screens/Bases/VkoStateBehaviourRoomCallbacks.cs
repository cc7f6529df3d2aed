namespace Tarnel;

/// <summary>A state that hears what happens in the rooms of co-op play, as long as it is the current one.</summary>
public class VkoStateBehaviourRoomCallbacks : VkoStateBehaviour, IRoomCallbacks
{
    public virtual void OnConnected() { }
    public virtual void OnConnectedToMaster() { }
    public virtual void OnCustomAuthenticationFailed(string debugMessage) { }
    public virtual void OnCustomAuthenticationResponse(IReadOnlyDictionary<string, object?> data) { }
    public virtual void OnDisconnected(DisconnectCause cause) { }
    public virtual void OnRegionListReceived(IReadOnlyList<string> regions) { }
    public virtual void OnFriendListUpdate(IReadOnlyList<FriendPresence> friends) { }
    public virtual void OnCreatedRoom() { }
    public virtual void OnCreateRoomFailed(short returnCode, string message) { }
    public virtual void OnJoinedRoom() { }
    public virtual void OnJoinRoomFailed(short returnCode, string message) { }
    public virtual void OnJoinRandomFailed(short returnCode, string message) { }
    public virtual void OnLeftRoom() { }
    public virtual void OnJoinedLobby() { }
    public virtual void OnLeftLobby() { }
    public virtual void OnRoomListUpdate(IReadOnlyList<RoomListing> rooms) { }
    public virtual void OnLobbyStatisticsUpdate(IReadOnlyList<LobbyFigures> lobbies) { }
    public virtual void OnPlayerEnteredRoom(RoomPlayer player) { }
    public virtual void OnPlayerLeftRoom(RoomPlayer player) { }
    public virtual void OnRoomPropertiesUpdate(RoomProperties changed) { }
    public virtual void OnPlayerPropertiesUpdate(RoomPlayer player, RoomProperties changed) { }
    public virtual void OnMasterClientSwitched(RoomPlayer newMaster) { }
    public virtual void OnEvent(RoomEvent raised) { }

    protected override void OnEnable() => World.Only<RoomListeners>().Add(this);
    protected override void OnDisable() => World.Only<RoomListeners>().Remove(this);
}
