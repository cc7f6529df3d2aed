namespace Tarnel.Server.Rules;

/// <summary>Makes pieces of equipment, their options drawn or fixed by a table.</summary>
sealed class EquipmentMaker(Masters master, Random random)
{
    public Equipment Draw(long masterEquipmentId, Rarity rarity)
    {
        var type = master.Equipment.MasterEquipmentIdIndexer[masterEquipmentId].EquipmentType;
        var mainOptions = master.EquipmentMainOption.EquipmentTypeIndexer[type].ToList();
        return new()
        {
            masterEquipmentId = masterEquipmentId,
            rarity = (int)rarity,
            level = 1,
            masterEquipmentMainOptionId = mainOptions.Count > 0
                ? random.One(mainOptions).MasterEquipmentMainOptionId
                : 0,
            subOptions = DrawSubOptions(rarity),
        };
    }

    public Equipment Fixed(long masterFixedEquipmentId)
    {
        var row = master.FixedEquipment.MasterFixedEquipmentIdIndexer[masterFixedEquipmentId];
        var options = master.FixedEquipmentSubOption
            .MasterFixedEquipmentIdIndexer[masterFixedEquipmentId];
        return new()
        {
            masterEquipmentId = row.MasterEquipmentId,
            masterFixedEquipmentId = masterFixedEquipmentId,
            rarity = (int)row.Rarity,
            level = row.Level,
            masterEquipmentMainOptionId = row.MasterEquipmentMainOptionId,
            subOptions = [.. options.Select(option => new EquipmentSubOption
            {
                masterEquipmentSubOptionId = option.MasterEquipmentSubOptionId,
                value = option.Value,
                valueUpCount = option.ValueUpCount,
                isDefault = true,
            })],
        };
    }

    /// <summary>
    /// What an entry of a lottery-equipment group stands for: a piece of its series, of a slot that it allows.
    /// </summary>
    public Equipment Draw(MasterLotteryEquipment entry)
    {
        var series = master.LotteryEquipmentSeries
            .MasterLotteryEquipmentSeriesGroupIdIndexer[entry.MasterLotteryEquipmentSeriesGroupId]
            .Select(member => member.MasterEquipmentSeriesId).ToHashSet();
        var pieces = master.Equipment.DataList
            .Where(piece => series.Contains(piece.MasterEquipmentSeriesId) && Allows(entry, piece.EquipmentType))
            .ToList();
        return Draw(random.One(pieces).MasterEquipmentId, entry.Rarity);
    }

    private EquipmentSubOption[] DrawSubOptions(Rarity rarity)
    {
        var counts = master.EquipmentSubOptionRate.RarityIndexer[rarity].ToList();
        if (counts.Count == 0) return [];
        var options = master.EquipmentSubOption.RarityIndexer[rarity].ToArray();
        random.Shuffle(options);
        return [.. options.Take(random.One(counts, row => row.Rate).OpenCount).Select(option =>
        {
            var value = random.Next(option.MinValue, option.MaxValue + 1);
            return new EquipmentSubOption
            {
                masterEquipmentSubOptionId = option.MasterEquipmentSubOptionId,
                value = value,
                isDefault = true,
                isHighStatus = value == option.MaxValue,
            };
        })];
    }

    private static bool Allows(MasterLotteryEquipment entry, EquipmentType type) => entry.IsAll || type switch
    {
        EquipmentType.Head => entry.IsHead,
        EquipmentType.Body => entry.IsBody,
        EquipmentType.Arm => entry.IsArm,
        EquipmentType.Necklace => entry.IsNecklace,
        EquipmentType.Ring => entry.IsRing,
        EquipmentType.Special => entry.IsSpecial,
        _ => false,
    };
}
