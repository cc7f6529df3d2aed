/*
 * Translates the whole-number rates of the enemy's current damage row into the factors that a
 * damage formula uses. Each public getter picks a pair through the RatesOf for its kind and scales
 * one half of it by Neutral. Nothing is cached, so a row set by SetDamageRate counts from the next
 * call.
 */
namespace Tarnel.Battle;

// What it is weak to. A damage rate is added to others and is 0 when neutral; a reduce rate multiplies and is 1.
public sealed partial class EnemyUnitController
{
    /// <summary>
    /// A reduce rate at or below a tenth of the whole counts as letting next to nothing through.
    /// </summary>
    private const int Neutral = Ratios.Whole, LeastReduce = Neutral / 10;

    /// <summary>
    /// The cast comes before the division, which would otherwise drop the fraction. A stored rate
    /// of one and a half times Neutral gives 0.5, Neutral itself 0, and half of it -0.5.
    /// </summary>
    public float GetAttackCategoryDamageRate(AttackCategory category) => (float)RatesOf(category).Damage / Neutral - 1;
    public float GetWeaponTypeDamageRate(WeaponType weapon) => (float)RatesOf(weapon).Damage / Neutral - 1;
    public float GetAttributeTypeDamageRate(AttributeType attribute) => (float)RatesOf(attribute).Damage / Neutral - 1;
    /// <summary>
    /// Nothing is subtracted here, as this one multiplies: a stored half of Neutral gives 0.5, and
    /// so halves the damage.
    /// </summary>
    public float GetAttackCategoryDamageReduceRate(AttackCategory category) =>
        (float)RatesOf(category).Reduce / Neutral;
    public float GetWeaponTypeDamageReduceRate(WeaponType weapon) => (float)RatesOf(weapon).Reduce / Neutral;
    public float GetAttributeTypeDamageReduceRate(AttributeType attribute) =>
        (float)RatesOf(attribute).Reduce / Neutral;

    /// <summary>Next to nothing gets through to it for now.</summary>
    public bool IsOutOfReach => RatesOf(AttackCategory.Physical).Reduce <= LeastReduce
        && RatesOf(AttackCategory.Magic).Reduce <= LeastReduce;

    /// <summary>A boss's weaknesses change with its phases.</summary>
    public void SetDamageRate(long damageRateId)
    {
        // An id without a row leaves the present rates in force, and before the enemy has its data
        // nothing happens.
        if (BattleMaster.Instance.GetEnemyDamageRateData(damageRateId) is { } rates) EnemyData?.DamageRateData = rates;
    }

    /// <summary>
    /// The pattern needs both a row and a listed category. Missing data and any other category end
    /// in the last line, which gives 0 as damage rate and 1 as reduce rate, and so changes nothing.
    /// </summary>
    private (int Damage, int Reduce) RatesOf(AttackCategory category) => (EnemyData?.DamageRateData, category) switch
    {
        ({ } r, AttackCategory.Physical) => (r.PhysicalDamageRate, r.PhysicalDamageReduceRate),
        ({ } r, AttackCategory.Magic) => (r.MagicDamageRate, r.MagicDamageReduceRate),
        _ => (Neutral, Neutral),
    };

    /// <summary>
    /// A weapon type without a line here, such as None, is neutral; a new type needs its own line
    /// before its columns have any effect.
    /// </summary>
    private (int Damage, int Reduce) RatesOf(WeaponType weapon) => (EnemyData?.DamageRateData, weapon) switch
    {
        ({ } r, WeaponType.Axe) => (r.AxeDamageRate, r.AxeDamageReduceRate),
        ({ } r, WeaponType.Boomerang) => (r.BoomerangDamageRate, r.BoomerangDamageReduceRate),
        ({ } r, WeaponType.Bow) => (r.BowDamageRate, r.BowDamageReduceRate),
        ({ } r, WeaponType.Flail) => (r.FlailDamageRate, r.FlailDamageReduceRate),
        ({ } r, WeaponType.Glove) => (r.GloveDamageRate, r.GloveDamageReduceRate),
        ({ } r, WeaponType.Knife) => (r.KnifeDamageRate, r.KnifeDamageReduceRate),
        ({ } r, WeaponType.Lance) => (r.LanceDamageRate, r.LanceDamageReduceRate),
        ({ } r, WeaponType.Staff) => (r.StaffDamageRate, r.StaffDamageReduceRate),
        ({ } r, WeaponType.Sword) => (r.SwordDamageRate, r.SwordDamageReduceRate),
        ({ } r, WeaponType.Whip) => (r.WhipDamageRate, r.WhipDamageReduceRate),
        _ => (Neutral, Neutral),
    };

    /// <summary>
    /// As with weapons, an attribute without a line is neutral, so a blow without an element is
    /// neither strengthened nor weakened.
    /// </summary>
    private (int Damage, int Reduce) RatesOf(AttributeType attribute) => (EnemyData?.DamageRateData, attribute) switch
    {
        ({ } r, AttributeType.Earth) => (r.EarthDamageRate, r.EarthDamageReduceRate),
        ({ } r, AttributeType.Wind) => (r.WindDamageRate, r.WindDamageReduceRate),
        ({ } r, AttributeType.Water) => (r.WaterDamageRate, r.WaterDamageReduceRate),
        ({ } r, AttributeType.Fire) => (r.FireDamageRate, r.FireDamageReduceRate),
        ({ } r, AttributeType.Dark) => (r.DarkDamageRate, r.DarkDamageReduceRate),
        ({ } r, AttributeType.Light) => (r.LightDamageRate, r.LightDamageReduceRate),
        ({ } r, AttributeType.Moon) => (r.MoonDamageRate, r.MoonDamageReduceRate),
        ({ } r, AttributeType.Wood) => (r.WoodDamageRate, r.WoodDamageReduceRate),
        _ => (Neutral, Neutral),
    };
}
