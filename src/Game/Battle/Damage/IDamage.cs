namespace Tarnel.Battle;

/// <summary>
/// A hit as its victim reads it: worked out here, a fixed amount, or sent by another player. What a kind of hit doesn't
/// tell has no effect.
/// </summary>
public interface IDamage
{
    /// <summary>Below 0 it heals.</summary>
    int DamageValue { get; }

    bool Critical => false;
    bool IsAbsorb => false;
    AttackGroup AttackGroup => AttackGroup.Normal;
    long EfficacyGroupId => 0;
    int HateRatio => 0;
    long MasterDamageId => 0;

    /// <summary>What it takes from the two durabilities, and the push when it empties each.</summary>
    int KnockBackDamage { get; }
    int KnockBackImpactX => 0;
    int DownDamage { get; }
    int DownImpactX => 0;
    int DownImpactY => 0;
    ImpactType ImpactType => ImpactType.Normal;

    bool IgnoreSuperArmor => false;
    bool IgnoreInvincible => false;

    /// <summary>The tick of an ailment, which wakes no sleeper.</summary>
    bool IsAilment => false;

    /// <summary>Of who is credited with it: for a bullet, its owner.</summary>
    Vector3 AttackerPosition => default;
    Direction AttackerDirection => Direction.Left;
    int AttackerTeamId => 0;
    int SenderId => 0;
    UnitController.UnitType SenderUnitType => UnitController.UnitType.UNIT_CHARACTER;

    /// <summary>Of what has touched the victim: for a bullet, the bullet.</summary>
    Vector3 Position => AttackerPosition;
    Direction Direction => Direction.Left;

    Vector3 HitPosition { get; }
    long HitEffectId => 0;
    long AdditionalHitEffectId => 0;
    long UnitMaterialEffectId { get; }
    string HitSeCueName => "";
    [Spare] bool PlayDamageVoice => false;
    bool IsHideDamage { get; }

    /// <summary>What the part that was hit adds: above 0 a weak point, below 0 a guard.</summary>
    float DamageRatio => 1;

    /// <summary>Above 1 the number says "weak", below 1 "resist".</summary>
    float DamageLabelRate => 1;

    /// <summary>Above 1 the number has the colour of an effective hit.</summary>
    float DamageColorLabelRate => 1;
}
