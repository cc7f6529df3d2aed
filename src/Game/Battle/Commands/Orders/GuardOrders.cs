/*
 * Puts a unit on guard and asks it to leave once its condition is met. Order raises the guard,
 * Watch tests the time or the hit, and the inherited Watch finishes when the unit is idle.
 */
namespace Tarnel.Battle;

/// <summary>Guards for a time or until it is hit; with neither, until something else ends the guard.</summary>
public class EnemyGuardCommandAction : CommandAction<UnitController>
{
    public enum GuardType { NONE, TIME, UNTIL_TAKE_DAMAGE }

    [Field] public GuardType Type { get; set; }
    [Field] public float LoopTime { get; set; }

    protected override void Order()
    {
        // Forgets earlier hits, which would otherwise end the guard at once.
        Controller.TakeDamage = false;
        Controller.AddStateCommand(UnitState.Guard, false, (int)Type, LoopTime);
    }

    protected override void Watch()
    {
        if (Type == GuardType.TIME ? Elapsed >= LoopTime : Type == GuardType.UNTIL_TAKE_DAMAGE && Controller.TakeDamage)
        {
            Leave();
        }
        base.Watch();
    }

    /// <summary>
    /// An aborted action no longer runs Watch, so the guard must be dropped here.
    /// </summary>
    protected override void OnAbort() => Leave();

    private void Leave()
    {
        // A unit already out of its guard gets no command. True means leave.
        if (Controller.UnitState == UnitState.Guard) Controller.AddStateCommand(UnitState.Guard, true);
    }
}

public sealed class EnemyGuardByTimeCommandAction : EnemyGuardCommandAction
{
    public EnemyGuardByTimeCommandAction() => Type = GuardType.TIME;
}

public sealed class EnemyGuardByDamageCommandAction : EnemyGuardCommandAction
{
    public EnemyGuardByDamageCommandAction() => Type = GuardType.UNTIL_TAKE_DAMAGE;
}
