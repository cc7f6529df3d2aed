namespace VkoUI;

public static partial class EquipmentUtils
{
    /// <summary>"+15%" or "+1,250". The plus is always there, also before a minus.</summary>
    public static string CreateEfficacyValueString(int effectValue, EfficacyValueType efficacyValueType) =>
        efficacyValueType == EfficacyValueType.Ratio
            ? "+" + Wording.Culture.Percent(GetPercentageFromDirectValue(effectValue), decimals: 1)
            : "+" + Wording.Culture.Number(effectValue);

    /// <summary>Names the set that a piece of that slot belongs to.</summary>
    public static string SeriesLabel(int equipmentType, string series) => (UIConstant.EquipmentType)equipmentType switch
    {
        UIConstant.EquipmentType.NONE or > UIConstant.EquipmentType.SPECIAL => "",
        <= UIConstant.EquipmentType.ARM => LocalizeTranslator.Translate("Growth.Gear.ArmourSet", series),
        _ => LocalizeTranslator.Translate("Growth.Gear.AccessorySet", series),
    };

    public static float GetPercentageFromDirectValue(int value) => PassiveEffects.Percent(value);
}
