namespace VkoUI;

public static partial class EquipmentUtils
{
    /// <summary>"+15.0%" or "+250". The plus is always there, also before a minus.</summary>
    public static string CreateEfficacyValueString(int effectValue, EfficacyValueType efficacyValueType) =>
        efficacyValueType == EfficacyValueType.Ratio
            ? FormattableString.Invariant($"+{GetPercentageFromDirectValue(effectValue):F1}%")
            : FormattableString.Invariant($"+{effectValue}");

    public static float GetPercentageFromDirectValue(int value) => PassiveEffects.Percent(value);
}
