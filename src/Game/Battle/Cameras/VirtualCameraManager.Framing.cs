/*
 * Decides in each Update where the picture looks, as a balance between the follower and the
 * target. SetTarget names the target, or leaves it waiting while a lock is held. Update takes the
 * aim from it, measures its gap to the follower, and tweens the target's weight when it comes near
 * or goes away. A far attack brings distances and speeds of its own, which outlast it for a while.
 */
namespace Tarnel.Battle;

// What it looks at: a point between the follower (source 0 of the constraint) and a near target (source 1).
public sealed partial class VirtualCameraManager : IUpdate
{
    private const float UnlockSeconds = 0.1f, GlideSeconds = 0.5f;

    /// <summary>Who strikes from afar soon does so again, and until then the picture stays as it is.</summary>
    private const float FarSeconds = 4;

    /// <summary>
    /// A set and not a count: an id that locks twice is freed by one unlock.
    /// </summary>
    private readonly HashSet<int> _targetLockedConditions = [];
    [Field] private readonly PositionConstraint _constraint = null!;
    [Field] private readonly Transform _framingTarget = null!;
    /// <summary>
    /// When off, the normal distance is 0, and as no gap is below 0, a target counts as near only
    /// in far framing.
    /// </summary>
    [Field] private readonly bool _enableFraming = true;
    [Field] private readonly float _framingDistance = 8, _framingDistanceOnAttack = 16;
    [Field] private readonly float _framingDistanceBiasZNormal = 0.25f, _framingDistanceBiasZOnAttack = 0.7f;
    [Field] private readonly float _framingSpeed = 1, _framingSpeedOnAttack = 1;
    [Field] private readonly float _softZoneMin = 0.5f, _softZoneMax = 0.95f;
    private float _distance, _speed = 1, _framingDistanceBiasZ, _farLeft;
    private float _followerWeight = 1, _wantedFollowerWeight = 1;
    private Vector3 _aim;
    private Transform? _nextTarget;
    private bool _targetLocked, _isTargetNear, _isFraming, _isFarAttack;
    private Tween _weightTween, _glide;

    public UnitController? Target { get; private set; }

    /// <summary>How much timelines let the target count against the follower.</summary>
    public float Weight { get; set; }

    public bool UsingTargetPosition { get; set; }
    public Vector3 TargetPosition { get; set; }

    /// <summary>The first has the camera. Where two bosses fall at once, it looks between them and holds both.</summary>
    public List<CameraZoomTargetMixerBehaviour> Directors { get; } = [];

    private bool IsTargetAlive => Target.Exists() && Target.IsAlive;
    private Vector3 FollowerPosition => _constraint.Sources[0].Transform?.Position ?? default;

    public void ApplyFramingCameraSetting(bool farAttack) => _isFarAttack = farAttack;

    public void SetFollower(SceneObject? follower)
    {
        if (follower is null) return;
        // The first one is found without a journey across the stage.
        if (_constraint.Sources[0].Transform is null) _virtualCamera.Cut();
        _constraint.Sources[0].Transform = follower.Transform;
    }

    public void SetTarget(Transform? target)
    {
        if (_targetLocked) _nextTarget = target;
        else Target = target?.Object.Get<UnitController>();
    }

    public void SetTargetWeight(float weight)
    {
        // Clamp would let NaN through, so it is caught first. 0.3 leaves the follower 0.7, and
        // without a living target the follower has it all.
        weight = IsTargetAlive && !float.IsNaN(weight) ? Math.Clamp(weight, 0, 1) : 0;
        SetConstraintWeight(0, 1 - weight);
        SetConstraintWeight(1, weight);
    }

    public float GetConstraintWeight(int index) =>
        (uint)index < _constraint.Sources.Count ? _constraint.Sources[index].Weight : 0;

    public void SetConstraintWeight(int index, float weight)
    {
        if ((uint)index < _constraint.Sources.Count) _constraint.Sources[index].Weight = weight;
    }

    /// <summary>What a timeline has directed is judged anew: its target may have fallen meanwhile.</summary>
    public void EndDirection(Vector2 weights)
    {
        SetConstraintWeight(0, weights.X);
        SetConstraintWeight(1, weights.Y);
        // Makes the next Update see a difference if the weight is out of date: after weights of
        // 0.5 and 0.5 with a fallen target, it tweens the target's from 0.5 to 0.
        _isTargetNear = weights.Y > 0;
    }

