using Tarnel.ApiSchema.Struct.Enum;
using static VkoUI.XIUIMultiWaitingRoomReadyButton;

namespace Tarnel;

// Getting ready, and the start that the host calls for.
public sealed partial class MultiWaitingRoom
{
    [Field] private readonly GraphTemplate _staminaRecoverConfirmModalState = null!;
    [Field] private readonly GraphTemplate _equipmentLimitExcessModalState = null!;

    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;

    /// <summary>From here on the battle cares for the connection.</summary>
    private bool _isBattleStarted;

    private int Cost => _questCampaignRepository.GetConsumeStamina(Chapter);

    void IRoomCallbacks.OnEvent(RoomEvent raised)
    {
        if (raised.Code == (byte)RaiseEventSender.RaiseEventType.BattleStart && Roomnet.InRoom) Guard(BeginBattleAsync);
        else if (raised.Code == (byte)RaiseEventSender.RaiseEventType.ChatMessage) _talk.OnChatMessage(raised);
    }

    private void UpdateReadyButton()
    {
        if (!_view.HasView || !View.HasEntity) return;
        var (gauge, button) = (_userStatusRepository.GetUserStatus().GetStamina(StaminaType), _entity.readyButton);
        (button.beforeAmount, button.afterAmount) = (gauge.Quantity, gauge.Quantity - Cost);
        button.isOverBaseAmount = gauge.MaxQuantity < gauge.Quantity;
        button.state = Roomnet.IsMasterClient ? State.QUEST_START : IsWaiting ? State.READY : State.CANCEL;
        View.readyButton.Set(button);
    }

    private async Task GetReadyAsync(CancellationToken visit)
    {
        if (_multiPartyRepository.GetCurrentParty() is not { MainSlot.MainCharacterId: not "" } party)
        {
            await _dialogs.TellAsync("Quest.SortieConditionConfirm", "Quest.Sortie.NoLeader", "General.OK", visit);
            return;
        }

        if (_equipmentRepository.Models.Count > _userStatusRepository.GetUserStatus().GetLimitEquipmentHasCount())
        {
            OpenWith(_equipmentLimitExcessModalState, new EquipmentLimitExcessModalConfig
            {
                TransitionBlacksmithEquipmentSellState = () =>
                {
                    Leave();
                    World.Messages.Publish(new OutGameTransition(UIIndex.EquipmentSell));
                },
            });
            return;
        }

        _userInfo.currentPartyInfo.SortiePartyId = party.PartyId;
        if (Roomnet.IsMasterClient)
        {
            await CallForStartAsync(visit);
            return;
        }
        RoomnetPropertiesUtils.SetPlayerStatus(IsWaiting ? MultiPlayerStatus.Ready : MultiPlayerStatus.Waiting);
        UpdatePartyFormationButton();
        UpdateReadyButton();
    }

    private async Task CallForStartAsync(CancellationToken visit)
    {
        if (_userStatusRepository.GetUserStatus().GetStamina(StaminaType).Quantity < Cost)
        {
            _userInfo.SelectStamina(StaminaType);
            await Open(_staminaRecoverConfirmModalState).ClosedAsync(visit);
        }
        else if (_questChapterRepository.GetSync(Chapter.MasterQuestChapterId) is { IsActive: false })
        {
            ShowReleaseExpiredModalAndLeave();
        }
        else if (await ReportAsync(QuestMultiRoomStatus.Play, visit))
        {
            if (await AgreesToStartAsync(visit)) RequestBattleStart();
            else await ReportAsync(QuestMultiRoomStatus.Open, visit);
        }
    }

    private async Task<bool> AgreesToStartAsync(CancellationToken visit)
    {
        if (Roomnet.CurrentRoom is not { } room) return false;
        var question = room.Players.Any(player => player != room.LocalPlayer && !_seats.IsReady(player))
            ? "Multi.SortieUnreadyWarning"
            : room.Players.Count < room.MaxPlayers ? "Multi.SortieMemberShortageWarning" : null;
        return question is null || await _dialogs.ConfirmAsync("Multi.SortieConfirm", question, visit);
    }

    /// <summary>Nobody can come in any more, and who isn't ready stays behind.</summary>
    private void RequestBattleStart()
    {
        if (Roomnet.CurrentRoom is not { } room || !Roomnet.IsMasterClient) return;
        room.IsOpen = false;
        room.SetRoomProperty(RoomnetPropertiesUtils.HasSetOut, true);
        var going = room.Players
            .Where(player => player.ActorNumber == Roomnet.ActorNumber || _seats.IsReady(player)).ToArray();
        foreach (var left in room.Players.Except(going).ToArray()) room.CloseConnection(left);
        RaiseEventSender.SendBattleStartEvent([.. going.Select(player => player.ActorNumber)]);
    }

    private void OpenRoom()
    {
        if (!Roomnet.IsMasterClient || _isBattleStarted) return;
        Roomnet.CurrentRoom!.IsOpen = true;
        Roomnet.CurrentRoom.SetRoomProperty(RoomnetPropertiesUtils.HasSetOut, false);
    }

    /// <summary>Who fails here leaves the room, so that the others wait for nobody.</summary>
    private async Task BeginBattleAsync(CancellationToken visit)
    {
        if (_isBattleStarted) return;
        _isBattleStarted = true;
        Multi.canAutoPlay = Multi.room!.CanAutoPlay;
        Quest.SkipScenes(RoomSeats.SkipsStories);
        try
        {
            await Quest.LoadQuestEnemiesAsync().During(visit);
            await BattleMaster.Instance.Load().During(visit);
            // Before anybody pays for a battle that can't begin.
            SetupMultiTeamsFromPlayerProperties();
            var response = await _questMultiDomainService.StartAsync(Quest.GetQuestAllEnemies()).During(visit);
            Quest.UpdateQuestEnemies(response.enemies);
            BattleCache.Instance.SetupLoadData(_userInfo);
        }
        catch (Exception e) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            if (e is not OperationCanceledException) DefaultLogger.LogError($"The battle can't begin: {e}");
            _isBattleStarted = false;
            Leave();
            return;
        }

        if (Roomnet.Players.FirstOrDefault(player => player.ActorNumber == Roomnet.CurrentRoom!.MasterActorNumber)
            is { } master) _seats.PlayVoiceOf(master);
        await uiFade.CoverAsync(visit);
        if (!Root.IsShowingLoading()) await VisitWaits.Until(Root.ShowLoadingRandomTips, visit);
        RoomnetPropertiesUtils.SetPlayerStatus(MultiPlayerStatus.Playing);
        Follow(_nextState);
    }

    /// <summary>The player's own team comes first.</summary>
    private void SetupMultiTeamsFromPlayerProperties()
    {
        var teams = _userInfo.currentPartyInfo.teams;
        teams.Clear();
        teams.AddRange(MultiBattleTeams.Create(
            Roomnet.Players, Roomnet.ActorNumber, RoomnetPropertiesUtils.GetPartyInfo));
        if (teams is not [var own, ..] || own.TeamId != Roomnet.ActorNumber)
            throw new InvalidOperationException("The player is no longer in the room, or has no leader");
    }
}
