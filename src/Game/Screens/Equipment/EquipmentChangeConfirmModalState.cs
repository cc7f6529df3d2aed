namespace Tarnel;

/// <summary>Shows the pieces that would be taken from others. Its opener sends the whole set, in one request.</summary>
public sealed class EquipmentChangeConfirmModalState : ModalState<UIEquipmentChangeConfirmModal>
{
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;

    protected override void Show() => view.Initialize(new UIEquipmentChangeConfirmModal.Entity
    {
        confirmMessage = _messageRepository.GetMessage("Equipment.UIEquipmentChangeConfirmModal"),
        selectedItems =
        [
            .. from slot in _userInfo.selectedEquipmentInfo.ChangeEquipmentDictionary
            orderby slot.Key
            let piece = _equipmentRepository.GetSync(slot.Value)
            where piece is { CharacterId.Length: > 0 } && piece.CharacterId != _userInfo.selectedCharacterId
            select CreateItem(piece),
        ],
        okButton = { onClick = Confirm },
        cancelButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    private XIUIEquipmentChangeConfirmSelectItem.Entity CreateItem(ModelEquipment piece)
    {
        var thumbnail = EquipmentUtils.CreateThumbnailEntity(piece);
        thumbnail.equippingCharacter = _characterRepository.GetSync(piece.CharacterId)?.Thumbnail;
        return new() { equipment = thumbnail, equipmentType = (UIConstant.EquipmentType)piece.EquipmentType };
    }

    private void Confirm()
    {
        _userInfo.selectedEquipmentInfo.OnUpdateState?.Invoke();
        Exit();
    }
}
