namespace Tarnel.Models;

// A status rises evenly up to the last cap, and at certain levels by a step that comes with the rarity.
public sealed partial class ModelMemoryGem
{
    public Statuses Min { get; }
    public Statuses Max { get; }

    public int CurrentHp => GetCurrentStatusParamValue(StatusType.Hp);
    public int CurrentMp => GetCurrentStatusParamValue(StatusType.Mp);
    public int CurrentPhyAtk => GetCurrentStatusParamValue(StatusType.PhysicalAttack);
    public int CurrentPhyDef => GetCurrentStatusParamValue(StatusType.PhysicalDefence);
    public int CurrentMagAtk => GetCurrentStatusParamValue(StatusType.MagicalAttack);
    public int CurrentMagDef => GetCurrentStatusParamValue(StatusType.MagicalDefence);
    public int CurrentLuck => GetCurrentStatusParamValue(StatusType.Luck);

    private IEnumerable<MasterMemoryGemRarityStatus> RaritySteps =>
        _masters.MemoryGemRarityStatus.RarityIndexer[Rarity].OrderBy(row => row.Level);

    public int GetCurrentStatusParamValue(StatusType type) => GetStatusParamValue(CurrentLevel, type);
    public int GetBeforeStatusParamValue(StatusType type) => GetStatusParamValue(BeforeLevel, type);

    /// <summary>What a list in that order shows: the status, or else the level.</summary>
    public int GetCurrentStatusParamValue(UIConstant.SortKey sortKey) =>
        Statuses.SortedBy(sortKey) is { } type ? GetCurrentStatusParamValue(type) : CurrentLevel;

    public int GetStatusParamValue(int level, StatusType type)
    {
        var bonus = GetMasterRarityStatus(level) is { } row
            ? new Statuses(row.Hp, row.Mp, row.PhyAtk, row.PhyDef, row.MagAtk, row.MagDef, row.Luck)[type]
            : 0;
        return Statuses.Between(Min[type] + bonus, Max[type] + bonus, level - 1, MaxLevel - 1);
    }

    public MasterMemoryGemRarityStatus? GetMasterRarityStatus(int level) =>
        RaritySteps.LastOrDefault(row => row.Level <= level);

    /// <summary>The level of the next step from the given one on; the gem's own level doesn't count.</summary>
    public int GetNextRarityStatusLevel(int level)
    {
        var from = level == CurrentLevel ? level + 1 : level;
        return IsLevelMax ? 0 : RaritySteps.FirstOrDefault(row => row.Level >= from)?.Level ?? 0;
    }
}
