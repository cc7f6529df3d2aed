namespace Tarnel.Master;

/// <summary>The levels, cap and worth of equipment of one rarity.</summary>
public readonly struct EquipmentGrowth(int rarity, Masters masters)
{
    /// <summary>All equipment shares one curve, whatever level group its row names.</summary>
    public LevelCurve Levels => new(masters.EquipmentLevel.DataList
        .DistinctBy(row => row.Level)
        .Select(row => new LevelStep(row.Level, row.RequiredExp, row.Price, row.RefineCost)));

    public int MaxLevel => (int)masters.Define($"equipment.max_level_rarity_{rarity}");

    /// <summary>The experience that a piece gives as material.</summary>
    public int BaseExp => SellPrice?.BaseExp ?? 0;

    private MasterEquipmentSellPrice? SellPrice =>
        masters.EquipmentSellPrice.RarityIndexer[(Rarity)rarity].FirstOrDefault();

    public int Price(int level) => (SellPrice?.Price ?? 0) + Levels[level].Price;

    /// <summary>How often an option opens or grows on the way from one level to another.</summary>
    public int OptionSteps(int from, int to) => masters.EquipmentLevel.DataList
        .DistinctBy(row => row.Level)
        .Count(row => row.Level > from && row.Level <= to && row.IsGrowSuboption != 0);

    /// <summary>Pays experience out in items of these values, the first first. Less than the last is lost.</summary>
    public static IEnumerable<int> InItems(int exp, IEnumerable<int> values)
    {
        foreach (var value in values)
        {
            yield return exp / value;
            exp %= value;
        }
    }
}
