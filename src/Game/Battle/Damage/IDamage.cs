using System.Numerics;

namespace Tarnel.Battle;

/// <summary>A hit as its victim reads it: worked out here, a fixed amount, or sent by another player.</summary>
public interface IDamage
{
    /// <summary>Below 0 it heals.</summary>
    int DamageValue { get; }

    bool Critical { get; }
    bool IsAbsorb { get; }
    AttackGroup AttackGroup { get; }
    long EfficacyGroupId { get; }
    int HateRatio { get; }
    long MasterDamageId { get; }

    /// <summary>What it takes from the two durabilities, and the push when it empties each.</summary>
    int KnockBackDamage { get; }
    int KnockBackImpactX { get; }
    int DownDamage { get; }
    int DownImpactX { get; }
    int DownImpactY { get; }
    ImpactType ImpactType { get; }

    bool IgnoreSuperArmor { get; }
    bool IgnoreInvincible { get; }

    /// <summary>The tick of an ailment, which wakes no sleeper.</summary>
    bool IsAilment { get; }

    /// <summary>Of who is credited with it: for a bullet, its owner.</summary>
    Vector3 AttackerPosition { get; }
    Direction AttackerDirection { get; }
    int AttackerTeamId { get; }
    int SenderId { get; }
    UnitController.UnitType SenderUnitType { get; }

    /// <summary>Of what has touched the victim: for a bullet, the bullet.</summary>
    Vector3 Position { get; }
    Direction Direction { get; }

    Vector3 HitPosition { get; }
    long HitEffectId { get; }
    long AdditionalHitEffectId { get; }
    long UnitMaterialEffectId { get; }
    string HitSeCueName { get; }
    bool PlayDamageVoice { get; }
    bool IsHideDamage { get; }

    /// <summary>What the part that was hit adds: above 0 a weak point, below 0 a guard.</summary>
    float DamageRatio { get; }

    /// <summary>Above 1 the number says "weak", below 1 "resist".</summary>
    float DamageLabelRate { get; }

    /// <summary>Above 1 the number has the colour of an effective hit.</summary>
    float DamageColorLabelRate { get; }
}
