using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

// Every way out but the battle: the connection ends, and its end leads back.
public sealed partial class MultiWaitingRoom
{
    private bool _leftRequested, _multiRoomNotFound;

    /// <summary>What it said last tells why the player is no longer in it.</summary>
    private IRoom? _room;

    /// <summary>Who answers when the room has set out goes along: the others count on him.</summary>
    private void OpenLeaveModal() => Ask("Multi.LeaveRoom", "Multi.LeaveRoomConfirm", () =>
    {
        if (!_isBattleStarted) Leave();
    });

    /// <summary>Once a visit. The last to go closes the room.</summary>
    private void Leave()
    {
        if (_leftRequested) return;
        _leftRequested = true;
        if (Roomnet.Players.Count == 1 && !_multiRoomNotFound)
            _questMultiDomainService.RequestCloseAsync().Forget("Closing the room");
        Roomnet.Client.Disconnect();
    }

    private void OnMultiRoomNotFound(ErrorHandlerEvent error)
    {
        if (error.ErrorCode != ErrorCode.MultiRoomNotFound) return;
        _multiRoomNotFound = true;
        Leave();
    }

    private void OnOutGameTransition(OutGameTransition transition)
    {
        if (transition.index is UIIndex.Title or UIIndex.Init) Leave();
    }

    void IRoomCallbacks.OnDisconnected(DisconnectCause cause)
    {
        if (_isBattleStarted) return;
        _leftRequested = true;
        if (Root.IsShowingLoading()) Root.CloseLoading();
        if (cause == DisconnectCause.ServerEnds)
        {
            ErrorManager.Instance.HandleClientError(ClientError.HostGone);
            return;
        }
        if (cause == DisconnectCause.PlaysElsewhere)
        {
            ErrorManager.Instance.HandleServerError(
                ClientServerError.FailedResponse, new() { SubErrorCode = (long)ErrorCode.PlaysElsewhere });
            return;
        }
        var isLost = cause is DisconnectCause.Timeout or DisconnectCause.Unreachable;
        Guard(async visit =>
        {
            if (isLost)
            {
                // Where the whole server is gone the request tells it, and once is enough.
                await _partyDomainService.RequestMultiPartyGetsAsync().During(visit);
                _dialogs.TellLineLost();
            }
            await LeaveAsync(_backState, visit, () => _userInfo.ChangeQuestMode(_modeBefore));
        });
    }

    void IRoomCallbacks.OnLeftRoom()
    {
        if (_leftRequested) return;
        _dialogs.TellRemoval(_room);
        Leave();
    }

    void IRoomCallbacks.OnJoinRoomFailed(short returnCode, string message) => GiveUpEntering(returnCode, message);
    void IRoomCallbacks.OnCreateRoomFailed(short returnCode, string message) => GiveUpEntering(returnCode, message);

    void IRoomCallbacks.OnMasterClientSwitched(RoomPlayer newMaster)
    {
        NoteNews();
        if (!Roomnet.IsMasterClient || _isBattleStarted) return;
        OpenRoom();
        RoomnetPropertiesUtils.SetPlayerStatus(MultiPlayerStatus.Waiting);
        UpdatePartyFormationButton();
        _reportAt = 0;
    }

    private void GiveUpEntering(short returnCode, string message)
    {
        DefaultLogger.LogWarning($"The room can't be entered: {returnCode} {message}");
        AlertOutside("Error.Error", "Error.JoinRoomFailed", "General.Close");
        Leave();
    }

    private void ShowReleaseExpiredModalAndLeave()
    {
        AlertOutside("General.Notice", "Quest.ExpiredRelease", "General.Close");
        Leave();
    }

    /// <summary>It outlasts this screen.</summary>
    private void AlertOutside(string title, string message, string button) =>
        _dialogs.Open(UIGenericModal.CreateAlertEntity(Text(title), Text(message), Text(button), topLevelModal: true));
}
