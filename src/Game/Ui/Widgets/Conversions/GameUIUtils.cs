using static Tarnel.Master.EfficacyStatusType;
using Icon = VkoUI.UIBattleConstant.EfficacyType;
using Option = VkoUI.UIConstant.EquipmentOptionEfficacyType;

namespace Tarnel;

/// <summary>Which icon or label a value of the master tables has. What has none gives NONE.</summary>
public static class GameUIUtils
{
    // An element has five statuses in a row: all its damage, then normal, skill, special and magic-special damage.
    private const int StatusesPerElement = 5;
    private const int MagicSpecial = 4;

    /// <summary>The first of each element's icons, in the order of the statuses.</summary>
    private static readonly (Icon DamageUp, Option OptionDamageUp, Option OptionNormal)[] Elements =
    [
        (Icon.EARTH_DAMAGE_UP, Option.EARTH_DAMAGE_UP, Option.EARTH_NORMAL_DAMAGE),
        (Icon.WIND_DAMAGE_UP, Option.WIND_DAMAGE_UP, Option.WIND_NORMAL_DAMAGE),
        (Icon.WATER_DAMAGE_UP, Option.WATER_DAMAGE_UP, Option.WATER_NORMAL_DAMAGE),
        (Icon.FIRE_DAMAGE_UP, Option.FIRE_DAMAGE_UP, Option.FIRE_NORMAL_DAMAGE),
        (Icon.DARK_DAMAGE_UP, Option.DARK_DAMAGE_UP, Option.DARK_NORMAL_DAMAGE),
        (Icon.LIGHT_DAMAGE_UP, Option.LIGHT_DAMAGE_UP, Option.LIGHT_NORMAL_DAMAGE),
        (Icon.MOON_DAMAGE_UP, Option.MOON_DAMAGE_UP, Option.MOON_NORMAL_DAMAGE),
        (Icon.WOOD_DAMAGE_UP, Option.WOOD_DAMAGE_UP, Option.WOOD_NORMAL_DAMAGE),
    ];

    public static UIConstant.AttributeType ConvertToElementType(AttributeType type) =>
        type <= AttributeType.Wood ? (UIConstant.AttributeType)type : UIConstant.AttributeType.NONE;

    public static UIConstant.WeaponType ConvertToWeaponType(WeaponType type) =>
        type <= WeaponType.Whip ? (UIConstant.WeaponType)type : UIConstant.WeaponType.NONE;

    [Spare] public static UIConstant.StatusType ConvertToStatusType(EfficacyStatusType? type) =>
        UIConstantConverter.ConvertToStatusType(type ?? None);

    [Spare] public static UIConstant.EquipmentType ConvertToEquipmentType(EquipmentType type) =>
        type <= EquipmentType.Special ? (UIConstant.EquipmentType)type : UIConstant.EquipmentType.NONE;

    public static Option ConvertToAdditionalEffectType(EfficacyStatusType? type) => type switch
    {
        <= Luck => (Option)type.Value,
        >= EarthDamage and <= WoodMagicSpecialDamage => SplitByElement(type.Value) switch
        {
            (_, MagicSpecial) => Option.NONE,
            (var element, 0) => Elements[element].OptionDamageUp,
            var (element, kind) => Elements[element].OptionNormal + (kind - 1),
        },
        GivenRecoveryHPUp => Option.RECOVERY_HP_UP,
        AilmentRatioUp => Option.AILMENT_RATIO_UP,
        UseMPCut => Option.MP_BUFF,
        _ => Option.NONE,
    };

    /// <summary>Only attacks, defences and luck have an icon of their own for a debuff.</summary>
    public static Icon ConvertToAdditionalEffectType(EfficacyStatusType type, EfficacyBufType bufType) => type switch
    {
        >= PhysicalAttack and <= MagicalDefence =>
            (bufType == EfficacyBufType.Buf ? Icon.PHYSICAL_ATTACK_BUFF : Icon.PHYSICAL_ATTACK_DEBUFF)
            + (int)(type - PhysicalAttack),
        Luck => bufType == EfficacyBufType.Buf ? Icon.LUCK_BUFF : Icon.LUCK_DEBUFF,
        AllDamage or (>= BeastDamage and <= DemiHumanDamage) => Icon.ALL_DAMAGE_BUFF,
        AllDamageCut => Icon.ALL_DAMAGE_CUT_BUFF,
        (>= NormalDamage and <= MagicSpecialDamage) or ChargePointUp => Icon.PHYSICAL_ATTACK_BUFF,
        >= EarthDamage and <= WoodMagicSpecialDamage => SplitByElement(type) switch
        {
            (_, MagicSpecial) => Icon.NONE,
            var (element, kind) => Elements[element].DamageUp + kind,
        },
        >= RecoveryHPUp and <= GivenRecoveryMPUp => Icon.RECOVERY_HP_UP,
        UseMPCut => Icon.MP_BUFF,
        _ => Icon.NONE,
    };

    public static Icon ConvertToAdditionalEffectType(EfficacyAilmentType type) =>
        type <= EfficacyAilmentType.Fluvo ? Icon.SLOW + (int)type : Icon.NONE;

    public static Icon ConvertToAdditionalEffectType(EfficacyCommonType type) => type switch
    {
        EfficacyCommonType.SuperArmor => Icon.SUPER_ARMOR,
        EfficacyCommonType.RecoveryHPByAttack => Icon.RECOVERY_HP_BY_ATTACK,
        _ => Icon.NONE,
    };

    [Spare] public static UIConstant.SortKey ConvertToSortKey(string? label) => label switch
    {
        "General.Sort.Rarity" => UIConstant.SortKey.SORT_BY_RARITY,
        "General.Sort.Get" => UIConstant.SortKey.SORT_BY_GET,
        "General.Sort.Hp" => UIConstant.SortKey.SORT_BY_HP,
        "General.Sort.Mp" => UIConstant.SortKey.SORT_BY_MP,
        "General.Sort.PhysicalAttack" => UIConstant.SortKey.SORT_BY_PHYSICAL_ATTACK,
        "General.Sort.PhysicalDefence" => UIConstant.SortKey.SORT_BY_PHYSICAL_DEFENCE,
        "General.Sort.MagicalAttack" => UIConstant.SortKey.SORT_BY_MAGIC_ATTACK,
        "General.Sort.MagicalDefence" => UIConstant.SortKey.SORT_BY_MAGIC_DEFENCE,
        "General.Sort.Luck" => UIConstant.SortKey.SORT_BY_LUCK,
        _ => UIConstant.SortKey.SORT_BY_LEVEL,
    };

    [Spare] public static UIConstant.SortOrder ConvertToOrderKey(string? label) => label == "General.Order.Descend"
        ? UIConstant.SortOrder.ORDER_BY_DESCENDING
        : UIConstant.SortOrder.ORDER_BY_ASCENDING;

    private static (int Element, int Kind) SplitByElement(EfficacyStatusType type) =>
        Math.DivRem((int)(type - EarthDamage), StatusesPerElement);
}
