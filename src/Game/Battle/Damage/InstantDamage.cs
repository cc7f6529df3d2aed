/*
 * Hands a ready amount to the victim through IDamage, with no formula and no master row. What it
 * doesn't declare, such as MasterDamageId, HitEffectId or HitSeCueName, takes the interface's
 * default, and the knock-back and down values stay 0 unless its creator sets them.
 */
namespace Tarnel.Battle;

/// <summary>A fixed amount without an attacker, such as the tick of a poison.</summary>
public sealed class InstantDamage(int damage, Vector3 hitPosition, long unitMaterialEffectId = 0) : IDamage
{
    public int DamageValue => damage;
    public Vector3 HitPosition => hitPosition;
    public long UnitMaterialEffectId => unitMaterialEffectId;

    public int KnockBackDamage { get; init; }
    public int KnockBackImpactX { get; init; }
    public int DownDamage { get; init; }
    public int DownImpactX { get; init; }
    public int DownImpactY { get; init; }
    [Spare] public int StunDamage { get; init; }
    public bool IgnoreSuperArmor { get; init; }
    public Vector3 AttackerPosition { get; init; }
    public bool IsAilment { get; set; }
    public bool IgnoreInvincible { get; set; }
    public bool IsHideDamage { get; set; }
}
