/*
 * Works out the value of one hit from the two units, the master data, the critical flag and the
 * combo count. DamageValue calls Calculate on each read until Fix stores the result. Calculate
 * takes the floored BaseDamage, raises it by the summed bonuses of DamageScalingA, and multiplies
 * by DamageScalingB and the random factor; attacks that go by HP bypass all this. Absorption,
 * immunity, the minimum of 1 and the limit for companions are applied last. The two label rates
 * are sums of their own, which the value doesn't use.
 */
namespace Tarnel.Battle;

// floor(random × B × base × (1 + A)), in single precision and in that order. A sums what is 0 when neutral, B
// multiplies what is 1.
public sealed partial class Damage
{
    /// <summary>
    /// Ratios in the master data are divided by this, so a stored ratio equal to it means 1.
    /// </summary>
    private const float Whole = Ratios.Whole;

    private int? _fixedValue;

    /// <summary>
    /// Rolled once per hit, so repeated reads of DamageValue differ only if the units change. A
    /// value given at creation replaces the roll, which is drawn all the same.
    /// </summary>
    public float RandomDamageScaling { get; init; } = BattleRandom.Range(0.95f, 1.05f);

    /// <summary>It follows both units until it is fixed.</summary>
    public int DamageValue => _fixedValue ?? Calculate();

    /// <summary>
    /// One negative rate is enough. Two would multiply to a positive factor, which is why Calculate
    /// caps the value at -1 instead of relying on the sign.
    /// </summary>
    public bool IsAbsorb =>
        AttackCategoryDamageReduceRate < 0 || AttributeTypeDamageReduceRate < 0 || WeaponTypeDamageReduceRate < 0;

    /// <summary>
    /// Only the attribute rate can bring the value to 0 this way; a category or weapon rate of 0
    /// still ends at the minimum of 1.
    /// </summary>
    public bool IsInvalidAttributeTypeReduce => AttributeTypeDamageReduceRate == 0;

    /// <summary>
    /// Attack 101 against defence 60 gives 50.5 - 15 = 35.5, so 35. Strong defence makes it
    /// negative, which the minimum in Calculate catches.
    /// </summary>
    public float BaseDamage => MathF.Floor(Attack * 0.5f + Defence * -0.25f);

    /// <summary>
    /// An element attack adds up both attack values whatever its category, while Defence goes by
    /// the category alone.
    /// </summary>
    public float Attack => AttackGroup == AttackGroup.MagicSpecial ? MagicalAttack + PhysicalAttack
        : AttackCategory == AttackCategory.Magic ? MagicalAttack
        : PhysicalAttack;

    public float Defence => AttackCategory == AttackCategory.Magic
        ? target.Parameters.Buffed(target.Parameters.Origin.StatusData.MagDef, EfficacyStatusType.MagicalDefence)
        : target.Parameters.Buffed(target.Parameters.Origin.StatusData.PhyDef, EfficacyStatusType.PhysicalDefence);

    /// <summary>
    /// Bonuses add up and don't compound: 0.2 and 0.3 give a factor of 1.5, not 1.56. The 1 is
    /// added in Calculate.
    /// </summary>
    public float DamageScalingA => DamageRatio + TargetAttributeTypeDamageRate + AttackCategoryDamageRate
        + WeaponTypeDamageRate + WeaponLevelDamageRate + AllDamageRate + AttackGroupDamageRate + EnemyTypeDamageRate
        + AttackerAttributeTypeDamageRate + AttackerAttributeTypeAttackGroupDamageRate;

    public float DamageRatio => masterDamage.DamageRatio / Whole - 1;
    public float TargetAttributeTypeDamageRate => Enemy?.GetAttributeTypeDamageRate(attributeType) ?? 0;
    public float AttackCategoryDamageRate => Enemy?.GetAttackCategoryDamageRate(AttackCategory) ?? 0;
    public float WeaponTypeDamageRate => Enemy?.GetWeaponTypeDamageRate(WeaponType) ?? 0;
    public float WeaponLevelDamageRate => Character?.WeaponLevelDamageRate(AttackGroup) ?? 0;
    public float AllDamageRate => Bonus(EfficacyStatusType.AllDamage);
    /// <summary>
    /// Counts on from NormalDamage by the number of the group, so the statuses must stay in the
    /// order of AttackGroup.
    /// </summary>
    public float AttackGroupDamageRate => Bonus(EfficacyStatusType.NormalDamage + (uint)AttackGroup);

