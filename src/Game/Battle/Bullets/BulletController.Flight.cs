/*
 * Moves a bullet by its row's speed and acceleration, and bends its course towards a target or
 * back to its owner. SetStartPosition and SetTargetTransform supply the data of a shot,
 * ResetFlight loads the launch speed, and UpdateStartDirection aims it once when the shot is
 * fired. In each step of the flight the homing methods turn _speed first and UpdatePosition then
 * spends it. _speed is already mirrored by the facing, while the row's values are not.
 */
namespace Tarnel.Battle;

// Speeds count in metres a second; rows have them for a shot to the right.
public sealed partial class BulletController
{
    private Vector3 _speed, _startPosition;
    /// <summary>
    /// The first serves the aim at launch and the tracking by the target sign. It outlasts the
    /// second, which homing drops once a limit is passed.
    /// </summary>
    private Transform? _targetTransform, _homingTargetTransform, _homingOwnerTransform;
    private float _homingElapsedTime, _homingOwnerElapsedTime;

    /// <summary>What ends it at its owner; it is switched on when the bullet turns back.</summary>
    [Field] public BulletDisappearTrigger? DisappearTrigger { get; set; }

    public Vector3 Speed => _speed;
    public bool IsHomingBullet => _row.HomingAngleSpeed > 0;
    public bool IsHomingOwnerBullet => _row.IsHomingOwner;
    public bool IsHomingEnable => _homingTargetTransform is { Object.IsDestroyed: false };
    public bool IsHomingOwnerEnable => _homingOwnerTransform is { Object.IsDestroyed: false };

    /// <summary>On the ground.</summary>
    public float DistanceFromStartPoint => (Position - _startPosition).Flat().Length();

    public Vector3 GetOriginalSpeed() => new(_row.SpeedX, _row.SpeedY, _row.SpeedZ);
    public Vector3 GetSpeed() => GetOriginalSpeed().Facing(Direction);
    public Vector3 GetAccelerate() =>
        new Vector3(_row.AccelerateX, _row.AccelerateY, _row.AccelerateZ).Facing(Direction);

    public void SetStartPosition(Vector3 position)
    {
        SetPosition(_startPosition = position);
        PlaceShadow();
    }

    public void SetTargetTransform(Transform? target) => _targetTransform = _homingTargetTransform = target;
    public void ClearHomingTarget() => _homingTargetTransform = null;
    [Spare] public void ClearHomingOwner() => _homingOwnerTransform = null;

