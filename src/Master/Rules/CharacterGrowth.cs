namespace Tarnel.Master;

/// <summary>The levels, caps, statuses and price of one kind of character.</summary>
public sealed partial class CharacterGrowth
{
    private readonly MasterCharacter _row;
    private readonly Masters _masters;

    /// <exception cref="MissingRowException">Its levels or statuses are missing.</exception>
    public CharacterGrowth(MasterCharacter character, Masters masters)
    {
        (_row, _masters) = (character, masters);
        Levels = new(masters.CharacterLevel.MasterCharacterLevelGroupIdIndexer
            .Require(character.MasterCharacterLevelGroupId, nameof(MasterCharacterLevel))
            .Select(level => new LevelStep(level.Level, level.RequiredExp, level.Price)));

        var row = masters.CharacterStatus.Require(character.MasterCharacterStatusId);
        Min = new(row.MinHp, row.MinMp, row.MinPhyAtk, row.MinPhyDef, row.MinMagAtk, row.MinMagDef, row.MinLuck);
        Max = new(row.MaxHp, row.MaxMp, row.MaxPhyAtk, row.MaxPhyDef, row.MaxMagAtk, row.MaxMagDef, row.MaxLuck);
        LimitBreakMax = new(
            row.LimitbreakMaxHp, row.LimitbreakMaxMp, row.LimitbreakMaxPhyAtk, row.LimitbreakMaxPhyDef,
            row.LimitbreakMaxMagAtk, row.LimitbreakMaxMagDef, row.LimitbreakMaxLuck);
    }

    public LevelCurve Levels { get; }

    /// <summary>At level 1.</summary>
    public Statuses Min { get; }

    /// <summary>At the cap of the highest rarity short of awakening.</summary>
    public Statuses Max { get; }

    /// <summary>At that cap after every limit break.</summary>
    public Statuses LimitBreakMax { get; }

    /// <summary>In place of level, limit breaks and board, once it is awakened.</summary>
    public Statuses AwakingMax
    {
        get
        {
            var row = _masters.CharacterAwakingStatus.Require(_row.MasterCharacterAwakingStatusId);
            return new(row.MaxHp, row.MaxMp, row.MaxPhyAtk, row.MaxPhyDef, row.MaxMagAtk, row.MaxMagDef, row.MaxLuck);
        }
    }

    /// <summary>The most that status water adds; none for a character that takes no water.</summary>
    public Statuses? StatusWaterMax =>
        _masters.CharacterStatusWaterLimit.Find(_row.MasterCharacterStatusWaterLimitId) is { } cap
            ? new(cap.Hp, cap.Mp, cap.PhyAtk, cap.PhyDef, cap.MagAtk, cap.MagDef, cap.Luck)
            : null;

    public int MaxRarity => IsEvolveMaterial ? MaxEvolveMaterialRarity : Define("max_rarity");
    public int MaxAwakeRarity => IsEvolveMaterial ? MaxEvolveMaterialRarity : Define("awake_rarity");
    public int MaxEvolveMaterialRarity => Define("evolvematerial.max_rarity");
    public int MaxLimitBreakCount => Define("max_limit_break");
    public int LevelsPerLimitBreak => Define("max_limit_break_up_level");

    /// <summary>The last cap before awakening.</summary>
    public int LastCap => CapOf(MaxRarity) + MaxLimitBreakCount * LevelsPerLimitBreak;

    private bool IsEvolveMaterial => _row.CharacterType == CharacterType.EvolveMaterial;

    /// <summary>Without limit breaks.</summary>
    public int CapOf(int rarity) => Define($"max_level_rarity_{rarity}");

    public int CapOf(int rarity, int limitBreaks) => CapOf(rarity) + LevelsFromLimitBreaks(rarity, limitBreaks);

    /// <summary>They add nothing once it is awakened.</summary>
    public int LevelsFromLimitBreaks(int rarity, int limitBreaks) =>
        rarity == MaxAwakeRarity ? 0 : limitBreaks * LevelsPerLimitBreak;

    /// <summary>One line for all rarities: evolving only lets it go further along.</summary>
    public int BaseStatus(int level, StatusType type) =>
        Statuses.Between(Min[type], Max[type], level - 1, CapOf(MaxRarity) - 1);

    /// <summary>What the levels beyond the highest rarity's cap add.</summary>
    public int LimitBreakStatus(int level, StatusType type)
    {
        var cap = CapOf(MaxRarity);
        return level < cap ? 0 : Statuses.Between(0, LimitBreakMax[type] - Max[type], level - cap, LastCap - cap);
    }

    public int StatusAt(int level, StatusType type) => BaseStatus(level, type) + LimitBreakStatus(level, type);

    /// <summary>What so many of an item add to a status; nothing unless it is that status's water.</summary>
    public int WaterStatus(long masterItemId, int quantity, StatusType type) =>
        _masters.StatusWaterItem.Find(masterItemId) is { } water && water.StatusType == type
            ? quantity * water.Value
            : 0;

    public int Price(int rarity, int level) =>
        (_masters.CharacterSellPrice.RarityIndexer[(Rarity)rarity].FirstOrDefault()?.Price ?? 0) + Levels[level].Price;

    private int Define(string name) => (int)_masters.Define("character." + name);
}
