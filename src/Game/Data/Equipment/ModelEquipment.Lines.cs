/*
 * Turns the series bonus, the main option and the sub options into lines for display. Main and sub
 * options go through LineOf, which converts the type and writes the value as text; the series
 * brings its finished description instead.
 */
using Line = VkoUI.XIUIQuestResultEquipmentSkillOption.Entity;

namespace Tarnel.Models;

// Its options as the lines of result screens.
public sealed partial class ModelEquipment
{
    /// <summary>
    /// No status type is set here, unlike in LineOf.
    /// </summary>
    public Line CreateSetOptionEntity() => new()
    {
        seriesName = SeriesName, efficacyValue = GetSeriesDescription(),
    };

    public Line CreateMainOptionEntity() =>
        LineOf(EquipmentMainOptionEfficacyType, GetMainOptionValue(), EquipmentMainOptionEfficacyValueType);

    /// <summary>An empty line where it has no such option.</summary>
    public Line CreateSubOptionEntity(int index) => ModelEquipmentSubOptions.ElementAtOrDefault(index) is { } option
        ? LineOf(option.EquipmentEfficacyType, option.Value, option.EfficacyValueType, option.IsHighStatus)
        : new();

    /// <summary>
    /// Only sub options pass isHigh; a main option is never marked.
    /// </summary>
    private static Line LineOf(EfficacyStatusType type, int value, EfficacyValueType kind, bool isHigh = false) => new()
    {
        statusType = UIConstantConverter.ConvertToStatusType(type),
        efficacyValue = EquipmentUtils.CreateEfficacyValueString(value, kind),
        isHighEfficacyValue = isHigh,
    };
}
