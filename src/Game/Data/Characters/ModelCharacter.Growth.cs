namespace Tarnel.Models;

// Evolving raises the rarity and with it the level cap, each limit break the cap; awakening is the rarity beyond.
public sealed partial class ModelCharacter
{
    /// <summary>Whether the player has put anything into it.</summary>
    public bool HasGrown => CurrentExp > 0 || CurrentLimitBreakCount > 0 || AumraBoardPanelIds is not [];

    public bool IsAwakening => CurrentRarity > MaxRarity;
    public bool IsBeforeAwakening => BeforeRarity > MaxRarity;

    [Spare] public bool IsLvMax => CurrentLevel >= MaxLevel;
    [Spare] public bool IsLvMaxByRarity => CurrentLevel >= GetMaxLevelByRarity();
    public bool IsCurrentLvMaxByRarityAndLimitBreak => CurrentLevel >= CurrentCap;

    public int MaxLimitBreakCount => Growth.MaxLimitBreakCount;
    public bool IsMaxLimitBreakCount => CurrentLimitBreakCount >= MaxLimitBreakCount;
    public int RemainingLimitBreakCount => MaxLimitBreakCount - CurrentLimitBreakCount;

    public ModelAbyssCharacter? Abyss { private get; init; }
    public bool IsSortieAbyss => Abyss is { UseCount: > 0, IsActive: true };
    public int GetAbyssUseCount => Abyss?.UseCount ?? 0;
    public int GetAbyssDifferenceValue => Abyss?.DifferenceValue ?? 0;

    private int CurrentCap => CurrentMaxLevelByRarityAndLimitBreak();

    /// <summary>Without limit breaks; 0 stands for its current rarity.</summary>
    public int GetMaxLevelByRarity(int rarity = 0) => LevelCapOf(rarity == 0 ? CurrentRarity : rarity);

    /// <summary>With its limit breaks, which add nothing once it is awakened.</summary>
    public int CurrentMaxLevelByRarityAndLimitBreak(int rarity = 0) =>
        GetMaxLevelByRarity(rarity) + Growth.LevelsFromLimitBreaks(CurrentRarity, CurrentLimitBreakCount);

    /// <summary>The last cap before awakening.</summary>
    public int GetMaxLevelByRarityAndLimitBreak() => Growth.LastCap;

    [Spare] public int GetLimitBreakUpLevelValue() => Growth.LevelsPerLimitBreak;

    public int GetLevelFromExp(int exp) => Math.Min(Levels.LevelAt(exp), CurrentCap);
    public int NextLevelExpMax() => Levels.Span(CurrentLevel);

    /// <summary>What a total lacks for its next level; 0 stands for the character's own.</summary>
    public int NextLevelExp(int exp = 0)
    {
        if (exp != 0) return Levels.ExpToNext(exp, CurrentCap);
        return IsCurrentLvMaxByRarityAndLimitBreak ? 0 : Levels.ExpToLeave(CurrentLevel, CurrentExp);
    }

    /// <summary>What a total lacks for the cap, less than 0 beyond it; 0 stands for the character's own.</summary>
    [Spare] public int GetExpFromMaxLevel(int exp = 0) => IsCurrentLvMaxByRarityAndLimitBreak
        ? 0
        : Levels[Math.Min(CurrentCap, MaxLevel)].RequiredExp - (exp == 0 ? CurrentExp : exp);

    public bool IsCanLimitBreak(int limitBreakMaterialCount) => !IsMaxLimitBreakCount && limitBreakMaterialCount > 0;

    public bool CanUsedAsLimitBreakMaterial(ModelCharacter material) =>
        material.CharacterId != CharacterId && Growth.IsMaterialForLimitBreak(material.Master, material.CurrentRarity);

    public bool CanUsedAsEvolveMaterial(ModelCharacter material) => material.CharacterId != CharacterId
        && CharacterGrowth.IsMaterialForEvolution(CurrentRarity, material.Master, material.CurrentRarity);

    public bool CanEvolveCharacter() => Growth.IsEvolvable;

    public bool IsMaxRarityEvolveMaterialCharacter() =>
        IsEvolveMaterialCharacter() && CurrentRarity == MaxEvolveMaterialRarity;

    public bool CanUsedAsEvolveTarget() => CanEvolveCharacter() && CurrentRarity < MaxRarity;
    public bool CanEvolve(bool checkLevel = true) =>
        checkLevel ? Growth.CanEvolve(CurrentRarity, CurrentLevel) : CanUsedAsEvolveTarget();

    public int LevelToEvolve => Growth.CapOf(CurrentRarity);

    /// <summary>It takes as many materials as it has stars.</summary>
    public bool CanEvolve(int evolveMaterialCount, bool checkLevel = true) =>
        CanEvolve(checkLevel) && evolveMaterialCount >= CurrentRarity;

    public bool CanAwaken() =>
        Growth.CanAwaken(CurrentRarity, CurrentLimitBreakCount, CurrentLevel, this.IsAllAumraBoardPanelUnlocked());

    public bool IsCanAwakening(UserItem userItem, int requiredValue) =>
        CanAwaken() && userItem.Quantity >= requiredValue;

    public bool IsAbyssUseCountRemaining(int defaultUseCount) =>
        GetAbyssUseCount < defaultUseCount + GetAbyssDifferenceValue;
}