    /// <summary>While anyone holds the lock the target stays; the last that was given meanwhile waits.</summary>
    public void SetTargetLockConditions(bool locked, int instanceId)
    {
        if (locked) _targetLockedConditions.Add(instanceId);
        else _targetLockedConditions.Remove(instanceId);
        // With a target waiting, the lock outlasts its last holder by UnlockSeconds, and a
        // SetTarget in that time still replaces the one that waits.
        if (_targetLockedConditions.Count > 0) _targetLocked = true;
        else if (_nextTarget is null) _targetLocked = false;
        else World.Tweens.Call(this, UnlockSeconds, TakeNextTarget);
    }

    [Spare] public bool IsFollowed() =>
        MathF.Abs(_virtualCamera.Transform.Position.X - _constraint.Transform.Position.X) < 0.01f;

    public void Update()
    {
        _farLeft = _isFarAttack ? FarSeconds : _farLeft - BattleClocks.Root.Delta;
        // Without a target the switch is put off until there is one.
        if (_farLeft > 0 != _isFraming && Target is not null) SwitchFraming(!_isFraming);
        // A given position comes first, then the living target. In a far attack, or once the
        // target has fallen, the last aim stays.
        var target = _aim = UsingTargetPosition ? TargetPosition
            : IsTargetAlive && !_isFarAttack ? Target!.Transform.Position
            : _aim;
        // Another target is glided to while it counts: the picture would jump with each change of aim.
        var jumps = UsingTargetPosition || GetConstraintWeight(1) <= 0;
        _framingTarget.Position = jumps ? target : Vector3.Lerp(_framingTarget.Position, target, 0.12f);
        var gap = Vector3.Abs(FollowerPosition - target);
        // With the default fields an enemy is near within 8 in x and 2 in z, or 16 and 11.2 in far
        // framing. Height does not count.
        var isNear = IsTargetAlive && Target is EnemyUnitController
            && gap.X < _distance && gap.Z < _distance * _framingDistanceBiasZ;
        if (isNear != _isTargetNear) TweenTargetWeight(_isTargetNear = isNear);
        _followerWeight = float.Lerp(_followerWeight, _wantedFollowerWeight, LeaningPace);
        SetConstraintWeight(0, (1 - Weight) * _followerWeight);
        HoldFight();
    }

    private void TakeNextTarget()
    {
        // Someone may have locked again during the delay, and then the target waits on. The flag
        // must be down before SetTarget, which would otherwise only store the target as the next
        // one, to be cleared below.
        _targetLocked = _targetLockedConditions.Count > 0;
        if (_targetLocked || _nextTarget is null) return;
        SetTarget(_nextTarget);
        _nextTarget = null;
    }

    private void TweenTargetWeight(bool isNear)
    {
        // The time goes by the way that is left: from 0.4 to 1 takes 0.6 seconds at speed 1 and
        // 0.3 at speed 2.
        var (from, to) = (GetConstraintWeight(1), isNear ? 1f : 0f);
        _weightTween.End();
        _weightTween = World.Tweens.Run(this, from, to, MathF.Abs(to - from) / _speed, static (self, weight) =>
        {
            self.SetConstraintWeight(1, weight);
            self.Body.SoftZoneWidth = self.Body.SoftZoneHeight =
                float.Lerp(self._softZoneMin, self._softZoneMax, weight);
        }).With(Ease.SineInOut);
    }

    private void SwitchFraming(bool farAttack)
    {
        _isFraming = farAttack;
        if (farAttack)
        {
            var gap = FollowerPosition - _aim;
            (_distance, _speed) = (_framingDistanceOnAttack, _framingSpeedOnAttack);
            // Set once at the switch, not followed afterwards: a value of 10 or less gives 0.5, 13
            // gives 0.75, and 16 or more gives 1.
            _wantedFollowerWeight = float.Lerp(1, 0.5f, Math.Clamp((16 - MathF.Max(gap.X, gap.Z)) / 6, 0, 1));
            _framingDistanceBiasZ = _framingDistanceBiasZOnAttack;
            return;
        }
        (_distance, _speed, _wantedFollowerWeight) = (_enableFraming ? _framingDistance : 0, _framingSpeed, 1);
        _framingDistanceBiasZ = _framingDistanceBiasZNormal;
    }

    private void OnChangeCharaSlot(BattleChangeCharaSlotEvent e)
    {
        Body.UnlimitedSoftZone = true;
        // On a second change within GlideSeconds, the first timer would otherwise bring the limit
        // back too early.
        _glide.End();
        _glide = World.Tweens.Call(this, GlideSeconds, () => Body.UnlimitedSoftZone = false);
    }
}
