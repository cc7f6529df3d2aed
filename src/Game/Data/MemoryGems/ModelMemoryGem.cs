/*
 * Joins the player's row of one gem with its master data and answers for its level, experience,
 * limit breaks and price. The row gives the current values; the limit break count picks the master
 * row that sets the level cap, and Growth supplies the level curve. When a newer row arrives, a
 * new model is built from it and the old model, and the old current values become the Before
 * values. Those are set in the constructor and stay fixed.
 */
namespace Tarnel.Models;

/// <summary>One memory gem. A newer row makes a new model, which remembers this one's values.</summary>
public sealed partial class ModelMemoryGem
{
    private readonly Masters _masters;
    private readonly MasterMemoryGem _master;

    /// <summary>
    /// Without an earlier model the Before values all stay 0; they don't start equal to the current
    /// ones.
    /// </summary>
    public ModelMemoryGem(Struct.MemoryGem memoryGem, Masters masters)
        : this(memoryGem, masters, memoryGem.masterMemoryGemId) { }

    /// <summary>
    /// The master id comes from the earlier model, not from the new row. Only one step is
    /// remembered: the earlier model's own Before values are not carried over.
    /// </summary>
    public ModelMemoryGem(Struct.MemoryGem memoryGem, ModelMemoryGem before)
        : this(memoryGem, before._masters, before.MasterMemoryGemId)
    {
        (BeforeExp, BeforeLevel, BeforeMaxLevel) = (before.CurrentExp, before.CurrentLevel, before.CurrentMaxLevel);
        BeforeLimitBreakCount = before.CurrentLimitBreakCount;
        BeforeSpiritMagicLevel = before.CurrentSpiritMagicLevel;
    }

    private ModelMemoryGem(Struct.MemoryGem memoryGem, Masters masters, long id)
    {
        (UserData, _masters) = (memoryGem, masters);
        // Must come before Growth, which is built from this row.
        _master = masters.MemoryGem.Require(id);
        Growth = new(_master, masters);
    }

    public MemoryGemGrowth Growth { get; }
    public MasterMemoryGem Master => _master;
    public Struct.MemoryGem UserData { get; }
    public string MemoryGemId => UserData.memoryGemId ?? "";
    /// <summary>
    /// Empty when the row names no character.
    /// </summary>
    public string EquippingCharacterId => UserData.characterId ?? "";
    public bool IsLocked => UserData.isLocked;
    public int CurrentExp => UserData.exp;
    public int CurrentLevel => UserData.level;
    public int CurrentLimitBreakCount => UserData.limitBreakCount;
    public bool HasGrown => CurrentExp > 0 || CurrentLimitBreakCount > 0;
    /// <summary>
    /// Takes the value as an unsigned 32-bit number, so a negative one comes out positive: -1 gives
    /// 4294967295.
    /// </summary>
    public long RegisteredAt => (uint)UserData.registeredAt;

    public int BeforeExp { get; }
    public int BeforeLevel { get; }
    public int BeforeMaxLevel { get; }
    public int BeforeLimitBreakCount { get; }
    public int BeforeSpiritMagicLevel { get; }

    public long MasterMemoryGemId => _master.MasterMemoryGemId;
    public string Name => _master.Name;
    public string Description => _master.Description;
    public Rarity Rarity => _master.Rarity;
    public string ImagePath => _master.ImagePath ?? "";
    public string IconPath => _master.IconPath ?? "";
    public TarnelSeries Series => _master.Series;
    public MemoryGemType MemoryGemType => _master.MemoryGemType;
    public bool IsMaterialMemoryGem => MemoryGemType == MemoryGemType.Material;
    [Spare] public long LimitBreakMaterialMemoryGem => _master.LimitbreakMaterialMemoryGemId;
    [Spare] public long LimitBreakTargetMemoryGem => _master.LimitbreakTargetMemoryGemId;
    public int MasterMemoryGemLevelGroupId => _master.MasterMemoryGemLevelGroupId;