    /// <summary>
    /// Enemy types likewise count on from MagicSpecialDamage, so reordering either enum would pick
    /// the wrong bonus. A target that is no enemy gives 0.
    /// </summary>
    public float EnemyTypeDamageRate => Enemy?.EnemyType switch
    {
        null => 0,
        EnemyType.None => Bonus(EfficacyStatusType.None),
        var type => Bonus(EfficacyStatusType.MagicSpecialDamage + (uint)type),
    };

    public float AttackerAttributeTypeDamageRate => Character is { } character
        ? character.StatusEfficacyController.EfficacyValue(character.AttributeType, EfficacyValueType.Ratio) - 1
        : 0;

    public float AttackerAttributeTypeAttackGroupDamageRate => Character is { } character
        ? character.StatusEfficacyController.EfficacyValue(
            AttackGroup == AttackGroup.MagicSpecial ? character.MagicSpecialAttribute : character.AttributeType,
            AttackGroup, EfficacyValueType.Ratio) - 1
        : 0;

    public float DamageScalingB => AttackDamageRatio * ElementAttackRatio * CriticalDamageRatio * ComboDamageRatio
        * AllDamageCutRatio
        * AttributeTypeDamageReduceRate * AttackCategoryDamageReduceRate * WeaponTypeDamageReduceRate * SleepDamageRate;

    /// <summary>
    /// Uses the ratio of masterAttack, which multiplies; that of masterDamage is added, through
    /// DamageRatio in DamageScalingA.
    /// </summary>
    public float AttackDamageRatio => SkillLevelRatio * ChargeRatio * (masterAttack.DamageRatio / Whole);
    public float ChargeRatio => Character?.ChargeRatio ?? 1;

    /// <summary>An element attack is as strong as those who gave to it.</summary>
    public float ElementAttackRatio => AttackGroup == AttackGroup.MagicSpecial && Character is { } character
        ? 1 + character.MagicSpecialLevel * (Settings?.ElementAttackRatioPerLevel ?? 0)
        : 1;

    public float CriticalDamageRatio => critical ? Settings?.CriticalDamageRatio ?? 1 : 1;
    public float ComboDamageRatio => comboCount >= 1 ? Settings?.GetComboDamageRatio(comboCount) ?? 1 : 1;
    public float AllDamageCutRatio => Ratio(target, EfficacyStatusType.AllDamageCut);
    public float AttributeTypeDamageReduceRate => Enemy?.GetAttributeTypeDamageReduceRate(attributeType) ?? 1;
    public float AttackCategoryDamageReduceRate => Enemy?.GetAttackCategoryDamageReduceRate(AttackCategory) ?? 1;
    public float WeaponTypeDamageReduceRate => Enemy?.GetWeaponTypeDamageReduceRate(WeaponType) ?? 1;
    public float SleepDamageRate => target.AilmentEfficacyController?.EfficacyValue(EfficacyAilmentType.Sleep) ?? 1;

    public float SkillLevelRatio => masterAttack.SkillNum != SkillNumber.None && Character is { } character
        ? character.GetSkillLevelRatio(masterAttack.SkillNum) / Whole
        : 1;

    public float DamageLabelRate => LabelRate(DamageRatio);
    public float DamageColorLabelRate => LabelRate(0);

    private float PhysicalAttack => attackSource.Parameters.Buffed(
        attackSource.Parameters.Origin.StatusData.PhyAtk, EfficacyStatusType.PhysicalAttack);

    private float MagicalAttack => attackSource.Parameters.Buffed(
        attackSource.Parameters.Origin.StatusData.MagAtk, EfficacyStatusType.MagicalAttack);

    /// <summary>From now on its value stays, whatever becomes of the two units.</summary>
    public void Fix()
    {
        // A second call keeps the first value.
        _fixedValue ??= Calculate();
        if (LoggerManager.IsEnabled(LogCategory.Damage)) Log();
    }

