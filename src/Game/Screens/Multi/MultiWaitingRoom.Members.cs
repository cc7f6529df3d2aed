using static VkoUI.XIUIMultiWaitingRoomPlayerCell;

namespace Tarnel;

// The seats, the conditions above them, and the party that the player shows to the others.
public sealed partial class MultiWaitingRoom
{
    [Field] private readonly GraphTemplate _multiPartyFormationState = null!, _uiPartyDetailSubState = null!;
    [Field] private readonly GraphTemplate _uiQuestDetailSubState = null!, _uiSettingSubState = null!;

    private bool IsWaiting => Roomnet.CurrentRoom is { } room
        && RoomnetPropertiesUtils.GetPlayerStatus(room.LocalPlayer) == MultiPlayerStatus.Waiting;

    void IPartyFormationHost.SetShown(bool isShown) => View.SetShowMode(isShown);

    void IRoomCallbacks.OnPlayerEnteredRoom(RoomPlayer player) =>
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_MULTI_PARTICIPATION);

    /// <summary>The game server must soon know whom the host has sent away.</summary>
    void IRoomCallbacks.OnPlayerLeftRoom(RoomPlayer player)
    {
        _reportAt = 0;
        NoteNews();
    }

    void IRoomCallbacks.OnRoomPropertiesUpdate(RoomProperties changed) => NoteNews();
    void IRoomCallbacks.OnPlayerPropertiesUpdate(RoomPlayer player, RoomProperties changed) => NoteNews();

    /// <summary>
    /// Once a battle has been called for, the seats stay as they are. After it the first to come back finds the room
    /// closed until the host is there too, and still sees who is in it.
    /// </summary>
    private void UpdateRoomInfo()
    {
        if (!_view.HasView || !View.HasEntity || _isBattleStarted || Roomnet.CurrentRoom is not { } room) return;
        TakeConditions();
        View.information.Set(_entity.information = CreateInformation());
        View.information.settingButton.SetActive(Roomnet.IsMasterClient);
        var players = room.Players.OrderBy(player => player.ActorNumber).ToArray();
        foreach (var (seat, cell) in View.players.Take(_entity.playes.Length).Index())
        {
            var player = players.ElementAtOrDefault(seat);
            var before = _entity.playes[seat];
            var now = _entity.playes[seat] = player is null ? RoomSeats.EmptySeat() : _seats.ToSeat(player, seat + 1);
            cell.Set(now);
            if (player is null) continue;
            cell.SetHost(player.ActorNumber == room.MasterActorNumber);
            cell.detailsButton.SetEnabled(Roomnet.IsMasterClient || now.playerStatus != PlayerStatus.READY);
            if (before.playerActorNumber == now.playerActorNumber && before.playerStatus == PlayerStatus.PREPARING
                && now.playerStatus == PlayerStatus.READY) _seats.PlayVoiceOf(player);
        }
        UpdateReadyButton();
    }

    /// <summary>Of what the host has shown, only the conditions count.</summary>
    private void TakeConditions()
    {
        if (RoomnetPropertiesUtils.GetRoomInfo() is not { } shown || Multi.room is not { } held) return;
        held.room = held.room with
        {
            needsNumber = shown.needsNumber, minCharacterLevel = shown.minCharacterLevel, isCleared = shown.isCleared,
            canAutoPlay = shown.canAutoPlay, message = shown.message,
        };
        Multi.canAutoPlay = held.CanAutoPlay;
    }

    private XIUIMultiWaitingRoomInformation.Entity CreateInformation()
    {
        var room = Multi.room!;
        return new()
        {
            questTitle = room.QuestTitle == "" ? Text("Multi.NotSet") : room.QuestTitle,
            roomId = room.Number,
            isPrivate = true,
            recommendCombatPower = [Chapter.RecommendCombatPower, Chapter.RecommendCombatPowerReachedCount],
            conditionLevelLimit = room.ConditionLevelLimit,
            conditionUncleared = Text(room.ConditionRoomNumber ? "Multi.Room.NeedsNumber"
                : room.IsCleared ? "Multi.OnlyClearedUser"
                : "Multi.AllowUnclearedUser"),
            conditionAutoPlay = Text(room.CanAutoPlay ? "General.OK" : "General.OFF"),
            isSkippedScenario = RoomSeats.SkipsStories,
            onSwitchScenarioSkip =
                Roomnet.IsMasterClient && RoomnetPropertiesUtils.CanSkipStories() ? SwitchScenarioSkip : null,
            settingButton = { onClick = OpenSettings },
            questDetailsButton = { onClick = () => Open(_uiQuestDetailSubState) },
        };
    }

    /// <summary>The switch that the player also has when he goes alone. In a room its host's counts for all.</summary>
    private void SwitchScenarioSkip(bool isOn)
    {
        _userInfo.SkipScenes(isOn);
        Roomnet.CurrentRoom?.SetRoomProperty(RoomnetPropertiesUtils.SkipsStories, isOn);
    }

    private void OpenSettings()
    {
        if (Roomnet.IsMasterClient) OpenWith(_uiSettingSubState, new MultiRoomSettingModalConfig());
    }

    internal void OpenParty(RoomPlayer player, MultiPartyInfo party)
    {
        if (player.ActorNumber == Roomnet.ActorNumber)
        {
            OpenPartyFormation();
            return;
        }
        Open(_uiPartyDetailSubState, own =>
        {
            own.BindInstance(party);
            own.BindInstance(player);
        });
    }

    /// <summary>Who has said that he is ready keeps the party that the others see.</summary>
    private void OpenPartyFormation()
    {
        if (!IsWaiting) return;
        Open(_multiPartyFormationState).Ended += () =>
        {
            if (IsRunning) Host.SetFrontUI(onBack: OpenLeaveModal);
        };
    }

    internal XIUIMultiWaitingRoomPlayerCell? FindSeat(int actorNumber)
    {
        var seat = Array.FindIndex(_entity.playes, seat => seat.playerActorNumber == actorNumber);
        return seat < 0 ? null : View.players[seat];
    }

    private void UpdatePartyFormationButton() => View.partyFormationButton.SetEnabled(IsWaiting);
}
