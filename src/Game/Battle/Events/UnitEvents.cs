/*
 * Carries news of attacks, damage, deaths, skills and switches of units as plain data without
 * behaviour. Whoever raises an event fills its fields, and listeners read them. Some have no
 * fields, so that their type alone is the message. A field left unset keeps its default, which a
 * listener cannot tell from a real 0 or false.
 */
namespace Tarnel.Battle;

// What units do and suffer. A character is named by the id of the owned character.

public sealed class BattleAIBuddySwitchEvent { public int SlotId; public BattleTeamData.ActiveType TargetType; }

public sealed class BattleAttackGroupByActiveConditionEvent
{
    public AttackGroup AttackGroup;
    /// <summary>
    /// Has no usable default despite its type: it must be set before the event is raised.
    /// </summary>
    public CharacterUnitController CharacterUnitController = null!;
}

public sealed class BattleBeginDeadEnemy { public bool IsBoss, IgnoreDownImpact; }
public sealed class BattleCharacterAbnormalStatusEvent { public string? CharacterUniqueId; }
/// <summary>
/// The id may be null, so compare it with a character's id rather than rely on it being there.
/// </summary>
public sealed class BattleCharacterDeadEvent { public string? CharacterUniqueId; }

/// <summary>The ratio is what the boss has left, in whole percent.</summary>
public sealed class BattleDamageBossEvent { public int Ratio; }

public sealed class BattleDamageEvent { public int SlotId, Damage; public string? CharacterUniqueId; }
public sealed class BattleDefeatBossCheckBestTankAchievement;
public sealed class BattleDefeatBossWithElementAttackEvent;

/// <summary>Its death has been played to the end.</summary>
public sealed class BattleDefeatEnemy
{
    [Spare] public SceneObject EnemySceneObject = null!;
    public EnemyUnitController EnemyUnitController = null!;
    [Spare] public bool IsBoss;
}

/// <summary>
/// Has the same two references as BattleDefeatEnemy but no boss flag. Both must be set by whoever
/// raises it.
/// </summary>
public sealed class BattleRecordDefeatEnemy
{
    public SceneObject EnemySceneObject = null!;
    public EnemyUnitController EnemyUnitController = null!;
}

public sealed class BattleDisableActionEvent;
public sealed class BattleEnableActionEvent;
public sealed class BattleEnemyDamageEvent { public int Damage; public string? CharacterUniqueId; }
public sealed class BattleImpulseEvent { public float ImpulseGain; }
/// <summary>
/// Names no character, unlike BattleEnemyDamageEvent: a listener learns only the amount and whether
/// the target was a boss.
/// </summary>
public sealed class BattleRankingPlayerDealtDamageEvent { public int Damage; public bool IsTargetBoss; }
public sealed class BattleRankingPlayerTakenDamageEvent { public int Damage; public bool IsBossAttack; }
public sealed class BattleUseElementAttackEvent { public long ElementAttackId; }
public sealed class BattleUseMpEvent { public string? CharacterUniqueId; public int UseMp; }

public sealed class BattleUseSkillEvent
{
    public long SkillId;
    public bool IsControlled;
    public string? CharacterUniqueId;
}

public sealed class BattleUseSpecialAttackEvent { public long SpecialAttackId; public string? CharacterUniqueId; }
