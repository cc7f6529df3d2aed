namespace Tarnel;

/// <summary>Shows the party that a player of the room has brought. The host can send him away.</summary>
public sealed class UIMultiPartyDetailsModalState : ModalState<UIMultiPartyDetailsModal>
{
    [Inject] private readonly MultiPartyInfo _partyInfo = null!;
    [Inject] private readonly RoomPlayer _player = null!;
    [Inject] private readonly GuestRemoval _guestRemoval = null!;

    protected override void Show()
    {
        var entity = PartyFormationEntityFactory.CreatePartyDetail(
            _partyInfo, _player.ShownName, _partyInfo.playerNumber, Roomnet.IsMasterClient, new(PartyType.Multi));
        entity.modal.onClickBackground = entity.closeButton.onClick = Exit;
        entity.leaveButton.onClick = () => _guestRemoval.Ask(this, _player, removed: null, closed: Exit);
        view.Initialize(entity);
    }
}
