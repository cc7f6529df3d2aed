/*
 * Works out what a memory gem is worth at a level and what may break its limit. The constructor
 * fetches the rows for levels, limit breaks, price and statuses, so a missing one fails there and
 * not in a later call; the rarity steps are looked up on use. StatusAt joins Min, Max, MaxLevel
 * and the rarity step.
 */
namespace Tarnel.Master;

/// <summary>The levels, caps, statuses and price of one kind of memory gem.</summary>
public sealed class MemoryGemGrowth
{
    private readonly MasterMemoryGem _row;
    private readonly Rarity _rarity;
    private readonly Masters _masters;
    private readonly IEnumerable<MasterMemoryGemLimitBreak> _limitBreaks;
    private readonly IEnumerable<MasterMemoryGemLevel> _levels;
    private readonly MasterMemoryGemSellPrice _sellPrice;

    /// <exception cref="MissingRowException">A table lacks its rows.</exception>
    public MemoryGemGrowth(MasterMemoryGem gem, Masters masters)
    {
        (_row, _rarity, _masters, var id) = (gem, gem.Rarity, masters, gem.MasterMemoryGemId);
        _limitBreaks = masters.MemoryGemLimitBreak.RarityIndexer.Require(_rarity, "MasterMemoryGemLimitBreaks", id);
        _levels = masters.MemoryGemLevel.MasterMemoryGemLevelGroupIdIndexer
            .Require(gem.MasterMemoryGemLevelGroupId, "MasterMemoryGemLevels", id);
        _sellPrice = masters.MemoryGemSellPrice.RarityIndexer.Require(_rarity, "MasterMemoryGemSellPrice", id).First();
        // The price is passed as 0, so Levels holds none and Price reads the level's row instead.
        // LevelCurve searches from the end, so the rows must come in rising order.
        Levels = new(_levels.Select(level => new LevelStep(level.Level, level.RequiredExp, 0, level.RefineCost)));

        var row = masters.MemoryGemStatus.Require(gem.MasterMemoryGemStatusId);
        Min = new(row.MinHp, row.MinMp, row.MinPhyAtk, row.MinPhyDef, row.MinMagAtk, row.MinMagDef, row.MinLuck);
        Max = new(row.MaxHp, row.MaxMp, row.MaxPhyAtk, row.MaxPhyDef, row.MaxMagAtk, row.MaxMagDef, row.MaxLuck);
    }

    public LevelCurve Levels { get; }
    public Statuses Min { get; }
    public Statuses Max { get; }

    /// <summary>The cap after the last limit break.</summary>
    public int MaxLevel => _limitBreaks.Max(row => row.MaxLevel);

    public int MaxLimitBreakCount => _limitBreaks.Max(row => row.LimitBreakCount);
    public int MaxSpiritMagicLevel => _limitBreaks.Max(row => row.SpiritMagicLevel);

    /// <summary>The levels at which the statuses rise by a step that comes with the rarity.</summary>
    public IEnumerable<MasterMemoryGemRarityStatus> RaritySteps =>
        _masters.MemoryGemRarityStatus.RarityIndexer[_rarity].OrderBy(row => row.Level);

    public MasterMemoryGemLevel? Level(int level) => _levels.FirstOrDefault(row => row.Level == level);

    public MasterMemoryGemLimitBreak LimitBreak(int count) =>
        _limitBreaks.FirstOrDefault(row => row.LimitBreakCount == count)
        ?? throw new MissingRowException(nameof(MasterMemoryGemLimitBreak), $"{_rarity} {count}");

    /// <summary>
    /// Takes the highest step reached, or null below the first: with steps at 10 and 20, level 15
    /// gets the one at 10.
    /// </summary>
    public MasterMemoryGemRarityStatus? RarityStep(int level) => RaritySteps.LastOrDefault(row => row.Level <= level);

    public int StatusAt(int level, StatusType type)
    {
        // Only the one row counts; the bonuses of lower steps aren't added to it.
        var bonus = RarityStep(level) is { } row
            ? new Statuses(row.Hp, row.Mp, row.PhyAtk, row.PhyDef, row.MagAtk, row.MagDef, row.Luck)[type]
            : 0;
        // The bonus is added to both ends, so it lifts the whole line and leaves the growth per
        // level alone. Level 1 passes 0 as the distance covered, and MaxLevel passes all of it.
        return Statuses.Between(Min[type] + bonus, Max[type] + bonus, level - 1, MaxLevel - 1);
    }

    public int LimitBreakCost(int materials) =>
        materials * (int)_masters.Define("MEMORY_GEM_LIMIT_BREAK_REQUIRED_LUCRE_VALUE");

    /// <summary>Its personal material if it has one; else a copy, or a plain material of its rarity.</summary>
    public bool IsMaterialForLimitBreak(MasterMemoryGem material)
    {
        // A personal material rules out all others, even a copy of the gem.
        if (_row.LimitbreakMaterialMemoryGemId != 0)
            return material.MasterMemoryGemId == _row.LimitbreakMaterialMemoryGemId;
        // A gem of the Material type that names a target is refused here, even if the target is
        // this gem.
        return material.MemoryGemType == MemoryGemType.Material
            ? material.LimitbreakTargetMemoryGemId == 0 && material.Rarity == _rarity
            : material.MasterMemoryGemId == _row.MasterMemoryGemId;
    }

    /// <summary>
    /// A level without a row gives 0, not the rarity's base price.
    /// </summary>
    public int Price(int level) => Level(level) is { } row ? _sellPrice.Price + row.Price : 0;
}
