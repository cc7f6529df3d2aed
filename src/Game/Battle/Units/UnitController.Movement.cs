namespace Tarnel.Battle;

// Velocities count in metres per 1/60 s.
public abstract partial class UnitController
{
    /// <summary>The stage is seen from the side, so moves into its depth are this much faster.</summary>
    public const float DepthSpeed = 1.4f;

    internal Direction PreviousDirection;
    internal Vector3 Inertia;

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

    public void SetPosition(Vector3 position) => Transform.Position = position;

    /// <summary>Turns the push of the last hit into inertia.</summary>
    public virtual void ImpactMove()
    {
        var direction = Parameters.ImpactDirection;
        var inertia = direction * new Vector3(this.ImpactSpeedX, this.ImpactSpeedY, this.ImpactSpeedX) * this.ImpactRatio;
        if (UnitState == UnitState.Dead && IsAirDamage && inertia == Vector3.Zero) return;
        if (UnitState == UnitState.Dead && !IsAirDamage)
        {
            inertia.X = direction.X * Math.Max(this.ImpactSpeedX, this.MinLimitImpactSpeedX) * this.ImpactRatio;
            inertia.Y = direction.Y * Math.Max(this.ImpactSpeedY, this.MinLimitImpactSpeedY) * this.ImpactRatio;
        }
        IsAirDamage |= inertia.Y > 0 || Position.Y > 0;
        Inertia = inertia;
    }

    public virtual void UpdatePrevPosition()
    {
        PrevPosition = Position;
        UnitGround?.Transform.Position = Position with { Y = 0 };
    }
}
