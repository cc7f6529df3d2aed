/*
 * Turns animation types into the names of timelines. The list is built once, and a lookup uses the
 * type's number as its index, so the types must count up from 0 without gaps.
 */
namespace Tarnel.Battle;

/// <summary>
/// A new type gets the name Battle_ and its own, as Attack1 gives Battle_Attack1, unless the switch
/// below names another.
/// </summary>
public enum AnimationType
{
    Idle, PreIdle, IdleAction, Attack1, Attack2, Attack3, Turn, Walk, Run, Charge, PreMoveForward, PreMoveBackward,
    StepForward, StepBackward, StepIn, StepOut, SkillSpecial, EquipWeapon, SheatheWeapon, UseItem, UseSkill,
    UseMagicSpecial, Die, Damage, Down, Stun, Guard, Appeal, Appear, Die2, Suicide, Attack4, StepWhip,
}

public static class AnimationInfo
{
    /// <summary>In the order of the types.</summary>
    public static IReadOnlyList<(AnimationType Type, string Name)> NameList { get; } =
    [
        .. Enum.GetValues<AnimationType>().Select(type => (type, type switch
        {
            AnimationType.IdleAction => AnimationName.Normal_IdleAction,
            AnimationType.SkillSpecial => AnimationName.Battle_Skill_Special,
            AnimationType.Appeal => AnimationName.Normal_Appeal1,
            _ => $"Battle_{type}",
        })),
    ];

    public static string GetAnimationName(AnimationType type) => NameList[(int)type].Name;
}