    public int CurrentMaxLevel => GetMaxLevel(CurrentLimitBreakCount);
    public int CurrentSpiritMagicLevel => GetSpiritMagicLevel(CurrentLimitBreakCount);
    /// <summary>
    /// The total at which the capped level is reached, so it rises with each limit break that
    /// raises the cap.
    /// </summary>
    public int CurrentMaxExp => GetRequiredExp(CurrentMaxLevel);
    /// <summary>
    /// A level above the cap counts as the maximum too.
    /// </summary>
    public bool IsLevelMax => CurrentLevel >= CurrentMaxLevel;

    /// <summary>The cap after the last limit break.</summary>
    public int MaxLevel => Growth.MaxLevel;

    public int MaxLimitBreakCount => Growth.MaxLimitBreakCount;
    public int MaxSpiritMagicLevel => Growth.MaxSpiritMagicLevel;
    public bool IsLimitBreakCountMax => CurrentLimitBreakCount >= MaxLimitBreakCount;
    public int LimitBreakCountRest => MaxLimitBreakCount - CurrentLimitBreakCount;
    public int Price => Growth.Price(CurrentLevel);

    private LevelCurve Levels => Growth.Levels;

    [Spare] public MasterMemoryGemLevel? GetMasterLevel(int level) => Growth.Level(level);
    public MasterMemoryGemLimitBreak GetMasterLimitBreak(int limitBreakCount) => Growth.LimitBreak(limitBreakCount);
    /// <summary>
    /// The cap depends on the limit break count alone, not on the level.
    /// </summary>
    public int GetMaxLevel(int limitBreakCount) => GetMasterLimitBreak(limitBreakCount).MaxLevel;
    public int GetSpiritMagicLevel(int limitBreakCount) => GetMasterLimitBreak(limitBreakCount).SpiritMagicLevel;

    public int GetLevelByExp(int exp) => Levels.LevelAt(exp);
    public int GetRequiredExp(int level) => Levels[level].RequiredExp;
    /// <summary>
    /// Exp is a running total over all levels: with 130 in all and a level that is reached at 100,
    /// this gives 30.
    /// </summary>
    public int GetCurrentExpInLevel() => CurrentExp - GetRequiredExp(CurrentLevel);
    /// <summary>
    /// The test looks at the gem's own level, so a gem at its cap gives 0 whatever level and exp
    /// are passed in.
    /// </summary>
    public int GetRequiredExpToNextLevel(int level, int exp) => IsLevelMax ? 0 : Levels.ExpToLeave(level, exp);
    /// <summary>
    /// Gives the width of the level even at the cap; NextLevelExpMax is the one that gives 0 there.
    /// </summary>
    public int GetRequiredExpWithinNextLevel() => Levels.Span(CurrentLevel);
    public int NextLevelExp() => GetRequiredExpToNextLevel(CurrentLevel, CurrentExp);
    /// <summary>
    /// Works from a total alone and leaves the cap to the curve; the gem's stored level plays no
    /// part beyond that.
    /// </summary>
    public int NextLevelExp(int exp) => Levels.ExpToNext(exp, CurrentMaxLevel);
    public int NextLevelExpMax() => IsLevelMax ? 0 : GetRequiredExpWithinNextLevel();
    /// <summary>
    /// The target is a total, like CurrentExp, not an amount to add.
    /// </summary>
    public int GetRefineCost(int targetExp) => Levels.RefineCost(CurrentExp, targetExp, CurrentMaxLevel);

    /// <summary>What a total lacks for the cap; 0 stands for the gem's own.</summary>
    [Spare]
    public int GetExpFromMaxLevel(int exp = 0) => IsLevelMax ? 0 : CurrentMaxExp - (exp == 0 ? CurrentExp : exp);

    /// <summary>What a request says of the gem.</summary>
    public Struct.MemoryGem CreateUserData() =>
        new() { memoryGemId = UserData.memoryGemId, characterId = UserData.characterId, isLocked = IsLocked };

    public override string ToString() => $"{Name}, level {CurrentLevel}";
}
