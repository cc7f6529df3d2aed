/*
 * Shows where a bullet is heading and where it will strike, and tells whether a place lies in its
 * danger. ResetLooks withdraws the requests for markers during Initialize, so they have to be set
 * between that and Shot. Shot brings up the target sign and the start of "Wait" the impact marker;
 * updates move them, and StopMarkers removes both when the flight ends. The hit tests read the
 * flags, positions and scales kept here, not the effects, and so work without a visible marker.
 */
namespace Tarnel.Battle;

// Its binders carry what is seen of it; all of them are mirrored with it. Its two markers on the ground are also what
// the party's AI steps out of.
public sealed partial class BulletController
{
    /// <summary>The radius of a marker at a scale of 1.</summary>
    public const float ImpactPointVfxSize = 2.3f;

    /// <summary>
    /// A null effect doesn't mean that no marker is active, since a row may name no effect; the
    /// flags below decide that.
    /// </summary>
    private VfxManager.Vfx? _targetSignVfx, _impactPointEffectVfx;
    private float _targetSignElapsedTime, _spin;
    private bool _isEnableTargetSignDanger, _showsTargetSign, _showsImpactPoint;

    public sealed record HitInfo(BulletController BulletController, SphereCollider? HitSphere, BoxCollider? HitBox);

    /// <summary>Flies with it, and with the row's "UseDirection" points its x where it goes.</summary>
    [Field] public SceneObject? VfxBulletBinderObject { get; set; }

    /// <summary>These stay at its start, at the target that it homes on, and at its owner.</summary>
    [Field] public SceneObject? VfxStartPointBinderObject { get; set; }
    [Field] public SceneObject? VfxEndPointBinderObject { get; set; }
    [Field] public SceneObject? VfxBulletOwnerRootBinderObject { get; set; }

    /// <summary>Spins, by the row's degrees a second; a thrown weapon rides on it.</summary>
    [Field] public SceneObject? EquipmentTransformObject { get; set; }
    [Field] public BulletGround? BulletGround { get; set; }

    public bool HasImpactPointEffect { get; set; }
    public Vector3 ImpactPointEffectScale { get; set; }
    public Vector3 ImpactPointEffectPosition { get; private set; }
    public float ImpactPointEffectRadius => ImpactPointEffectScale.X * ImpactPointVfxSize;

    public bool HasTargetSign { get; set; }
    public Vector3 TargetSignScale { get; set; }
    public Vector3 TargetSignPosition { get; set; }
    public float TargetSignRadius => TargetSignScale.X * ImpactPointVfxSize;

    /// <summary>Seconds; 0 shows it until the flight ends.</summary>
    public float TargetSignDurationTime { get; set; }

    /// <summary>Seconds in which sign and bullet stay on the target.</summary>
    public float TargetTrackingTime { get; set; }

    /// <summary>
    /// The danger lasts from Shot to Finish, even if the sign's duration has run out before. At a
    /// scale of 2 the radius is 4.6, so a margin of 0.5 covers what is nearer than 5.1.
    /// </summary>
    public bool HitTestTargetSign(Vector3 pos, float margin) =>
        _isEnableTargetSignDanger && Vector3.Distance(TargetSignPosition, pos) < TargetSignRadius + margin;

    /// <summary>
    /// Ends with the flight, as StopMarkers clears the flag; from landing on,
    /// HitTestGroundAttackBullet answers instead.
    /// </summary>
    public bool HitTestImpactPoint(Vector3 pos, float margin) =>
        _showsImpactPoint && Vector3.Distance(ImpactPointEffectPosition, pos) < ImpactPointEffectRadius + margin;

