namespace Tarnel.Models;

/// <summary>One memory gem. A newer row makes a new model, which remembers this one's values.</summary>
public sealed partial class ModelMemoryGem
{
    private readonly Masters _masters;
    private readonly MasterMemoryGem _master;
    private readonly IEnumerable<MasterMemoryGemLimitBreak> _limitBreaks;
    private readonly IEnumerable<MasterMemoryGemLevel> _levels;
    private readonly MasterMemoryGemSellPrice _sellPrice;

    public ModelMemoryGem(Struct.MemoryGem memoryGem, Masters masters)
        : this(memoryGem, masters, memoryGem.masterMemoryGemId) { }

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
        _master = masters.MemoryGem.Require(id);
        _limitBreaks = masters.MemoryGemLimitBreak.RarityIndexer.Require(Rarity, "MasterMemoryGemLimitBreaks", id);
        _levels = masters.MemoryGemLevel.MasterMemoryGemLevelGroupIdIndexer
            .Require(MasterMemoryGemLevelGroupId, "MasterMemoryGemLevels", id);
        _sellPrice = masters.MemoryGemSellPrice.RarityIndexer.Require(Rarity, "MasterMemoryGemSellPrice", id).First();

        var row = masters.MemoryGemStatus.Require(_master.MasterMemoryGemStatusId);
        Min = new(row.MinHp, row.MinMp, row.MinPhyAtk, row.MinPhyDef, row.MinMagAtk, row.MinMagDef, row.MinLuck);
        Max = new(row.MaxHp, row.MaxMp, row.MaxPhyAtk, row.MaxPhyDef, row.MaxMagAtk, row.MaxMagDef, row.MaxLuck);
    }

    public Struct.MemoryGem UserData { get; }
    public string MemoryGemId => UserData.memoryGemId ?? "";
    public string EquippingCharacterId => UserData.characterId ?? "";
    public bool IsLocked => UserData.isLocked;
    public int CurrentExp => UserData.exp;
    public int CurrentLevel => UserData.level;
    public int CurrentLimitBreakCount => UserData.limitBreakCount;
    public long RegisteredAt => UserData.registeredAt;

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
    public long LimitBreakMaterialMemoryGem => _master.LimitbreakMaterialMemoryGemId;
    public long LimitBreakTargetMemoryGem => _master.LimitbreakTargetMemoryGemId;
    public int MasterMemoryGemLevelGroupId => _master.MasterMemoryGemLevelGroupId;

    public int CurrentMaxLevel => GetMaxLevel(CurrentLimitBreakCount);
    public int CurrentSpiritMagicLevel => GetSpiritMagicLevel(CurrentLimitBreakCount);
    public int CurrentMaxExp => GetRequiredExp(CurrentMaxLevel);
    public bool IsLevelMax => CurrentLevel >= CurrentMaxLevel;

    /// <summary>The cap after the last limit break.</summary>
    public int MaxLevel => _limitBreaks.Max(row => row.MaxLevel);

    public int MaxLimitBreakCount => _limitBreaks.Max(row => row.LimitBreakCount);
    public int MaxSpiritMagicLevel => _limitBreaks.Max(row => row.SpiritMagicLevel);
    public bool IsLimitBreakCountMax => CurrentLimitBreakCount >= MaxLimitBreakCount;
    public int LimitBreakCountRest => MaxLimitBreakCount - CurrentLimitBreakCount;
    public int Price => GetMasterLevel(CurrentLevel) is { } level ? _sellPrice.Price + level.Price : 0;

    private LevelCurve Levels =>
        new(_levels.Select(row => new LevelStep(row.Level, row.RequiredExp, RefineCost: row.RefineCost)));

    public MasterMemoryGemLevel? GetMasterLevel(int level) => _levels.FirstOrDefault(row => row.Level == level);

    public MasterMemoryGemLimitBreak GetMasterLimitBreak(int limitBreakCount) =>
        _limitBreaks.FirstOrDefault(row => row.LimitBreakCount == limitBreakCount)
        ?? throw new MissingRowException(nameof(MasterMemoryGemLimitBreak), $"{Rarity} {limitBreakCount}");

    public int GetMaxLevel(int limitBreakCount) => GetMasterLimitBreak(limitBreakCount).MaxLevel;
    public int GetSpiritMagicLevel(int limitBreakCount) => GetMasterLimitBreak(limitBreakCount).SpiritMagicLevel;

    public int GetLevelByExp(int exp) => Levels.LevelAt(exp);
    public int GetRequiredExp(int level) => Levels[level].RequiredExp;
    public int GetCurrentExpInLevel() => CurrentExp - GetRequiredExp(CurrentLevel);
    public int GetRequiredExpToNextLevel(int level, int exp) => IsLevelMax ? 0 : Levels.ExpToLeave(level, exp);
    public int GetRequiredExpWithinNextLevel() => Levels.Span(CurrentLevel);
    public int NextLevelExp() => GetRequiredExpToNextLevel(CurrentLevel, CurrentExp);
    public int NextLevelExp(int exp) => Levels.ExpToNext(exp, CurrentMaxLevel);
    public int NextLevelExpMax() => IsLevelMax ? 0 : GetRequiredExpWithinNextLevel();
    public int GetRefineCost(int targetExp) => Levels.RefineCost(CurrentExp, targetExp, CurrentMaxLevel);

    /// <summary>What a total lacks for the cap; 0 stands for the gem's own.</summary>
    public int GetExpFromMaxLevel(int exp = 0) => IsLevelMax ? 0 : CurrentMaxExp - (exp == 0 ? CurrentExp : exp);

    /// <summary>What a request says of the gem.</summary>
    public Struct.MemoryGem CreateUserData() =>
        new() { memoryGemId = UserData.memoryGemId, characterId = UserData.characterId, isLocked = IsLocked };

    public override string ToString() => $"{Name}, level {CurrentLevel}";
}
