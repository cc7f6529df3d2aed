using System.Numerics;

namespace Tarnel.Battle;

// Velocities count in metres per 1/60 s.
public abstract partial class UnitController
{
    /// <summary>The stage is seen from the side, so moves into its depth are this much faster.</summary>
    public const float DepthSpeed = 1.4f;

    private const float AutoZMoveAngle = 45;
    private const float FallbackGravity = -0.01f, FallbackFriction = 0.025f;

    private Direction _previousDirection;
    private Vector3 _inertia;

    [Field] public Direction Direction { get; set; }
    public Vector3 DirectionVector => Direction == Direction.Left ? -Vector3.UnitX : Vector3.UnitX;
    public Vector3 PrevPosition { get; protected set; }
    public bool IsAirDamage { get; set; }
    public bool IgnoreStageWall { get; set; }

    /// <summary>Whether the moves of its timelines bend towards its target, and by how many degrees at most.</summary>
    public bool ZMoveEnable { get; set; }
    public int ZMoveAngleOverwrite { get; set; }

    public bool IsChangeAnimationTrackBind { get; set; }
    public bool DisableRootMotion { get; set; }
    public bool DisableMoveInternal { get; set; }
    public bool DisableInertiaMove { get; set; }
    public bool DisableDirectionSupport { get; set; }

    /// <summary>A running action keeps it from turning to its target.</summary>
    public bool DisableAutoDirection { get; set; }

    public Action? OnDirectionUpdated { get; set; }

    /// <summary>Set where somebody else turns it, to any side: it is then never mirrored.</summary>
    public Action<Vector3>? Turned { get; set; }

    public float RunSpeed => Slowed(Motion.RunSpeed);
    public float WalkSpeed => Slowed(Motion.WalkSpeed);
    public float StepForwardSpeed => Slowed(Motion.StepForwardSpeed);
    public float StepBackwardSpeed => Slowed(Motion.StepBackwardSpeed);
    public float ImpactRatio => VALUE_HUNDRED_DIVID * Motion.ImpactRatio;
    public float ImpactSpeedX => ImpactSpeed(Parameters.ImpactX);
    public float ImpactSpeedY => ImpactSpeed(Parameters.ImpactY);
    public float MinLimitImpactSpeedX => ImpactSpeed(Settings?.MinLimitDieImpactX ?? 0);
    public float MinLimitImpactSpeedY => ImpactSpeed(Settings?.MinLimitDieImpactY ?? 0);
    public float DownTime => VALUE_THOUSAND_DIVID * Motion.DownTime;

    private UnitMotionData Motion => Parameters.Origin.MotionData;

    /// <summary>The sixtieths of a second that this frame lasts for it.</summary>
    private float Frames => BattleClocks.BattleDeltaTime * TimeScale * 60;

    /// <summary>Where a hit pushes a unit.</summary>
    public static Vector3 ImpactDirection(
        ImpactType type, Vector3 self, Vector3 attacker, Direction attackerDirection, Vector3 damagePosition) =>
        type switch
        {
            ImpactType.Direction => attackerDirection == Direction.Left ? -Vector3.UnitX : Vector3.UnitX,
            ImpactType.Radial => ((self - damagePosition) with { Y = 0 }).Normalized(),
            ImpactType.Normal => self.X > attacker.X ? Vector3.UnitX : -Vector3.UnitX,
            _ => Vector3.Zero,
        };

    public void Move(Vector3 velocity)
    {
        if (DisableMove) return;
        // One who is thrown keeps falling, or it would hang in the air.
        _inertia = IsAirDamage ? _inertia with { X = 0, Z = 0 } : Vector3.Zero;
        MoveInternal(velocity);
    }

    public void MoveInternal(Vector3 velocity)
    {
        if (DisableMoveInternal || velocity == Vector3.Zero) return;
        SetPositionOnSafe(Position + velocity * new Vector3(1, 1, DepthSpeed) * Frames);
    }

    /// <summary>The one place where walls stop a unit and the ground ends its fall.</summary>
    public void SetPositionOnSafe(Vector3 target)
    {
        if (!IgnoreStageWall && StageManager.Instance is { } stage)
        {
            target = stage.GetSafePosition(Position, target) with { Y = target.Y };
        }
        if (MathF.Floor(target.Y * 100) <= 0 && _inertia.Y < 0) (IsAirDamage, _inertia, target.Y) = (false, default, 0);
        SetPosition(target);
    }

    public void SetPosition(Vector3 position) => Transform.Position = position;
    public void ResetY() => SetPosition(Position with { Y = 0 });
    public void SetInertia(Vector3 inertia) => _inertia = inertia;

    public void Walk(Vector3 direction, float speed, bool updateDirection)
    {
        if (updateDirection) UpdateDirectionForMove(direction);
        Move(direction * speed);
    }

    public void Run(Vector3 direction, float speed, bool updateDirection) => Walk(direction, speed, updateDirection);
    public void StepForward() => StepForward(DirectionVector);
    public void StepForward(Vector3 direction) => Move(direction * StepForwardSpeed);
    public void StepBackward() => StepBackward(-DirectionVector);
    public void StepBackward(Vector3 direction) => Move(direction * StepBackwardSpeed);
    public void StepWhip(Vector3 direction, float speed) => Move(direction * speed);

    /// <summary>Moves by thousandths: ahead, up and into the depth.</summary>
    public void MoveForTimeline(int forward, int up, int depth)
    {
        if (forward > 0 && RoomAhead() == 0) forward = 0;
        var velocity = new Vector3(DirectionVector.X * forward, up, depth) * VALUE_THOUSAND_DIVID;
        Move(BendsTo(out var target) ? target * velocity.Length() : velocity);
    }

