namespace Tarnel;

/// <summary>Tells how much equipment the player holds against his limit, and offers to go and sell.</summary>
public sealed class EquipmentLimitExcessModalState : ModalState<UIEquipmentLimitExcessModal>
{
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly EquipmentLimitExcessModalConfig _config = null!;

    protected override IRepository[] Needs => [_userStatusRepository, _equipmentRepository];

    protected override void Show() => view.Initialize(new UIEquipmentLimitExcessModal.Entity
    {
        possessionAmount = _equipmentRepository.Models.Count,
        maxLimitAmount = _userStatusRepository.GetUserStatus().GetLimitEquipmentHasCount(),
        sellButton = { onClick = _config.TransitionBlacksmithEquipmentSellState + Close },
        closeButton = { onClick = Close },
        modal = { onClickBackground = Close },
    });

    private void Close()
    {
        _config.RemoveEquipmentLimitExcessModalState?.Invoke();
        if (IsRunning) Exit();
    }
}
