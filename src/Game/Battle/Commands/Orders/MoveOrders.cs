namespace Tarnel.Battle;

public enum MoveType { Walk, Run }

/// <summary>Goes until its target is within the entry's reach; fails without a target.</summary>
public abstract class ChaseCommandAction(bool isRun) : CommandAction<UnitController>
{
    protected override void Watch()
    {
        if (!Controller.HasTarget() || AiController is not { IsPause: false } ai) FinishExecute(false);
        else if (ai.Targets.IsTerritoryInvasion(Controller.TargetController) && HasArrived(ai)) Finish();
        else if (Destination(ai) is { } place) MoveTo(isRun, place);
        else FinishExecute(false);
    }

    protected virtual bool HasArrived(AIController ai) => true;

    /// <summary>None where it must not go on.</summary>
    protected virtual Vector3? Destination(AIController ai) => Controller.GetTargetPosition();
}

public sealed class UnitWalkToTargetCommandAction() : ChaseCommandAction(isRun: false);

public sealed class EnemyRunToTargetCommandAction() : ChaseCommandAction(isRun: true)
{
    /// <summary>The log tells of one who is still running then: something may be in its way.</summary>
    [Field] public float LimitTime { get; set; } = 5;

    protected override void Watch()
    {
        if (Elapsed >= LimitTime && Elapsed - FrameTime < LimitTime)
        {
            AiLogger.Log($"{AiController?.Tag}[LIMIT BREAK] " +
                $"TARGET_POS:{Controller.TargetController?.Position} MY_POS:{Controller.Position}");
        }
        base.Watch();
    }
}

/// <summary>A character stops where it can strike, and would rather wait than run into an announced attack.</summary>
public sealed class UnitRunToTargetCommandAction() : ChaseCommandAction(isRun: true)
{
    private const float LookAhead = 2;

    protected override void Order() => AiController?.Places.BeginSearch();

    protected override bool HasArrived(AIController ai) => ai.Places.HasRoom();

    protected override Vector3? Destination(AIController ai)
    {
        if (Controller is not CharacterUnitController { TargetController: not null } unit) return base.Destination(ai);
        var reach = ai.Targets.GetActionTriggerSize();
        var place = reach == Vector3.Zero ? unit.GetTargetPosition() : ai.Places.FindPlace(reach);
        var way = place - unit.Position;
        var ahead = way.Length() < LookAhead ? place : unit.Position + way.Normalized() * LookAhead;
        if ((ai.LeavePredictionMode && unit.IsAboutToInvadingPrediction())
            || (AIConditions.IsBossOnStage && unit.IsDangerous(ahead)))
        {
            ai.RequestInterruptCurrentActions(true);
            return null;
        }
        return place;
    }
}

/// <summary>Goes straight away from a place until it is far enough, or its time is up.</summary>
public abstract class RetreatCommandAction(MoveType moveType) : CommandAction<UnitController>
{
    [Field] public MoveType Type { get; set; } = moveType;
    [Field] public float LimitTime { get; set; }
    [Field] public float TargetDistance { get; set; }

    protected virtual Vector3? From => Controller.TargetController?.Position;

    protected override void Order() => Controller.DisableAutoDirection = true;

    protected override void Watch()
    {
        if (Elapsed < LimitTime && Controller.Position - From is { } away && away.Length() <= TargetDistance)
        {
            Move(Type == MoveType.Run,
                away == Vector3.Zero ? Navigation.GetCenterPositionOfWalkingArea() - Controller.Position : away);
        }
        else
        {
            Finish();
        }
    }

    protected override void OnEnd() => Controller.DisableAutoDirection = false;
}

public sealed class UnitRunAwayFromTargetCommandAction() : RetreatCommandAction(MoveType.Run);

public sealed class UnitWalkAwayFromTargetCommandAction() : RetreatCommandAction(MoveType.Walk);

public sealed class UnitAwayFromEdgeCommandAction() : RetreatCommandAction(MoveType.Walk)
{
    // From a little beyond the edge, so that one who stands on it has a way to go.
    protected override Vector3? From => AiController?.Conditions.Edge is { } edge ? edge.Position - edge.Normal * 0.05f : null;
}
