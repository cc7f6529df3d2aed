namespace Tarnel.Battle;

/// <summary>
/// Walks or runs for as long as commands keep coming, with a short animation for starting and turning.
/// </summary>
public abstract class MoveStateAction<TUnit> : StateAction<TUnit> where TUnit : UnitController
{
    private const float DistanceThreshold = 1, SyncRemoteBreakTime = 1;

    private AnimationType? _gait;
    private Vector3 _targetPosition, _previousPosition;
    private float _stillTime;

    protected MoveParamType ParamType { get; set; }
    protected Vector3 Heading { get; set; }

    /// <summary>Whether a move to a place has come near it, or has passed it.</summary>
    protected bool HasArrived => ParamType == MoveParamType.Absolute && _targetPosition - Controller.Position is var way
        && (Vector3.Dot(way, Heading) < 0 || way.Length() <= Math.Max(Controller.Status.Speed, DistanceThreshold));

    protected virtual bool IsOver => ParamType switch
    {
        MoveParamType.SyncRemote => _stillTime > SyncRemoteBreakTime,
        MoveParamType.Relative => Command?.State != UnitState.Move,
        _ => false,
    };

    protected override void OnStart()
    {
        (_gait, _stillTime, ParamType) = (null, 0, MoveParamType.Relative);
        Steer();
        var start = Vector3.Dot(Controller.DirectionVector, Heading) >= 0
            ? AnimationType.PreMoveForward
            : AnimationType.PreMoveBackward;
        if (Controller.HasAnimation(start)) Play(start);
        else PlayGait();
    }

    protected override void OnExecute()
    {
        Steer();
        if (Controller.UnitState != UnitState.Move) return;
        _stillTime = Controller.Position == _previousPosition ? _stillTime + FrameTime : 0;
        if (IsOver && !Controller.IsForceMove)
        {
            Controller.SetIdleState();
            return;
        }
        if (_gait is not null || Animator.IsPaused) PlayGait();
        Controller.Run(Heading, HasArrived ? 0 : Controller.Status.Speed, updateDirection: true);
        _previousPosition = Controller.Position;
        if (!Controller.IsTurn) return;
        _gait = null;
        const AnimationType about = AnimationType.PreMoveBackward;
        Play(Controller.HasAnimation(about) ? about : AnimationType.Turn);
    }

    /// <summary>It glides out of the move, unless a hit has ended that.</summary>
    protected override void OnEnd()
    {
        if (ParamType == MoveParamType.SyncRemote || Controller.IsAirDamage || !Controller.Object.IsActive) return;
        Controller.SetInertia(Heading * Controller.Status.Speed);
    }

    protected virtual void Steer()
    {
        if (Command is not { State: UnitState.Move } command) return;
        (ParamType, _targetPosition) = ((MoveParamType)command.IntValue, command.VectorValue);
        Controller.Status.IsRun = command.BoolValue;
        Controller.Status.Speed = ParamType == MoveParamType.SyncRemote ? 0 : command.FloatValue;
        Heading = ParamType == MoveParamType.Absolute
            ? ((_targetPosition - Controller.Position) with { Y = 0 }).Normalized()
            : command.VectorValue with { Y = 0 };
    }

    private void PlayGait()
    {
        var gait = Controller.Status.IsRun ? AnimationType.Run : AnimationType.Walk;
        if (gait != _gait) Play(gait, loops: true);
        _gait = gait;
    }
}

public sealed class EnemyMoveStateAction : MoveStateAction<EnemyUnitController>
{
    protected override bool IsOver => base.IsOver || HasArrived;
}

/// <summary>Also runs by itself into the range of a command that has been kept back.</summary>
public sealed class CharacterMoveStateAction : MoveStateAction<CharacterUnitController>
{
    private const float LongestJam = 0.5f, Progress = 0.2f;

    private float _jamTime;
    private Vector3 _jamPlace;
    private UnitController? _inTheWay;

    /// <summary>Where it gets past whom it can't strike in its target's place.</summary>
    private Vector3? _wayRound;

    /// <summary>How far it was from its target when one whom it was to pass has last stopped it.</summary>
    private readonly Dictionary<UnitController, float> _stops = [];

    protected override bool IsOver => base.IsOver && !Controller.HasAutoRunReservedStateCommand();

    protected override void OnExecute()
    {
        if (Controller.IsActiveInput && AiController is not { AutoModeEnabled: true })
        {
            Controller.SelectDirectionTarget();
        }
        base.OnExecute();
    }

    protected override void OnEnd()
    {
        Controller.ClearAutoRunReservedStateCommand();
        (_jamTime, _inTheWay, _wayRound) = (0, null, null);
        _stops.Clear();
        base.OnEnd();
    }