    /// <summary>The volume of a landed bullet that covers a place, balls before boxes.</summary>
    public HitInfo? HitTestGroundAttackBullet(Vector3 pos, float margin)
    {
        if (State != BulletState.Ground) return null;
        // Measured from the bullet's own position, not from the middle of each collider.
        var gap = Vector3.Abs(pos - Position);
        foreach (var trigger in AttackTriggers)
        {
            if (trigger.Collider is SphereCollider { IsRunning: true } ball
                && gap.Length() < ball.Bounds.Extents.X + margin)
                return new HitInfo(this, ball, null);
        }
        foreach (var trigger in AttackTriggers)
        {
            // Height is left out for boxes. Half sizes of 2 and 1 with a margin of 0.5 cover gaps
            // up to 2.5 along x and 1.5 along z, edges included.
            if (trigger.Collider is BoxCollider { IsRunning: true, Bounds.Extents: var half } box
                && gap.X <= half.X + margin && gap.Z <= half.Z + margin)
            {
                return new HitInfo(this, null, box);
            }
        }
        return null;
    }

    /// <summary>Where it is going to land.</summary>
    public Vector3 CalcGroundImpactPoint()
    {
        // A homing bullet bends its course, so the arc below can't foretell its landing; the
        // ground under the target is taken.
        if (IsHomingBullet && IsHomingEnable) return _homingTargetTransform!.Position with { Y = 0 };
        var (height, rise, accelerate) = (Position.Y, _speed.Y, GetAccelerate());
        // Solves height + rise * t + accelerate * t * t / 2 = 0 for the later root. A height of
        // 10, a rise of 5 and an acceleration of -10 give (-5 - 15) / -10 = 2 seconds. Without
        // vertical acceleration, a fall of 3 from a height of 6 takes 2 seconds too. The cases
        // left over take 0, which is the point straight below the bullet.
        var time = height <= 0 ? 0
            : accelerate.Y < 0 ? (-rise - MathF.Sqrt(rise * rise - 2 * accelerate.Y * height)) / accelerate.Y
            : accelerate.Y == 0 && rise < 0 ? height / -rise
            : 0;
        return (Position + _speed * time + accelerate * (time * time / 2)) with { Y = 0 };
    }

    protected override void OnLateUpdate()
    {
        VfxStartPointBinderObject?.Transform.Position = _startPosition;
        if (IsHomingEnable) VfxEndPointBinderObject?.Transform.Position = PlaceOf(_homingTargetTransform!);
        if (Owner is { } owner) VfxBulletOwnerRootBinderObject?.Transform.Position = owner.Position;
    }

    private void ResetLooks()
    {
        (HasImpactPointEffect, HasTargetSign, TargetTrackingTime, _spin) = (false, false, 0, 0);
        // The requests above are cleared first, since a bullet without a shadow can have markers
        // as well.
        if (BulletGround is null) return;
        BulletGround.Transform.LocalPosition = BulletGround.Transform.LocalPosition with { Z = _row.ShadowOffsetZ };
        BulletGround.Transform.LocalScale = new Vector3(_row.ShadowScale);
        BulletGround.SetShadow(_row.EnableShadow);
    }

    /// <summary>
    /// Undoes the bullet's height: at 3 above the ground, the local -3 brings the shadow back to 0.
    /// </summary>
    private void PlaceShadow() =>
        BulletGround?.Transform.LocalPosition = BulletGround.Transform.LocalPosition with { Y = -Position.Y };