    /// <summary>
    /// Reads each factor anew, so after the units have changed these may no longer yield the fixed
    /// value. The printed formula also leaves out the rounding, the limits and the attacks that go
    /// by HP.
    /// </summary>
    public void Log()
    {
        var who = $"{attackSource.Object.Name}->{target.Object.Name}:";
        var rates = $"{TargetAttributeTypeDamageRate} + {AttackCategoryDamageRate} + {WeaponTypeDamageRate}";
        var reductions = $"({AttributeTypeDamageReduceRate} - 1.0f) + ({AttackCategoryDamageReduceRate} - 1.0f)"
            + $" + ({WeaponTypeDamageReduceRate} - 1.0f)";
        DamageLogger.Log($"{who}{DamageValue} = {BaseDamage} * (1.0f + {DamageScalingA}) * {DamageScalingB}"
            + $" * {RandomDamageScaling}");
        DamageLogger.Log($"{who}BaseDamage = {BaseDamage} = {Attack} / 2 - {Defence} / 4");
        DamageLogger.Log($"{who}DamageScalingA = {DamageScalingA} = {DamageRatio} + {rates} + {WeaponLevelDamageRate}"
            + $" + {AllDamageRate} + {AttackGroupDamageRate} + {EnemyTypeDamageRate}"
            + $" + {AttackerAttributeTypeDamageRate} + {AttackerAttributeTypeAttackGroupDamageRate}");
        DamageLogger.Log($"{who}DamageScalingB = {DamageScalingB} = {AttackDamageRatio} * {ElementAttackRatio} * {CriticalDamageRatio}"
            + $" * {ComboDamageRatio} * {AllDamageCutRatio} * {AttributeTypeDamageReduceRate}"
            + $" * {AttackCategoryDamageReduceRate} * {WeaponTypeDamageReduceRate} * {SleepDamageRate}");
        DamageLogger.Log($"{who}DamageLabelRate = {DamageLabelRate} = 1.0f + {DamageRatio} + {rates} + {reductions}");
        DamageLogger.Log($"{who}DamageColorLabelRate = {DamageColorLabelRate} = 1.0f + {rates} + {reductions}");
        DamageLogger.Log($"{who}WeaponType = {WeaponType}:AttackCategory = {AttackCategory}:AttackGroup = {AttackGroup}"
            + $":SkillNum = {masterAttack.SkillNum}:DamageRatio = {masterDamage.DamageRatio}");
    }

    private static float Ratio(UnitController unit, EfficacyStatusType status) =>
        unit.StatusEfficacyController?.EfficacyValue(status, EfficacyValueType.Ratio) ?? 1;

    /// <summary>
    /// Turns a ratio that is neutral at 1 into a summand that is neutral at 0: 1.2 becomes 0.2.
    /// </summary>
    private float Bonus(EfficacyStatusType status) => Ratio(attackSource, status) - 1;

    /// <summary>
    /// Reductions are added here, not multiplied as in the value: a bonus of 0.5 and a reduce rate
    /// of 0.5 give 1 + 0.5 - 0.5 = 1, where the value would be scaled by 0.75.
    /// </summary>
    private float LabelRate(float part) => 1 + part + TargetAttributeTypeDamageRate + AttackCategoryDamageRate
        + WeaponTypeDamageRate + (AttributeTypeDamageReduceRate - 1) + (AttackCategoryDamageReduceRate - 1)
        + (WeaponTypeDamageReduceRate - 1);

    private int Calculate()
    {
        if (Settings is null || IsAttackSourceDisableAttack) return 0;
        // Must come before the rates are read, or they could rest on passive skills not yet
        // brought up to date.
        Character?.UpdatePassiveSkillsOncePerFrame();
        var hp = target.Parameters.CurrentHp;
        // The first kind leaves the target DamageRatio HP: 500 HP and a ratio of 1 give 499. The
        // second takes hundredths of a percent of current HP: 1000 HP and 2500 give 1000 * 25 /
        // 100 = 250. Its integer division drops the ratio's last two digits, so 2550 counts as
        // 2500; the long keeps the product from overflowing.
        var value = masterAttack.FixedHpAttack ? hp - masterAttack.DamageRatio
            : masterAttack.CurrentHpRatioAttack ? (int)((long)hp * (masterAttack.DamageRatio / 100) / 100)
            : (int)MathF.Floor(RandomDamageScaling * (DamageScalingB * (BaseDamage * (1 + DamageScalingA))));
        // Absorption is checked before immunity, and both skip Hold. Hold needs a value of at
        // least 1, as Math.Clamp throws when its upper bound is below 0.
        return IsAbsorb ? Math.Min(value, -1) : IsInvalidAttributeTypeReduce ? 0 : Hold(Math.Max(value, 1));
    }

    /// <summary>Companions only hold whom they have worn down: the rest is the player's.</summary>
    private int Hold(int value)
    {
        if (Character is not { IsPlayerCharacter: false } || Enemy is not { IsBoss: false }
            || BattleManager.Instance is not { HpLeftToPlayer: > 0 and var left })
        {
            return value;
        }
        // With 1000 MaxHp and a share of 0.25, 250 HP are kept back. At 300 HP a hit of 80 is cut
        // to 50; at 240 HP spare is -10, so the hit does 0 and is marked hidden.
        var spare = target.Parameters.CurrentHp - (int)(target.Parameters.MaxHp * left);
        IsHideDamage = spare <= 0;
        return Math.Clamp(spare, 0, value);
    }
}
