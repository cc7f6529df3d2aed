namespace VkoUI;

/// <summary>The six things that a member wears, and the sets that they make.</summary>
public sealed partial class XIUIPartyCharacterEquipmentList : XIUICustomBase
{
    [Part] public readonly XIUIPartyCharacterEquipment head, body, arm, necklace, ring, special;
    [Part] public readonly XIUIButtonExtends setOptionDetailsButton, equipButton;

    [Field] private readonly UISetOptionEfficacyIcon _protectionSetOptionIcon, _accessortySetOptionIcon;
    [Field] private readonly SceneObject _abyssOverlay;

    public override void OnSet()
    {
        equipButton.isLock = entity.isLockEquipButton;
        setOptionDetailsButton.isLock = entity.isSetOptionDetailsButton;
        SetProtectionBonus();
        SetAccessoryBonus();
    }

    public void SetProtectionBonus() => ShowBonus(
        entity.hasProtectionGearBonus, entity.protectionSetOptionType, _protectionSetOptionIcon, [head, body, arm]);

    public void SetAccessoryBonus() => ShowBonus(
        entity.hasAccessoryBonus, entity.accessorySetOptionType, _accessortySetOptionIcon, [necklace, ring, special]);

    public void SetDisableEquipment(bool disabled)
    {
        _abyssOverlay.ActiveSelf = disabled;
        equipButton.isLock = disabled || entity.isLockEquipButton;
    }

    private static void ShowBonus(
        bool isActive, UIConstant.EquipmentOptionEfficacyType type, UISetOptionEfficacyIcon icon,
        ReadOnlySpan<XIUIPartyCharacterEquipment> pieces)
    {
        icon.SetActive(isActive);
        icon.SetEfficacyOptionSprite((int)type);
        foreach (var piece in pieces) piece.ShowSetBonus(isActive);
    }

    public partial class Entity
    {
        public bool hasProtectionGearBonus, hasAccessoryBonus;
        public UIConstant.EquipmentOptionEfficacyType protectionSetOptionType, accessorySetOptionType;
        public bool isLockEquipButton = true;

        /// <summary>Locks that button.</summary>
        public bool isSetOptionDetailsButton = true;

        /// <summary>In the order of the equipment types.</summary>
        public XIUIPartyCharacterEquipment.Entity[] Pieces => [head, body, arm, necklace, ring, special];
    }
}

public sealed partial class XIUIPartyCharacterEquipment : XIUICustomBase
{
    [Part] public readonly XIUIEquipmentThumbnail equipmentThumb;

    [Field] private readonly SceneObject _setBonus;

    public override void OnSet() =>
        equipmentThumb.SetContentsActive(!string.IsNullOrEmpty(entity.equipmentThumb.thumb));

    public void ShowSetBonus(bool isShown) => _setBonus.ActiveSelf = isShown;
}
