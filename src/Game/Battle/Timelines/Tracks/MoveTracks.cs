namespace Tarnel.Battle;

/// <summary>Moves the unit by the weighted sum of its clips. Between them it holds the unit still.</summary>
public sealed class UnitMoveTrack : CustomTrack<UnitMoveClip, UnitMoveMixerBehaviour>;

/// <summary>Speeds in thousandths of a metre a frame.</summary>
public sealed class UnitMoveClip : BlendingClip
{
    [Field] public float Forward { get; set; }
    [Field] public float Up { get; set; }
    [Field] public float Depth { get; set; }
}

public sealed class UnitMoveMixerBehaviour : CustomMixer<UnitMoveClip>
{
    private ReceiverAction? _move;
    private Vector3 _sum;

    protected override void OnFrame()
    {
        if (Player.Delta == 0) return;
        _sum = Vector3.Zero;
        for (var i = 0; i < Inputs.Count; i++)
            _sum += Inputs[i].Weight * new Vector3(ClipAt(i).Forward, ClipAt(i).Up, ClipAt(i).Depth);
        Unit?.AddReceiverAction(_move ??= new ReceiverAction(Move));
    }

    private void Move() => Unit!.MoveForTimeline((int)_sum.X, (int)_sum.Y, (int)_sum.Z);
}

/// <summary>Takes the unit, within each clip, to where its target stood when the clip began.</summary>
public sealed class UnitMoveToTargetTrack : CustomTrack<UnitMoveToTargetClip, UnitMoveToTargetMixerBehaviour>;

public sealed class UnitMoveToTargetClip : BlendingClip
{
    [Field] public Vector3 SearchLength { get; set; }

    /// <summary>Turns once, at the start, and not again on the way.</summary>
    [Field] public bool FixDirection { get; set; }
}

public sealed class UnitMoveToTargetMixerBehaviour : CustomMixer<UnitMoveToTargetClip>
{
    private ReceiverAction? _walk;
    private Vector3 _targetPosition;
    private int _inputIndex;
    private float _speed;

    private Vector3 Way => (_targetPosition - Unit!.Position) with { Y = 0 };

    protected override void OnStart() => _inputIndex = -1;

    protected override void OnFrame()
    {
        if (Player.Delta == 0 || Unit is null) return;
        var input = 0;
        while (input < Inputs.Count && Inputs[input].Weight == 0) input++;
        if (input == Inputs.Count || (input > _inputIndex && !Aim(input, Unit))) return;
        Unit.AddReceiverAction(_walk ??= new ReceiverAction(Walk));
    }

    private bool Aim(int input, UnitController unit)
    {
        if (!unit.HasTarget()) return false;
        var clip = ClipAt(_inputIndex = input);
        _targetPosition = SearchLength.Clamp(unit.Position, unit.GetTargetPosition(), clip.SearchLength);
        _speed = Way.Length() / (float)(clip.Duration * Timeline.FrameRate);
        if (clip.FixDirection) unit.UpdateDirection(Way);
        return true;
    }

    // Having arrived, it would else step to and fro across the point and turn round in every frame.
    private void Walk()
    {
        if (_inputIndex < 0 || Way.Length() < _speed / 2) return;
        Unit!.Walk(Way.Normalized(), _speed, !ClipAt(_inputIndex).FixDirection);
    }
}

/// <summary>Bends the unit's moves towards its target.</summary>
public sealed class AutoZMoveTrack : CustomTrack<AutoZMoveClip, AutoZMoveMixerBehaviour>;

public sealed class AutoZMoveClip : TrackClip
{
    [Field] public bool Condition { get; set; } = true;

    /// <summary>Degrees at most; 0 for the unit's own.</summary>
    [Field] public int AutoZMoveAngle { get; set; }
}

public sealed class AutoZMoveMixerBehaviour : CustomMixer<AutoZMoveClip>
{
    protected override void OnFrame()
    {
        AutoZMoveClip? last = null;
        for (var i = 0; i < Inputs.Count; i++)
        {
            if (Inputs[i].IsActive && ClipAt(i).Condition) last = ClipAt(i);
        }
        Set(last);
    }

    protected override void OnStop() => Set(null);

    private void Set(AutoZMoveClip? clip)
    {
        Unit?.ZMoveEnable = clip is not null;
        Unit?.ZMoveAngleOverwrite = clip?.AutoZMoveAngle ?? 0;
    }
}

/// <summary>Lets the unit leave the floor; when the animation ends it is put back on it.</summary>
public sealed class IgnoreStageWallTrack : CustomTrack<TrackClip, IgnoreStageWallMixerBehaviour>;

public sealed class IgnoreStageWallMixerBehaviour : CustomMixer<TrackClip>
{
    private const float NearGround = 0.1f;

    protected override void OnFrame() => Unit?.IgnoreStageWall = Active is not null;

    protected override void OnStop()
    {
        if (Unit is null) return;
        Unit.IgnoreStageWall = false;
        if (!Unit.Object.IsActive || StageManager.Instance is not { } stage) return;
        Unit.SetPositionOnSafe(stage.GetNearestPosition(Unit.Position));
        if (Unit.Position.Y is > 0 and < NearGround) Unit.ResetY();
    }
}
