namespace Tarnel.Models;

// A status rises evenly up to the last cap, and at certain levels by a step that comes with the rarity.
public sealed partial class ModelMemoryGem
{
    [Spare] public Statuses Min => Growth.Min;
    public Statuses Max => Growth.Max;

    public int CurrentHp => GetCurrentStatusParamValue(StatusType.Hp);
    public int CurrentMp => GetCurrentStatusParamValue(StatusType.Mp);
    public int CurrentPhyAtk => GetCurrentStatusParamValue(StatusType.PhysicalAttack);
    public int CurrentPhyDef => GetCurrentStatusParamValue(StatusType.PhysicalDefence);
    public int CurrentMagAtk => GetCurrentStatusParamValue(StatusType.MagicalAttack);
    public int CurrentMagDef => GetCurrentStatusParamValue(StatusType.MagicalDefence);
    public int CurrentLuck => GetCurrentStatusParamValue(StatusType.Luck);

    public int GetCurrentStatusParamValue(StatusType type) => GetStatusParamValue(CurrentLevel, type);
    [Spare] public int GetBeforeStatusParamValue(StatusType type) => GetStatusParamValue(BeforeLevel, type);

    /// <summary>What a list in that order shows: the status, or else the level.</summary>
    public int GetCurrentStatusParamValue(UIConstant.SortKey sortKey) =>
        sortKey.SortedStatus() is { } type ? GetCurrentStatusParamValue(type) : CurrentLevel;

    public int GetStatusParamValue(int level, StatusType type) => Growth.StatusAt(level, type);
    [Spare] public MasterMemoryGemRarityStatus? GetMasterRarityStatus(int level) => Growth.RarityStep(level);

    /// <summary>The level of the next step from the given one on; the gem's own level doesn't count.</summary>
    public int GetNextRarityStatusLevel(int level)
    {
        var from = level == CurrentLevel ? level + 1 : level;
        return IsLevelMax ? 0 : Growth.RaritySteps.FirstOrDefault(row => row.Level >= from)?.Level ?? 0;
    }
}
