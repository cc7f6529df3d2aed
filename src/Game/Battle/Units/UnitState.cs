namespace Tarnel.Battle;

/// <summary>What a unit is doing. The numbers are sent between players.</summary>
public enum UnitState
{
    Invalid, Wait, Move, Step, Attack, UseItem, UseSkill, UseMagicSpecial, Special, Charge, KnockBack, Stun, Down,
    Sleep, Stone, Dead, Appear, Change, Appeal, EquipWeapon, SheatheWeapon, Turn, Guard, Snowman, Blackout,
}

public enum HitEffectType { NORMAL, MIDDLE, LARGE }

/// <summary>The flags that a unit's timelines and move nodes set on its motion.</summary>
public sealed class MotionStatus
{
    public bool IsSuperArmor, DisableMove, UseGravity, IsTurn, IsForceChain, IsForceMove, IsRun;
    public float Speed;
}
