using AttributeType = VkoUI.UIConstant.AttributeType;
using EquipmentType = VkoUI.UIConstant.EquipmentType;
using Rarity = VkoUI.UIConstant.Rarity;
using WeaponType = VkoUI.UIConstant.WeaponType;

namespace VkoUI;

public sealed partial class XIUIFilterRarity() : XIUIFilterBox<Rarity>(Rarity.RARITY_1)
{
    public partial class Entity : UIFilterEntity<Rarity>;
}

public sealed partial class XIUIFilterAttributeType() : XIUIFilterBox<AttributeType>(AttributeType.DARK)
{
    private const float DisabledAlpha = 0.45f;

    /// <summary>A disabled box ignores taps, but code can still check it.</summary>
    public void SetEnabled(bool isEnabled)
    {
        checkBox.isManualMode = !isEnabled;
        Object.GetOrAdd<CanvasGroup>().Alpha = isEnabled ? 1 : DisabledAlpha;
    }

    public partial class Entity : UIFilterEntity<AttributeType>;
}

public sealed partial class XIUIFilterWeaponType() : XIUIFilterBox<WeaponType>(WeaponType.AXE)
{
    public partial class Entity : UIFilterEntity<WeaponType>;
}

public sealed partial class XIUIFilterEquipmentType() : XIUIFilterBox<EquipmentType>(EquipmentType.HEAD)
{
    public partial class Entity : UIFilterEntity<EquipmentType>;
}

public sealed class XIUIFilterRarityListExtends
    : XIUIFilterListExtends<XIUIFilterRarity, XIUIFilterRarity.Entity, Rarity>;

public sealed class XIUIFilterAttributeTypeListExtends
    : XIUIFilterListExtends<XIUIFilterAttributeType, XIUIFilterAttributeType.Entity, AttributeType>;

public sealed class XIUIFilterWeaponTypeListExtends
    : XIUIFilterListExtends<XIUIFilterWeaponType, XIUIFilterWeaponType.Entity, WeaponType>;

public sealed class XIUIFilterEquipmentTypeListExtends
    : XIUIFilterListExtends<XIUIFilterEquipmentType, XIUIFilterEquipmentType.Entity, EquipmentType>;
