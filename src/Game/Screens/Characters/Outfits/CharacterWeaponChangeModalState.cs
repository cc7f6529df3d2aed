using static VkoUI.UIConstant;

namespace Tarnel;

/// <summary>
/// With nothing ticked a character takes its own weapon. A shared one has one carrier, so taking it asks first.
/// </summary>
public sealed class CharacterWeaponChangeModalState : CharacterOutfitModalState<UICharacterWeaponChangeModal>
{
    [Inject] private readonly CharacterWeaponChangeModalConfig _config = null!;
    [Inject] private readonly WeaponRepository _weaponRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    private long _selectedMasterWeaponId;

    protected override string? CharacterId => _config.SelectedCharacterId;

    private ModelWeapon? Selected => _weaponRepository.GetSync(_selectedMasterWeaponId);

    protected override void Show()
    {
        var weapons = _weaponRepository.FindFitting(Character);
        _selectedMasterWeaponId = Character.EquippedMasterWeaponId;
        view.preview.unitPreview.onComplete = () => view.preview.unitPreview.Arm(Selected?.MasterWeapon);
        view.Initialize(new UICharacterWeaponChangeModal.Entity
        {
            preview = CreatePreview(),
            items = [.. weapons.Select(CreateCell)],
            selectedItemIndex = Array.FindIndex(weapons, weapon => weapon.MasterWeaponId == _selectedMasterWeaponId),
            changeButton = { onClick = OnClickChange },
            backButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    private XIUICharacterWeaponPreviewPanel.Entity CreatePreview()
    {
        var (type, text) = Selected?.GetPassiveSkillData() ?? default;
        return new()
        {
            name = Selected?.Name ?? Character.EquippedWeaponName,
            description = Selected?.Description ?? Character.EquippedWeaponDescription,
            statusType = type <= EfficacyStatusType.Luck ? (UIConstant.StatusType)type : UIConstant.StatusType.NONE,
            parameterValue = text,
            unitPreview = Character.UnitPreviewAssetPath,
            unitAnimationName = "Battle_Idle",
        };
    }

    private XIUICharacterDressUpItemCell.Entity CreateCell(ModelWeapon weapon, int index)
    {
        var carrier = OtherCarrierOf(weapon);
        var cell = new XIUICharacterDressUpItemCell.Entity
        {
            entityIndex = index,
            equippingCharacter = carrier?.Thumbnail,
            item = { thumb = weapon.IconPath, assetType = ThumbnailAssetType.WEAPON },
        };
        if (carrier?.IsSortieAbyss == true)
            (cell.item.overlay, cell.item.disabledLabel) =
                (ThumbnailOverlay.DISABLED, _messageRepository.GetMessage("Abyss.Used"));
        else cell.item.button.onClick = () => Select(cell, weapon);
        return cell;
    }

    private ModelCharacter? OtherCarrierOf(ModelWeapon? weapon) => weapon?.MasterWeapon.IsShared() == true
        ? _characterRepository.GetSync(
            other => other.EquippedMasterWeaponId == weapon.MasterWeaponId && other.CharacterId != CharacterId)
        : null;

    private void Select(XIUICharacterDressUpItemCell.Entity tapped, ModelWeapon weapon)
    {
        foreach (var cell in view.entity.items!) cell.isSelected = cell == tapped && !cell.isSelected;
        _selectedMasterWeaponId = tapped.isSelected ? weapon.MasterWeaponId : Character.DefaultMasterWeaponId;
        view.items.Refresh();
        view.preview.Set(view.entity.preview = CreatePreview());
        view.preview.unitPreview.Arm(Selected?.MasterWeapon);
        view.ChangedButtonState(_selectedMasterWeaponId != Character.EquippedMasterWeaponId);
    }

    private void OnClickChange()
    {
        if (OtherCarrierOf(Selected) is null) OnUpdateWeapon();
        else
            _dialogs.Ask(
                this, "Weapon.WeaponChangeConfirmTitle", "Weapon.EquippedWithOtherCharacter", OnUpdateWeapon);
    }

    private void OnUpdateWeapon()
    {
        var carriers = new Dictionary<long, ModelCharacter>();
        if (OtherCarrierOf(Selected) is { } former) carriers[former.DefaultMasterWeaponId] = former;
        carriers[_selectedMasterWeaponId] = Character;
        Save(() => _characterDomainService.RequestCharacterWeaponSetsAsync(carriers), _config.Callback);
    }
}
