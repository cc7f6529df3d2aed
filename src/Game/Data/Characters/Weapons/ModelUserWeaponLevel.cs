namespace Tarnel.Models;

/// <summary>How skilled a player is with a type of weapon; it serves all characters who use that type.</summary>
public sealed class ModelUserWeaponLevel(Struct.WeaponLevel row, Masters masters, ModelUserWeaponLevel? before = null)
{
    public WeaponType WeaponType => (WeaponType)row.weaponType;
    public int CurrentExp => row.exp;
    public int CurrentLevel => row.level;
    [Spare] public int BeforeLevel { get; } = before?.CurrentLevel ?? 0;

    private IEnumerable<MasterUserWeaponLevel> Steps => masters.UserWeaponLevel.WeaponTypeIndexer[WeaponType];
    private LevelCurve Levels => new(Steps.Select(step => new LevelStep(step.Level, step.RequiredExp)));

    /// <summary>The damage that it adds: 0.05 is 5 %.</summary>
    public float DamageRate(AttackGroup group)
    {
        var step = Steps.FirstOrDefault(step => step.Level >= CurrentLevel);
        var rate = !step.IsValid ? 0 : group switch
        {
            AttackGroup.Normal => step.AddNormalDamageRate,
            AttackGroup.Skill => step.AddSkillDamageRate,
            AttackGroup.Special => step.AddSpecialAttackDamageRate,
            _ => 0,
        };
        return rate / (float)Ratios.Whole;
    }

    public int GetCurrentLevelExp() => CurrentExp - Levels[CurrentLevel].RequiredExp;
    public int GetRequiredExpForNext() => Levels.ExpToLeave(CurrentLevel, CurrentExp);

    /// <summary>The length of its gauge, which is full at the last level.</summary>
    public int GetMaxRequiredExpForNext() => GetCurrentLevelExp() + GetRequiredExpForNext();

    public override string ToString() => $"{WeaponType}, level {CurrentLevel}";
}
