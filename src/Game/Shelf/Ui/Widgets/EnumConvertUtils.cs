namespace Tarnel;

public static class EnumConvertUtils
{
    /// <summary>The seven basic statuses have the same numbers in both enumerations.</summary>
    public static EfficacyStatusType ConvertToEfficacyStatusType(StatusType type) =>
        type is >= StatusType.Hp and <= StatusType.Luck ? (EfficacyStatusType)type : EfficacyStatusType.None;
}