    protected override void Steer()
    {
        var unit = Controller;
        if (Command is { } command && !(command.State == UnitState.Move && unit.IsLedToTarget(command.VectorValue)))
        {
            unit.ClearAutoRunReservedStateCommand();
        }
        if (unit.AutoRunReservedStateCommand is null)
        {
            base.Steer();
            return;
        }
        // Who runs at an enemy doesn't arrive there alone.
        if (unit is { IsPlayerCharacter: true, TargetController.IsEnemy: true }) BattleManager.Instance?.Lead();
        if (_wayRound is { } aside && Vector3.Distance(aside, unit.Position) < unit.RunSpeed * UnitController.DepthSpeed)
            _wayRound = null;
        var isStuck = FindWhoJamsIt() is { } inTheWay && !GetPast(inTheWay);
        if (isStuck || !unit.HasTarget() || unit.IsTargetWithin(unit.AutoRunThreshold))
        {
            // Else it would run on.
            if (isStuck) unit.AutoRunReservedStateCommand!.IsForceChange = true;
            unit.DoAutoRunReservedStateCommand();
            unit.SetUnitState(UnitState.Wait);
            return;
        }
        var corner = Navigation.GetNextCorner(
            unit.Position, _wayRound ?? unit.GetAttackTargetPosition(unit.AutoRunThreshold));
        (ParamType, Heading) = (MoveParamType.Relative, ((corner - unit.Position) with { Y = 0 }).Normalized());
        (unit.Status.IsRun, unit.Status.Speed) = (true, unit.RunSpeed);
    }

    /// <summary>Whom it has run against for too long. It is pushed back each time, so it isn't always in contact.</summary>
    private UnitController? FindWhoJamsIt()
    {
        _inTheWay = Controller.CollidingUnitController ?? _inTheWay;
        Controller.CollidingUnitController = null;
        if (Vector3.Distance(Controller.Position, _jamPlace) > Progress)
            (_jamPlace, _jamTime, _inTheWay) = (Controller.Position, 0, null);
        return (_jamTime += FrameTime) > LongestJam ? _inTheWay : null;
    }

    /// <summary>
    /// What stands between it and its target is struck in the target's place, or passed where the target stays. False where
    /// neither can be done: then it strikes where it is.
    /// </summary>
    private bool GetPast(UnitController inTheWay)
    {
        _jamTime = 0;
        if (Controller.TargetController != inTheWay)
        {
            Controller.SelectAttackTarget(inTheWay);
            if (Controller.TargetController == inTheWay) return true;
        }
        var distance = Vector3.Distance(Controller.Position, Controller.GetTargetPosition());
        var leadsNowhere = _wayRound is not null
            || distance > _stops.GetValueOrDefault(inTheWay, float.MaxValue) - Progress;
        _stops[inTheWay] = distance;
        _wayRound = leadsNowhere ? null : Controller.FindWayRound(inTheWay, Heading);
        return _wayRound is not null;
    }
}

/// <summary>A quick hop; backwards unless it leads the way that the unit faces.</summary>
public class UnitStepStateAction : StateAction<UnitController>
{
    protected Vector3 Heading { get; set; }
    protected float Speed { get; set; }

    protected override void OnStart()
    {
        if (Command is not { } command)
        {
            Controller.SetIdleState();
            return;
        }
        Heading = command.VectorValue;
        var isForward = Vector3.Dot(Controller.DirectionVector, Heading) > 0;
        Speed = isForward ? Controller.StepForwardSpeed : Controller.StepBackwardSpeed;
        Play(isForward ? AnimationType.StepForward : AnimationType.StepBackward);
    }

    protected override void OnExecute()
    {
        if (Animator.IsPaused) Controller.SetIdleState();
        else Controller.Move(Steer(Heading * Speed));
    }

    protected override void OnEnd() => Controller.DisableMove = false;

    protected virtual Vector3 Steer(Vector3 pace) => pace;
}

/// <summary>Its recovery can be cut short. A whip's step pulls the character to a place.</summary>
public sealed class CharacterStepStateAction : UnitStepStateAction
{
    protected override void OnStart()
    {
        if (Command is not { BoolValue: true } pull)
        {
            if (Controller is CharacterUnitController { IsPlayerCharacter: true } leader)
                BattleManager.Instance?.CallAside(leader);
            base.OnStart();
            return;
        }
        Heading = Controller.DirectionVector;
        Speed = Vector3.Distance(Controller.Position, pull.VectorValue) / (Settings?.WhipStepMoveFrameCount ?? 1);
        Play(AnimationType.StepWhip);
    }

    protected override void OnExecute()
    {
        var isWanted = Controller is CharacterUnitController { HasBufferedCommand: true }
            || Command?.State == UnitState.Move;
        if (Controller.DisableMove && isWanted) Controller.SetIdleState();
        else base.OnExecute();
    }

    protected override Vector3 Steer(Vector3 pace) =>
        Controller is CharacterUnitController unit ? unit.PastLargeEnemies(pace) : pace;

    protected override void OnEnd()
    {
        base.OnEnd();
        Controller.ClearAttackTriggers();
    }
}
