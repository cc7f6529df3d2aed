/*
 * Builds efficacy groups, the effects that skills, special attacks and passive skills refer to by
 * id. GetEfficacyGroupData walks the slots of a group row, and its local Load picks the table for
 * a slot by its category: common, status or ailment. The getter for that table copies the row into
 * a new record, or logs a warning and gives null if there is none.
 */
namespace Tarnel.Battle;

public static partial class BattleMaster
{
    /// <summary>
    /// A missing group gives null, and a skill that refers to it is still built, with null for its
    /// EfficacyGroupData.
    /// </summary>
    public static EfficacyGroupData? GetEfficacyGroupData(this MasterManager tables, long id)
    {
        // The list has one entry for every slot, unused ones included, so an entry stands at its
        // slot's position and keeps its target even where there is no effect.
        return tables.MasterEfficacyGroupContainer.Find(id) is not { } row
            ? Warn<EfficacyGroupData>(nameof(GetEfficacyGroupData), nameof(MasterEfficacyGroup), id)
            : new() { Id = id, EfficacyList = [.. row.Slots().Select(slot => (slot.Target, Load(slot)))] };

        // The order of the arms counts: an id below 1 is caught before the category is looked at,
        // so an unused slot costs no lookup and no warning. A slot (Status, target, 0) gives null,
        // while (Status, target, 12) without a row 12 logs a warning and gives an entry built from
        // null. Readers have to expect both.
        EfficacyGroupCategoryData? Load((EfficacyCategory Category, EfficacyTarget, long Id) slot) => slot switch
        {
            { Id: < 1 } => null,
            { Category: EfficacyCategory.Common } => new(tables.GetCommonEfficacyData(slot.Id)),
            { Category: EfficacyCategory.Status } => new(tables.GetStatusEfficacyData(slot.Id)),
            { Category: EfficacyCategory.Ailment } => new(tables.GetAilmentEfficacyData(slot.Id)),
            _ => null,
        };
    }

    /// <summary>
    /// The numbered columns become lists that count from 0: IntValue1 is IntValues[0] and
    /// LongValue10 is LongValues[9]. Keep their order, since position is all that tells the values
    /// apart.
    /// </summary>
    public static CommonEfficacyData? GetCommonEfficacyData(this MasterManager tables, long id) =>
        tables.MasterEfficacyCommonContainer.Find(id) is not { } row
            ? Warn<CommonEfficacyData>(nameof(GetCommonEfficacyData), nameof(MasterEfficacyCommon), id)
            : new()
            {
                Id = id, Type = row.EfficacyCommonType, Duration = row.Duration,
                IntValues =
                [
                    row.IntValue1, row.IntValue2, row.IntValue3, row.IntValue4, row.IntValue5,
                    row.IntValue6, row.IntValue7, row.IntValue8, row.IntValue9, row.IntValue10,
                ],
                FloatValues =
                [
                    row.FloatValue1, row.FloatValue2, row.FloatValue3, row.FloatValue4, row.FloatValue5,
                    row.FloatValue6, row.FloatValue7, row.FloatValue8, row.FloatValue9, row.FloatValue10,
                ],
                LongValues =
                [
                    row.LongValue1, row.LongValue2, row.LongValue3, row.LongValue4, row.LongValue5,
                    row.LongValue6, row.LongValue7, row.LongValue8, row.LongValue9, row.LongValue10,
                ],
            };

    /// <summary>
    /// Carries a single Value, to be read together with its ValueType, where the other two kinds
    /// have numbered lists.
    /// </summary>
    public static StatusEfficacyData? GetStatusEfficacyData(this MasterManager tables, long id) =>
        tables.MasterEfficacyStatusContainer.Find(id) is not { } row
            ? Warn<StatusEfficacyData>(nameof(GetStatusEfficacyData), nameof(MasterEfficacyStatus), id)
            : new()
            {
                Id = id, Type = row.EfficacyStatusType, ValueType = row.EfficacyValueType,
                GroupId = row.Group, SlotId = row.Slot, Value = row.Value, Duration = row.Duration,
            };

    /// <summary>
    /// The lists are laid out as in the common efficacy, IntValue1 at index 0, but there are no
    /// long values.
    /// </summary>
    public static AilmentEfficacyData? GetAilmentEfficacyData(this MasterManager tables, long id) =>
        tables.MasterEfficacyAilmentContainer.Find(id) is not { } row
            ? Warn<AilmentEfficacyData>(nameof(GetAilmentEfficacyData), nameof(MasterEfficacyAilment), id)
            : new()
            {
                Id = id, Type = row.EfficacyAilmentType, Duration = row.Duration,
                Rate = row.Rate, DurabilityDamage = row.DurabilityDamage,
                IntValues =
                [
                    row.IntValue1, row.IntValue2, row.IntValue3, row.IntValue4, row.IntValue5,
                    row.IntValue6, row.IntValue7, row.IntValue8, row.IntValue9, row.IntValue10,
                ],
                FloatValues =
                [
                    row.FloatValue1, row.FloatValue2, row.FloatValue3, row.FloatValue4, row.FloatValue5,
                    row.FloatValue6, row.FloatValue7, row.FloatValue8, row.FloatValue9, row.FloatValue10,
                ],
            };
}
