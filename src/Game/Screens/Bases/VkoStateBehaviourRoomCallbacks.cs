namespace Tarnel;

/// <summary>A state that hears what happens in the rooms of co-op play, as long as it is the current one.</summary>
public class VkoStateBehaviourRoomCallbacks : VkoStateBehaviour, IRoomCallbacks
{
    public virtual void OnConnected() { }
    public virtual void OnConnectedToMaster() { }
    [Spare] public virtual void OnCustomAuthenticationFailed(string debugMessage) { }
    [Spare] public virtual void OnCustomAuthenticationResponse(IReadOnlyDictionary<string, object?> data) { }
    public virtual void OnDisconnected(DisconnectCause cause) { }
    [Spare] public virtual void OnRegionListReceived(IReadOnlyList<string> regions) { }
    [Spare] public virtual void OnFriendListUpdate(IReadOnlyList<FriendPresence> friends) { }
    public virtual void OnCreatedRoom() { }
    public virtual void OnCreateRoomFailed(short returnCode, string message) { }
    public virtual void OnJoinedRoom() { }
    public virtual void OnJoinRoomFailed(short returnCode, string message) { }
    [Spare] public virtual void OnJoinRandomFailed(short returnCode, string message) { }
    public virtual void OnLeftRoom() { }
    [Spare] public virtual void OnJoinedLobby() { }
    [Spare] public virtual void OnLeftLobby() { }
    [Spare] public virtual void OnRoomListUpdate(IReadOnlyList<RoomListing> rooms) { }
    [Spare] public virtual void OnLobbyStatisticsUpdate(IReadOnlyList<LobbyFigures> lobbies) { }
    public virtual void OnPlayerEnteredRoom(RoomPlayer player) { }
    public virtual void OnPlayerLeftRoom(RoomPlayer player) { }
    public virtual void OnRoomPropertiesUpdate(RoomProperties changed) { }
    public virtual void OnPlayerPropertiesUpdate(RoomPlayer player, RoomProperties changed) { }
    public virtual void OnMasterClientSwitched(RoomPlayer newMaster) { }
    public virtual void OnEvent(RoomEvent raised) { }

    protected override void OnEnable() => World.Only<RoomListeners>().Add(this);
    protected override void OnDisable() => World.Only<RoomListeners>().Remove(this);
}
