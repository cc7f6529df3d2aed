/*
 * Small actions that give a unit one simple order, or tell the enemies' AIs of an event. Order
 * gives the command at the start and Watch decides when to finish; those without a Watch of their
 * own finish when the unit is idle. The others end on a target, a time or at once.
 */
namespace Tarnel.Battle;

/// <summary>Asks for one state and waits until that is over.</summary>
public abstract class StateCommandAction(UnitState state) : CommandAction<UnitController>
{
    protected override void Order() => Controller.AddStateCommand(state);
}

public sealed class UnitDownCommandAction() : StateCommandAction(UnitState.Down);

public sealed class UnitKnockBackCommandAction() : StateCommandAction(UnitState.KnockBack);

public sealed class UnitStunCommandAction() : StateCommandAction(UnitState.Stun);

public sealed class UnitTurnCommandAction() : StateCommandAction(UnitState.Turn);

/// <summary>Faces the target, as soon as the unit can.</summary>
public sealed class UnitAutoDirectionCommandAction : CommandAction<UnitController>
{
    private bool _hasTurned;

    /// <summary>
    /// Reset here so that a second run of the same action can turn again.
    /// </summary>
    protected override void Order() => _hasTurned = false;

    protected override void Watch()
    {
        // The first idle frame asks for the turn if one is needed; the next idle frame, after it,
        // finishes.
        if (!Controller.IsIdle) return;
        // Once is enough: one who runs around it must not keep it turning for ever.
        if (_hasTurned || !Controller.NeedDirectionToTarget()) Finish();
        else Controller.AddStateCommand(UnitState.Turn);
        _hasTurned = true;
    }
}

public sealed class UnitStepForwardCommandAction : CommandAction<UnitController>
{
    protected override void Order() =>
        Controller.AddStateCommand(UnitState.Step, vectorValue: Controller.DirectionVector);
}

public sealed class UnitStepBackwardCommandAction : CommandAction<UnitController>
{
    protected override void Order() =>
        Controller.AddStateCommand(UnitState.Step, vectorValue: -Controller.DirectionVector);
}

public sealed class UnitForceIdleCommandAction : CommandAction<UnitController>
{
    protected override void Order() => ForceIdle();
    /// <summary>
    /// Finishes without waiting for idle, since ForceIdle leaves a helpless unit as it is.
    /// </summary>
    protected override void Watch() => Finish();
}

public sealed class UnitWaitTargetCommandAction : CommandAction<UnitController>
{
    protected override void Order() => ForceIdle();

    /// <summary>
    /// Has no time limit: without a target only an interrupt or an abort ends it.
    /// </summary>
    protected override void Watch()
    {
        if (Controller.HasTarget()) Finish();
    }
}

/// <summary>Stands still until an opponent comes near.</summary>
public sealed class UnitTerritoryInvasionIdleCommandAction : CommandAction<UnitController>
{
    [Field] public float FindInterval { get; set; } = 1f / 12;

    protected override void Order()
    {
        // Needs an AI, unlike most actions here, which run on the controller alone.
        AiController!.Targets.FindTarget();
        Controller.AddStateCommand(UnitState.Wait);
    }

    protected override void Watch()
    {
        // Searches before the test, so a new target counts in the same frame. At 60 frames a
        // second, 1/12 means about every fifth frame.
        if (Every(FindInterval)) AiController!.Targets.FindTarget();
        if (AiController!.Targets.IsTerritoryInvasion(Controller.TargetController)) Finish();
    }
}

/// <summary>Rests. Characters use it too.</summary>
public sealed class EnemyIdleByTimeCommandAction : CommandAction<UnitController>
{
    [Field] public UnitState UnitState { get; set; } = UnitState.Wait;
    [Field] public float LoopTime { get; set; }

    protected override void Order() => Controller.AddStateCommand(UnitState);

    protected override void Watch()
    {
        // The time alone decides, whether or not the unit is idle, and the state asked for is not
        // ended here.
        if (Elapsed > LoopTime) Finish();
    }
}

/// <summary>Tells the AI of every enemy, its own too.</summary>
public sealed class EnemyRequestEventCommandAction : CommandAction<UnitController>
{
    [Field] public RequestEvent RequestEvent { get; set; }

    protected override void Watch()
    {
        // Finishing in the same call keeps this to one event per run. With no battle it finishes
        // having told nobody.
        foreach (var enemy in BattleManager.Instance?.Enemies ?? []) enemy.AICtrl?.AddRequestEvent(RequestEvent);
        Finish();
    }
}
