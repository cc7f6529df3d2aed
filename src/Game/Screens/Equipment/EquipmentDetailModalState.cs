namespace Tarnel;

/// <summary>The piece that <see cref="SelectedEquipmentInfo"/> names. Its lock is saved at once.</summary>
public sealed class EquipmentDetailModalState : ModalState<UIEquipmentDetailsModal>
{
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly EquipmentDomainService _equipmentDomainService = null!;

    protected override IRepository[] Needs => [_equipmentRepository];

    protected override void Show()
    {
        var piece = _equipmentRepository.Require(_userInfo.selectedEquipmentInfo.EquipmentId ?? "");
        var missing = piece.GetRequiredExpToNextLevel(piece.CurrentLevel, piece.CurrentExp);
        var span = missing < 1 ? 1 : piece.GetRequiredExpWithinNextLevel();
        view.Initialize(new UIEquipmentDetailsModal.Entity
        {
            equipmentType = (int)piece.EquipmentType,
            name = piece.Name,
            thumb = piece.IconPath,
            rarity = piece.CurrentRarity,
            level = piece.CurrentLevel,
            exp = missing,
            expGauge = { value = span - Math.Max(0, missing), max = span },
            mainOption = EquipmentRecords.CreateMainOptionEntity(piece),
            subOptions = EquipmentRecords.CreateSubOptionEntities(piece),
            materialName = piece.SeriesName,
            setOption = piece.GetSeriesDescription(),
            isLock = piece.IsLocked,
            onLockStateChanged = isLocked => LockAsync(piece.EquipmentId, isLocked, view).Forget("Locking a piece"),
            closeButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    // The request goes on when the modal is closed, and its opener is still told.
    private async Task LockAsync(string equipmentId, bool isLocked, UIEquipmentDetailsModal modal)
    {
        try
        {
            await _equipmentDomainService.RequestEquipmentSetsAsync(equipmentId, isLocked);
            _userInfo.selectedEquipmentInfo.OnUpdateDetail?.Invoke();
        }
        finally
        {
            modal.entity.isLock = _equipmentRepository.GetSync(equipmentId)?.IsLocked ?? false;
            if (modal.Exists()) modal.Set(modal.entity);
        }
    }
}
