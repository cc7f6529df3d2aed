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

    public static string MainValueAt(ModelEquipment piece, int level) => EquipmentUtils.CreateEfficacyValueString(
        piece.GetMainOptionValueFromLevel(level), piece.EquipmentMainOptionEfficacyValueType);

    public static TPortrait PortraitOf<TPortrait>(ModelEquipment piece)
        where TPortrait : XIUIEquipmentPortrait.Entity, new() => new()
    {
        equipmentType = (int)piece.EquipmentType, equipmentName = piece.Name, thumb = piece.IconPath,
        rarity = piece.CurrentRarity,
    };

    private static XIUIEquipmentStatusSkillOption.Entity LineOf(
        EfficacyStatusType type, int value, EfficacyValueType kind, int timesGrown = 0) => new()
    {
        statusType = UIConstantConverter.ConvertToStatusType(type),
        efficacyValue = EquipmentUtils.CreateEfficacyValueString(value, kind),
        refineCounter = timesGrown,
    };
}
