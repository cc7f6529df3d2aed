/*
 * Names the numbers of battle data: attacks, the conditions of passive skills, and efficacies with
 * their targets and values. A number follows from a member's position, so one inserted in the
 * middle shifts those after it. AttackGroup, and also AttributeType, EnemyType and StatusType, are
 * tied by arithmetic or equal numbers to EfficacyStatusType, so a change of order in one must be
 * matched in the other.
 */
namespace Tarnel.Master;

public enum SkillNumber : uint { None, Skill_1, Skill_2, Special }

public enum AttackCategory : uint { Physical, Magic, Blow, Slash, Thrust }

/// <summary>
/// Serves as an offset into EfficacyStatusType: 10 + Skill is 11, SkillDamage. The same order
/// repeats after the damage of each attribute.
/// </summary>
public enum AttackGroup : uint { Normal, Skill, Special, MagicSpecial }

public enum ImpactType : uint { Invalid, Normal, Radial, Direction }

public enum DamageDirectionType : uint { None, Normal, Back, Front }

/// <summary>
/// A new condition belongs at the end: InWater is 32 only because 32 members stand before it.
/// </summary>
public enum PassiveSkillConditionType : uint
{
    Invalid, QuestStart, StageStart, RegularIntervals, StageEnd, OnDamage, EnemyTypeByDamage,
    EfficacyAilmentTypeByDamage, OnAttack, AttackCategoryByAttack, AttributeTypeByAttack, EnemyTypeByAttack,
    EfficacyAilmentTypeByAttack, Critical, DefeatEnemy, ComboCount, Dead, InField, SubCharacter, Targeted,
    NotTargeted, LimitedAttributeType, LimitedEvent, Timer, EfficacyAilmentType, LowerStatusType, HigherStatusType,
    AttackGroupByAttack, WeaponTypeByAttack, AttackGroupByActive, AttackTargetLowerStatusType,
    AttackTargetHigherStatusType,

    /// <summary>Its owner stands in a puddle of the stage.</summary>
    InWater,
}

public enum EfficacyCategory : uint { Common, Status, Ailment }

public enum EfficacyTarget : uint
{
    Invalid, Self, AllyAllActive, AllyMyPartyActive, AllyAll, SelectAllyActive, SelectAllyMyPartyActive,
    TargetEnemy, AllEnemyActive, AllActive, All, SelectEnemy, TargetCharacter, AllyMyTeam, AllyMyTeamInActive,
    AllBossActive,
}

/// <summary>`Ratio` counts in ten-thousandths, 10000 meaning unchanged.</summary>
public enum EfficacyValueType : uint { None, Direct, Ratio }

/// <summary>How a status efficacy is shown; no column holds it.</summary>
public enum EfficacyBufType : uint { Buf, Debuf }

/// <summary>
/// Readers compute members, so the order is part of the data: 10 + AttackGroup; 13 + EnemyType;
/// 24 + 5 * (AttributeType - 1), followed by its four attack groups; 74 + AttributeType.
/// The first eight equal those of StatusType.
/// </summary>
public enum EfficacyStatusType : uint
{
    /// <summary>
    /// Fire is 4, so FireDamage is 24 + 5 * 3 = 39, and FireSkillDamage is 39 + 1 +
    /// AttackGroup.Skill = 41. The sums hold only for Earth to Wood: All, which is 9, would give
    /// 64, RecoveryHPUp, or 83, CriticalRateUp.
    /// </summary>
    None, Hp, Mp, PhysicalAttack, PhysicalDefence, MagicalAttack, MagicalDefence, Luck, AllDamage, AllDamageCut,
    NormalDamage, SkillDamage, SpecialDamage, MagicSpecialDamage, BeastDamage, PlantDamage, BugDamage,
    ReptileDamage, AquaticDamage, UndeadDamage, DemonDamage, DragonDamage, MagicCreatureDamage, DemiHumanDamage,
    EarthDamage, EarthNormalDamage, EarthSkillDamage, EarthSpecialDamage, EarthMagicSpecialDamage, WindDamage,
    WindNormalDamage, WindSkillDamage, WindSpecialDamage, WindMagicSpecialDamage, WaterDamage, WaterNormalDamage,
    WaterSkillDamage, WaterSpecialDamage, WaterMagicSpecialDamage, FireDamage, FireNormalDamage, FireSkillDamage,
    FireSpecialDamage, FireMagicSpecialDamage, DarkDamage, DarkNormalDamage, DarkSkillDamage, DarkSpecialDamage,
    DarkMagicSpecialDamage, LightDamage, LightNormalDamage, LightSkillDamage, LightSpecialDamage,
    LightMagicSpecialDamage, MoonDamage, MoonNormalDamage, MoonSkillDamage, MoonSpecialDamage,
    MoonMagicSpecialDamage, WoodDamage, WoodNormalDamage, WoodSkillDamage, WoodSpecialDamage,
    WoodMagicSpecialDamage, RecoveryHPUp, RecoveryMPUp, GivenRecoveryHPUp, GivenRecoveryMPUp, AilmentRatioUp,
    MoveSpeedUp, AttackSpeedUp, AdjustHateRatio, KnockBackDamageUp, UseMPCut, ChargePointUp, EarthDamageUpCharaNum,
    WindDamageUpCharaNum, WaterDamageUpCharaNum, FireDamageUpCharaNum, DarkDamageUpCharaNum, LightDamageUpCharaNum,
    MoonDamageUpCharaNum, WoodDamageUpCharaNum, CriticalRateUp,
}

/// <summary>
/// There is no None here: 0 is Slow, so a value left at its default reads as an ailment.
/// </summary>
public enum EfficacyAilmentType : uint
{
    Slow, Poison, Sleep, Stun, Blackout, Confusion, Silence, Petrifaction, Snowman, Small, Burn, Fluvo, Berserk,
}

/// <summary>
/// The recoveries don't follow EfficacyAilmentType by one offset. Poison has 3 and Slow has 13,
/// while Sleep to Fluvo lie 12 above their ailment, as Burn does with 10 and 22. Berserk has no
/// recovery of its own.
/// </summary>
public enum EfficacyCommonType : uint
{
    RecoveryHp, RecoveryMp, RecoveryAilmentAll, RecoveryPoison, SuperArmor, GetExpUp, GetLucreUp, AddChargePoint,
    ComboTimerUp, RecoveryHPByAttack, PassiveSkill, EfficacyStatusRefHpRate, Damage, RecoverySlow, RecoverySleep,
    RecoveryStun, RecoveryBlackout, RecoveryConfusion, RecoverySilence, RecoveryPetrifaction, RecoverySnowman,
    RecoverySmall, RecoveryBurn, RecoveryFluvo,
}
