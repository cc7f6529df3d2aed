namespace Tarnel.Models;

/// <summary>One effect of an option or of a complete set, as battle takes it.</summary>
/// <param name="id">Of the option's or the series' master row.</param>
public sealed record EquipmentParameter(
    long id, EfficacyTarget target, EfficacyStatusType efficacyType, EfficacyValueType valueType, int value);
