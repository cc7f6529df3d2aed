namespace Tarnel;

/// <summary>The lines of a piece's options, as the screens of equipment show them.</summary>
public static class EquipmentRecords
{
    public static XIUIEquipmentStatusSkillOption.Entity CreateMainOptionEntity(ModelEquipment piece) => LineOf(
        piece.EquipmentMainOptionEfficacyType, piece.GetMainOptionValue(), piece.EquipmentMainOptionEfficacyValueType);

    public static XIUIEquipmentStatusSkillOption.Entity[] CreateSubOptionEntities(ModelEquipment piece) =>
        Array.ConvertAll(
        piece.ModelEquipmentSubOptions,
        it => LineOf(it.EquipmentEfficacyType, it.Value, it.EfficacyValueType, it.ValueUpCount));

    private static XIUIEquipmentStatusSkillOption.Entity LineOf(
        EfficacyStatusType type, int value, EfficacyValueType kind, int timesGrown = 0) => new()
    {
        statusType = UIConstantConverter.ConvertToStatusType(type),
        efficacyValue = EquipmentUtils.CreateEfficacyValueString(value, kind),
        refineCounter = timesGrown,
    };
}