    /// <summary>
    /// Rounding can push the dot product of two unit vectors past 1, where Acos gives NaN; the
    /// clamp prevents that.
    /// </summary>
    private static float DegreesBetween(Vector3 a, Vector3 b) =>
        float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(a.Normalized(), b.Normalized()), -1, 1)));

    /// <summary>A turn in the plane of two directions; between opposite ones it goes round to the side.</summary>
    private static Quaternion Turn(Vector3 from, Vector3 towards, float degrees)
    {
        var axis = Vector3.Cross(from, towards).Normalized();
        return Quaternion.CreateFromAxisAngle(axis == Vector3.Zero ? Vector3.UnitY : axis,
            float.DegreesToRadians(degrees));
    }

    private Vector3 PlaceOf(Transform target) => _row.GroundTarget ? target.Position with { Y = 0 } : target.Position;

    /// <summary>
    /// Row, owner and facing must be set before this, since GetSpeed mirrors by the facing. Target
    /// and start position are left as they are.
    /// </summary>
    private void ResetFlight()
    {
        (_speed, _homingElapsedTime, _homingOwnerElapsedTime) = (GetSpeed(), 0, 0);
        _homingOwnerTransform = Owner?.ModelCenterTransform ?? Owner?.Transform;
        DisappearTrigger?.Object.ActiveSelf = false;
    }

    /// <summary>
    /// Turns the row's launch towards a target inside its cone, keeping the rise that it was designed with.
    /// </summary>
    private void UpdateStartDirection(Vector3 shotDirection)
    {
        var (level, upright) = (_row.AdjustAngleZ, _row.AdjustAngleY);
        if (_targetTransform is null || (level <= 0 && upright <= 0))
        {
            // With no target or no cone, the caller's direction replaces the heading only; the
            // length of the row's speed stays.
            if (shotDirection != Vector3.Zero) _speed = shotDirection.Normalized() * _speed.Length();
            return;
        }
        var (way, ahead) = (PlaceOf(_targetTransform) - Position, DirectionVector);
        // A cone is centred on the facing and its angle is the full width: 60 accepts a target
        // less than 30 degrees to either side. Outside it the row's launch stands.
        if (level > 0 && DegreesBetween(ahead, way with { Y = 0 }) >= level / 2) return;
        if (upright > 0 && DegreesBetween(ahead, way with { Z = 0 }) >= upright / 2) return;
        // An axis without a cone is taken out of the aim, so the target's height or depth counts
        // only where the row adjusts for it.
        way *= new Vector3(1, upright > 0 ? 1 : 0, level > 0 ? 1 : 0);
        // Applies the rotation from facing to launch to the aim. With a facing of (1, 0, 0) and a
        // launch of (3, 4, 0), that is about 53 degrees at length 5; a target straight ahead gives
        // (0.6, 0.8, 0) * 5, the same launch again.
        _speed = Vector3.Transform(way.Normalized(), Turn(ahead, _speed, DegreesBetween(ahead, _speed)))
            * _speed.Length();
    }

    private void UpdatePosition()
    {
        var accelerate = GetAccelerate();
        // Uses the speed from before this step, with the acceleration's share added as half its
        // value times the step squared; _speed must therefore be raised only afterwards.
        var position = Position + _speed * Step + accelerate * (Step * Step / 2);
        // A step that would end at -0.2 ends at 0, which UpdateWait takes as landed.
        position.Y = MathF.Max(position.Y, 0);
        if (_row.SyncOwnerZ && Owner is { } owner) position.Z = owner.Position.Z;
        SetPosition(position);
        _speed += accelerate * Step;
        PlaceShadow();
        UpdateBinderTransform();
    }

    private void UpdateHoming()
    {
        if (!IsHomingBullet || !IsHomingEnable) return;
        _homingElapsedTime += Step;
        var way = PlaceOf(_homingTargetTransform!) - Position;
        var angle = DegreesBetween(_speed, way);
        // Passing a limit drops the target instead of pausing the chase. The bullet flies on
        // without it, and may turn to its owner from then on.
        if (Exceeds(DistanceFromStartPoint, _row.HomingOutLength) || Exceeds(_homingElapsedTime, _row.HomingOutTime)
            || Exceeds(angle, _row.HomingOutAngle))
        {
            ClearHomingTarget();
            return;
        }
        // The row has degrees a frame.
        var turn = Turn(_speed, way, MathF.Min(angle, _row.HomingAngleSpeed));
        // The length goes back to the row's, so speed gained by acceleration doesn't pile up while
        // homing.
        _speed = Vector3.Transform(_speed.Normalized(), turn) * GetOriginalSpeed().Length();
    }

    private void UpdateHomingOwner()
    {
        if (!IsHomingOwnerBullet || (IsHomingBullet && IsHomingEnable) || !IsHomingOwnerEnable) return;
        // This time runs only while no target is homed on. Exceeds is false for a limit of 0, so
        // the return needs a begin time above 0.
        if (!Exceeds(_homingOwnerElapsedTime += Step, _row.HomingOwnerBeginTime)) return;
        _speed = (_homingOwnerTransform!.Position - Position).Normalized() * GetOriginalSpeed().Length();
        // An active trigger means that the return has already begun. Without this check ClearHit
        // would run in each step, and the same units could be hit again and again.
        if (DisappearTrigger is not { Object.ActiveSelf: false }) return;
        DisappearTrigger.Object.ActiveSelf = true;
        // The way back is a blow of its own.
        ClearHit();
    }

    /// <summary>A limit of 0 is none.</summary>
    private static bool Exceeds(float value, float limit) => limit > 0 && value > limit;
}