    /// <summary>Only the way along x counts: the figure's turn to the camera must not lead it into the depth.</summary>
    public void OnRootMotionMove(Vector3 rootPosition, Vector3 delta)
    {
        // Neither the jump to another animation nor a turn is motion.
        var isJump = TimelineAnimator.IsChanged || IsChangeAnimationTrackBind || Direction != _previousDirection;
        _previousDirection = Direction;
        if (DisableRootMotion || DisableMoveInternal || isJump || delta == Vector3.Zero) return;
        var ahead = delta.X * DirectionVector.X;
        if (ahead > 0) ahead = MathF.Min(ahead, RoomAhead());
        var way = ahead > 0 && BendsTo(out var target) ? target : DirectionVector;
        SetPositionOnSafe(Position + way * ahead + Vector3.UnitY * delta.Y);
    }

    /// <summary>Turns the push of the last hit into inertia.</summary>
    public virtual void ImpactMove()
    {
        var direction = Parameters.ImpactDirection;
        var inertia = direction * new Vector3(ImpactSpeedX, ImpactSpeedY, ImpactSpeedX) * ImpactRatio;
        if (UnitState == UnitState.Dead && IsAirDamage && inertia == Vector3.Zero) return;
        if (UnitState == UnitState.Dead && !IsAirDamage)
        {
            inertia.X = direction.X * Math.Max(ImpactSpeedX, MinLimitImpactSpeedX) * ImpactRatio;
            inertia.Y = direction.Y * Math.Max(ImpactSpeedY, MinLimitImpactSpeedY) * ImpactRatio;
        }
        IsAirDamage |= inertia.Y > 0 || Position.Y > 0;
        _inertia = inertia;
    }

    public bool IsRiseDamage() => IsAirDamage && _inertia.Y > 0;
    public bool IsFallDamage() => IsAirDamage && _inertia.Y < 0;
    public void ResetImpact() => Parameters.ImpactX = Parameters.ImpactY = 0;

    public void SetDirection(Direction direction)
    {
        Direction = direction;
        UpdateDirectionScale();
    }

    /// <summary>The model follows with the next animation.</summary>
    public void SwitchDirection() => Direction = Direction == Direction.Left ? Direction.Right : Direction.Left;

    /// <summary>A way straight into the depth keeps the facing.</summary>
    public void UpdateDirectionForMove(Vector3 direction)
    {
        var facing = direction.X == 0 ? Direction : Facing(direction.X);
        Status.IsTurn = facing != Direction;
        SetDirection(facing);
        Turned?.Invoke(direction);
    }

    public void UpdateDirection(Vector3 direction) => UpdateDirectionForMove(direction);

    /// <summary>Faces where a hit came from.</summary>
    public void UpdateDirectionForImpact(Vector3 impact) =>
        SetDirection(impact.X > 0 ? Direction.Left : Direction.Right);

    public void DirectionToTarget()
    {
        if (HasTarget()) Direction = Facing(GetTargetPosition().X - Position.X);
    }

    public void AutoDirection(bool force)
    {
        if ((DisableDirectionSupport && !force) || TargetController is null) return;
        SetDirection(Facing(GetTargetDirection().X));
        OnDirectionUpdated?.Invoke();
    }

    public bool NeedDirectionToTarget() => !DisableDirectionSupport && !DisableAutoDirection && HasTarget()
        && Direction != Facing(GetTargetPosition().X - Position.X);

    public void UpdateDirectionScale()
    {
        var scale = Transform.LocalScale;
        if (Turned is null && scale.X * DirectionVector.X < 0) Transform.LocalScale = scale with { X = -scale.X };
    }

    public virtual void UpdatePrevPosition()
    {
        PrevPosition = Position;
        UnitGround?.Transform.Position = Position with { Y = 0 };
    }

    private static Direction Facing(float x) => x > 0 ? Direction.Right : Direction.Left;

    private float Slowed(int thousandths) =>
        (AilmentEfficacyController?.EfficacyValue(EfficacyAilmentType.Slow) ?? 1) * thousandths * VALUE_THOUSAND_DIVID;

    private float ImpactSpeed(int thousandths) => VALUE_THOUSAND_DIVID * thousandths * ImpactRatio;

    /// <summary>How far its own moves may take it towards its target; without end where it has no stand there.</summary>
    private float RoomAhead() => TargetController is { } target && FindStand(target) is { } stand
        ? MathF.Max(0, (stand.X - Position.X) * DirectionVector.X)
        : float.PositiveInfinity;

    private bool BendsTo(out Vector3 target)
    {
        target = !ZMoveEnable ? default
            : TargetController is { } unit && FindStand(unit) is { } stand
                ? ((stand - Position) with { Y = 0 }).Normalized()
                : GetTargetDirection();
        var limit = ZMoveAngleOverwrite >= 1 ? ZMoveAngleOverwrite : AutoZMoveAngle;
        return target != Vector3.Zero
            && Vector3.Dot(target, DirectionVector) >= MathF.Cos(float.DegreesToRadians(limit)) - 1e-6f;
    }

    private void UpdateInertiaMove()
    {
        if (DisableInertiaMove || IsHitStop || (_inertia == Vector3.Zero && !IsAirDamage)) return;
        if (IsAirDamage) _inertia.Y += (Settings?.Gravity ?? FallbackGravity) * Frames;
        MoveInternal(_inertia);
        if (IsAirDamage) return;
        var friction = (Settings?.Friction ?? FallbackFriction) * Frames;
        _inertia.X -= Math.Clamp(_inertia.X, -friction, friction);
        _inertia.Z -= Math.Clamp(_inertia.Z, -friction, friction);
    }
}
