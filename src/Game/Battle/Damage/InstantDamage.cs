using System.Numerics;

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
    public int StunDamage { get; init; }
    public bool IgnoreSuperArmor { get; init; }
    public Vector3 AttackerPosition { get; init; }
    public bool IsAilment { get; set; }
    public bool IgnoreInvincible { get; set; }
    public bool IsHideDamage { get; set; }

    public Vector3 Position => AttackerPosition;
    public ImpactType ImpactType => ImpactType.Normal;
    public AttackGroup AttackGroup => AttackGroup.Normal;
    public Direction AttackerDirection => Direction.Left;
    public Direction Direction => Direction.Left;
    public UnitController.UnitType SenderUnitType => UnitController.UnitType.UNIT_CHARACTER;
    public string HitSeCueName => "";
    public float DamageRatio => 1;
    public float DamageLabelRate => 1;
    public float DamageColorLabelRate => 1;
    public bool Critical => false;
    public bool IsAbsorb => false;
    public bool PlayDamageVoice => false;
    public long EfficacyGroupId => 0;
    public long MasterDamageId => 0;
    public long HitEffectId => 0;
    public long AdditionalHitEffectId => 0;
    public int HateRatio => 0;
    public int AttackerTeamId => 0;
    public int SenderId => 0;
}
