/*
 * Constants for timeline names, so that code needn't spell them out. Nearly all take their value
 * from their own identifier, so renaming one also changes the timeline that is looked for.
 * AnimationInfo uses three of them and builds its other names from the enum, so a Battle_ name
 * changed here doesn't change there, and the two must be kept in step.
 */
namespace Tarnel.Battle;

/// <summary>The names under which a unit's set has its timelines.</summary>
public static class AnimationName
{
    public const string Battle_Appear = nameof(Battle_Appear);
    /// <summary>
    /// The one whose value differs from its identifier; AnimationType.Idle yields the same string.
    /// </summary>
    [Spare] public const string Battle_Wait = "Battle_Idle";
    public const string Battle_PreIdle = nameof(Battle_PreIdle);
    /// <summary>
    /// AnimationType.IdleAction doesn't lead here but to Normal_IdleAction, so this one has to be
    /// asked for by name.
    /// </summary>
    public const string Battle_IdleAction = nameof(Battle_IdleAction);
    public const string Battle_Attack1 = nameof(Battle_Attack1);
    public const string Battle_Attack2 = nameof(Battle_Attack2);
    public const string Battle_Attack3 = nameof(Battle_Attack3);
    public const string Battle_Attack4 = nameof(Battle_Attack4);
    public const string Battle_Turn = nameof(Battle_Turn);
    public const string Battle_Walk = nameof(Battle_Walk);
    public const string Battle_Run = nameof(Battle_Run);
    public const string Battle_Charge = nameof(Battle_Charge);
    public const string Battle_PreMoveForward = nameof(Battle_PreMoveForward);
    public const string Battle_PreMoveBackward = nameof(Battle_PreMoveBackward);
    public const string Battle_StepForward = nameof(Battle_StepForward);
    public const string Battle_StepBackward = nameof(Battle_StepBackward);
    public const string Battle_StepWhip = nameof(Battle_StepWhip);
    public const string Battle_StepIn = nameof(Battle_StepIn);
    public const string Battle_StepOut = nameof(Battle_StepOut);
    /// <summary>
    /// The second underscore is why AnimationType.SkillSpecial needs its own case: the general rule
    /// would give Battle_SkillSpecial.
    /// </summary>
    public const string Battle_Skill_Special = nameof(Battle_Skill_Special);
    public const string Battle_EquipWeapon = nameof(Battle_EquipWeapon);
    public const string Battle_SheatheWeapon = nameof(Battle_SheatheWeapon);
    public const string Battle_UseItem = nameof(Battle_UseItem);
    public const string Battle_UseSkill = nameof(Battle_UseSkill);
    public const string Battle_UseMagicSpecial = nameof(Battle_UseMagicSpecial);
    public const string Battle_Die = nameof(Battle_Die);
    public const string Battle_Damage = nameof(Battle_Damage);
    public const string Battle_Down = nameof(Battle_Down);
    public const string Battle_Stun = nameof(Battle_Stun);
    public const string Battle_Guard = nameof(Battle_Guard);
    public const string Battle_Die2 = nameof(Battle_Die2);
    public const string Battle_Suicide = nameof(Battle_Suicide);
    /// <summary>
    /// Walk, Run, Turn and the two PreMove names also exist with Battle_, and the types lead to
    /// those. These variants are reached only by name.
    /// </summary>
    public const string Normal_Walk = nameof(Normal_Walk);
    public const string Normal_Run = nameof(Normal_Run);
    public const string Normal_Turn = nameof(Normal_Turn);
    public const string Normal_PreMoveBackward = nameof(Normal_PreMoveBackward);
    public const string Normal_PreMoveForward = nameof(Normal_PreMoveForward);
    public const string Normal_QtrFront_Idle = nameof(Normal_QtrFront_Idle);
    /// <summary>
    /// AnimationType.Appeal leads here; its name has neither the Battle_ prefix nor a matching
    /// ending, so the general rule can't form it.
    /// </summary>
    public const string Normal_Appeal1 = nameof(Normal_Appeal1);
    public const string Normal_IdleAction = nameof(Normal_IdleAction);
}
