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
            exp = new EquipmentGrowth((int)row.Rarity, master).Levels[row.Level].RequiredExp,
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

    /// <summary>Opens an option that the piece lacks or, once it has all that it can hold, lets one grow.</summary>
    /// <returns>The option as it is after this step; null where there is none.</returns>
    public EquipmentSubOption? Grow(Equipment piece)
    {
        var held = piece.subOptions ?? [];
        var lacking = master.EquipmentSubOption.RarityIndexer[(Rarity)piece.rarity]
            .Where(row => held.All(option => option.masterEquipmentSubOptionId != row.MasterEquipmentSubOptionId))
            .ToList();
        if (held.Length < master.Define("EQUIPMENT_MAX_SUBOPTION_COUNT") && lacking.Count > 0)
        {
            piece.subOptions = [.. held, Draw(random.One(lacking), false)];
            return piece.subOptions[^1] with { };
        }
        if (held is []) return null;

        var grown = random.One(held);
        var kind = RowOf(grown);
        // A ratio counts from the whole.
        grown.value += Draw(kind, false).value - (kind.EfficacyValueType == EfficacyValueType.Ratio ? Ratios.Whole : 0);
        grown.valueUpCount++;
        return grown with { };
    }

    /// <summary>Back to the first level and the options that it came with, whose values are drawn anew.</summary>
    public void Reset(Equipment piece)
    {
        (piece.level, piece.exp) = (1, 0);
        piece.subOptions = [.. (piece.subOptions ?? []).Where(it => it.isDefault).Select(it => Draw(RowOf(it), true))];
    }

    /// <summary>Whether drawing and growing can lead to these options.</summary>
    /// <param name="made">The table that the piece came from, if any.</param>
    public bool CouldMake(EquipmentSubOption[] options, int rarity, int level, MasterFixedEquipment? made)
    {
        var given = made is null ? [] : master.FixedEquipmentSubOption.MasterFixedEquipmentIdIndexer[made.MasterFixedEquipmentId]
            .ToDictionary(option => option.MasterEquipmentSubOptionId);
        var drawn = master.EquipmentSubOptionRate.RarityIndexer[(Rarity)rarity]
            .Select(row => row.OpenCount).Append(given.Count).Max();
        // Each step of growth opens an option or lets one grow.
        var steps = new EquipmentGrowth(rarity, master).OptionSteps(1, level);
        var grown = options.Sum(option => (long)option.valueUpCount + (option.isDefault ? 0 : 1));
        return options.Length <= master.Define("EQUIPMENT_MAX_SUBOPTION_COUNT")
            && options.DistinctBy(option => option.masterEquipmentSubOptionId).Count() == options.Length
            && options.Count(option => option.isDefault) <= drawn
            && grown <= steps + given.Values.Sum(option => option.ValueUpCount) && options.All(IsInRange);

        bool IsInRange(EquipmentSubOption option)
        {
            if (master.EquipmentSubOption.Find(option.masterEquipmentSubOptionId) is not { } row || option.valueUpCount < 0)
                return false;
            var (least, most) = (row.MinValue, row.MaxValue);
            if (given.GetValueOrDefault(option.masterEquipmentSubOptionId) is { } first)
                (least, most) = (Math.Min(least, first.Value), Math.Max(most, first.Value));
            else if ((int)row.Rarity != rarity) return false;
            var whole = row.EfficacyValueType == EfficacyValueType.Ratio ? Ratios.Whole : 0;
            return option.value >= least + ((long)option.valueUpCount * (row.MinValue - whole))
                && option.value <= most + ((long)option.valueUpCount * (row.MaxValue - whole));
        }
    }

    private MasterEquipmentSubOption RowOf(EquipmentSubOption option) =>
        master.EquipmentSubOption.Require(option.masterEquipmentSubOptionId);

    private EquipmentSubOption[] DrawSubOptions(Rarity rarity)
    {
        var counts = master.EquipmentSubOptionRate.RarityIndexer[rarity].ToList();
        if (counts.Count == 0) return [];
        var options = master.EquipmentSubOption.RarityIndexer[rarity].ToArray();
        random.Shuffle(options);
        return [.. options.Take(random.One(counts, row => row.Rate).OpenCount).Select(row => Draw(row, true))];
    }

    private EquipmentSubOption Draw(MasterEquipmentSubOption row, bool isDefault)
    {
        var value = random.Next(row.MinValue, row.MaxValue + 1);
        return new()
        {
            masterEquipmentSubOptionId = row.MasterEquipmentSubOptionId, value = value, isDefault = isDefault,
            isHighStatus = value == row.MaxValue,
        };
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
