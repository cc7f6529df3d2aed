namespace Tarnel.Battle;

public static partial class BattleMaster
{
    public static EfficacyGroupData? GetEfficacyGroupData(this MasterManager tables, long id)
    {
        return tables.MasterEfficacyGroupContainer.Find(id) is not { } row
            ? Warn<EfficacyGroupData>(nameof(GetEfficacyGroupData), nameof(MasterEfficacyGroup), id)
            : new()
            {
                Id = id,
                EfficacyList =
                [
                    Slot(row.EfficacyTarget1, row.EfficacyCategory1, row.MasterEfficacyId1),
                    Slot(row.EfficacyTarget2, row.EfficacyCategory2, row.MasterEfficacyId2),
                    Slot(row.EfficacyTarget3, row.EfficacyCategory3, row.MasterEfficacyId3),
                    Slot(row.EfficacyTarget4, row.EfficacyCategory4, row.MasterEfficacyId4),
                    Slot(row.EfficacyTarget5, row.EfficacyCategory5, row.MasterEfficacyId5),
                    Slot(row.EfficacyTarget6, row.EfficacyCategory6, row.MasterEfficacyId6),
                    Slot(row.EfficacyTarget7, row.EfficacyCategory7, row.MasterEfficacyId7),
                    Slot(row.EfficacyTarget8, row.EfficacyCategory8, row.MasterEfficacyId8),
                    Slot(row.EfficacyTarget9, row.EfficacyCategory9, row.MasterEfficacyId9),
                    Slot(row.EfficacyTarget10, row.EfficacyCategory10, row.MasterEfficacyId10),
                ],
            };

        (EfficacyTarget, EfficacyGroupCategoryData?) Slot(EfficacyTarget target, EfficacyCategory category, long of) =>
            (target, of < 1 ? null : category switch
            {
                EfficacyCategory.Common => new(tables.GetCommonEfficacyData(of)),
                EfficacyCategory.Status => new(tables.GetStatusEfficacyData(of)),
                EfficacyCategory.Ailment => new(tables.GetAilmentEfficacyData(of)),
                _ => null,
            });
    }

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

    public static StatusEfficacyData? GetStatusEfficacyData(this MasterManager tables, long id) =>
        tables.MasterEfficacyStatusContainer.Find(id) is not { } row
            ? Warn<StatusEfficacyData>(nameof(GetStatusEfficacyData), nameof(MasterEfficacyStatus), id)
            : new()
            {
                Id = id, Type = row.EfficacyStatusType, ValueType = row.EfficacyValueType,
                GroupId = row.Group, SlotId = row.Slot, Value = row.Value, Duration = row.Duration,
            };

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