    private void UpdateBinderTransform()
    {
        var tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(_row.AdjustAngleX));
        // The speed is mirrored back by Facing because the binders are mirrored along with the
        // bullet; otherwise the facing would count twice. Without a direction to follow, the x
        // axis gives a turn of 0 degrees.
        var way = _row.UseDirection && _speed != Vector3.Zero ? _speed.Facing(Direction) : Vector3.UnitX;
        var heading = Turn(Vector3.UnitX, way, DegreesBetween(Vector3.UnitX, way));
        // The right-hand rotation acts first, so the bullet tilts about its own x axis before that
        // axis is pointed along the flight.
        VfxBulletBinderObject?.Transform.LocalRotation = heading * tilt;
        VfxStartPointBinderObject?.Transform.LocalRotation = heading;
        // Adds up over the updates: 360 degrees a second come to a quarter turn after 0.25
        // seconds.
        _spin += float.DegreesToRadians(_row.RotationSpeedZ) * Step;
        EquipmentTransformObject?.Transform.LocalRotation = tilt * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, _spin);
    }

    private void PlayTargetSign()
    {
        (_showsTargetSign, _isEnableTargetSignDanger, _targetSignElapsedTime) = (true, true, 0);
        _targetSignVfx = PlayMarker(TargetSignScale, TargetSignPosition);
    }

    private void UpdateTargetSign()
    {
        // Once the duration has taken the sign away, tracking stops too: with 2 seconds of
        // tracking and a duration of 1.5, the bullet follows for about 1.5.
        if (!_showsTargetSign) return;
        _targetSignElapsedTime += Step;
        if (_targetSignElapsedTime < TargetTrackingTime && _targetTransform is { Object.IsDestroyed: false } target)
        {
            // Moves the bullet itself, also during the delay, so that it starts its flight from
            // where the target stands by then.
            SetPosition(target.Position);
            Place(_targetSignVfx, target.Position);
        }
        if (Exceeds(_targetSignElapsedTime, TargetSignDurationTime))
            StopMarker(ref _targetSignVfx, out _showsTargetSign);
    }

    private void PlayGroundImpactEffect()
    {
        (_showsImpactPoint, ImpactPointEffectPosition) = (true, CalcGroundImpactPoint());
        _impactPointEffectVfx = PlayMarker(ImpactPointEffectScale, ImpactPointEffectPosition);
    }

    private void UpdateGroundImpactPoint()
    {
        // Worked out anew in each step, as homing and acceleration change the landing point during
        // flight.
        if (_showsImpactPoint) Place(_impactPointEffectVfx, ImpactPointEffectPosition = CalcGroundImpactPoint());
    }

    private void StopMarkers()
    {
        StopMarker(ref _targetSignVfx, out _showsTargetSign);
        StopMarker(ref _impactPointEffectVfx, out _showsImpactPoint);
        BulletGround?.SetShadow(false);
    }

    private VfxManager.Vfx? PlayMarker(Vector3 scale, Vector3 position)
    {
        // An effect id of 0 plays nothing, and the null passes harmlessly through the calls below.
        // Sign and impact marker share this id.
        var marker = _row.ImpactPointEffectId == 0 ? null : this.PlayVfx(_row.ImpactPointEffectId);
        marker?.VfxInstance?.Transform.LocalScale = scale;
        Place(marker, position);
        return marker;
    }

    private static void Place(VfxManager.Vfx? marker, Vector3 position) =>
        marker?.VfxInstance?.Transform.Position = position;

    private static void StopMarker(ref VfxManager.Vfx? marker, out bool isShown)
    {
        // Forgetting the effect makes a repeated call harmless, as when EndFlight and later Finish
        // both stop the markers.
        marker?.ForceDestroy();
        (marker, isShown) = (null, false);
    }

    /// <summary>In a room, only the bullets of the own team move the camera.</summary>
    private void MuteCameraTracks(string id)
    {
        if (Owner is not { IsCharacter: true } || TimelineAnimator?.GetAnimation(id) is not { } animation) return;
        var isMuted = Roomnet.InRoom && Owner.OwnTeamInRoom() is null;
        for (var i = 0; i < animation.Timeline.Tracks.Count; i++)
        {
            var track = animation.Timeline.Tracks[i];
            // Set in both directions, because the timeline is used again with the pooled bullet
            // and would otherwise keep the muting of an earlier shot.
            if (track is CameraZoomTrack or CameraFramingTrack or ShakeTrack) track.Muted = isMuted;
            else if (track is CameraTargetWeightTrack { Muted: false })
                DefaultLogger.LogError($"{track.GetType().Name} is not muted.");
        }
        if (isMuted) animation.UpdateDuration();
    }
}
