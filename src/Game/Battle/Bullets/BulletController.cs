/*
 * Runs a shot as a chain of states, driven by the battle clock. Initialize comes first, then start
 * position, target and markers are set, and then Shot starts the chain; until then OnUpdate leaves
 * the states alone. Each Start method enters its state or, where the row doesn't name it, passes
 * straight on to the next, so one call can run through several. Hits, limits, landing and the loss
 * of the owner cut the chain short. Finish closes the shot and raises FinishCallback, after which
 * the bullet needs a new Initialize.
 */
namespace Tarnel.Battle;

/// <summary>
/// Whatever a unit fires, throws or leaves behind. After a delay it plays those of "Charge", "Appear" and "Wait" that
/// its row names, then "Dead" or "Ground", and goes back to its pool. Its timelines say when it hits.
/// </summary>
public sealed partial class BulletController : UnitController
{
    private readonly List<BulletSignal> _hitCallBulletList = [];
    private MasterBullet _row = null!;
    private HitEffectType _hitEffectType;
    /// <summary>
    /// The elapsed time stands still during the delay but runs through "Charge" and "Appear", so
    /// these use up part of the row's DeadTime.
    /// </summary>
    private float _delayLeft, _shotElapsedTime;
    private int _hitCount;
    private bool _isShoot;

    public enum BulletState { Delay, Charge, Appear, Wait, Dead, Ground }

    public event Action? FinishCallback;

    public long BulletId { get; private set; }
    public BulletState State { get; private set; } = BulletState.Appear;

    /// <summary>
    /// Who its hits count for. It stays after the end, for those of the same step that are still queued.
    /// </summary>
    public UnitController? Owner { get => field.Exists() ? field : null; private set; }

    /// <summary>From its binding to its end.</summary>
    public bool IsInUse { get; private set; }
    public bool IsForceDead { get; private set; }
    public bool IsEquipmentFollowBullet { get; set; }
    public bool HasHitSe => _row.HitSe;
    public override bool IsBullet => true;
    public override HitEffectType HitEffectType => _hitEffectType;

    public override long GetUnitId() => BulletId;

    /// <summary>Binds it for one shot, which takes side, facing and totalizers from its owner as that is now.</summary>
    public void Initialize(MasterBullet record, UnitController owner, AttributeType type)
    {
        (_row, BulletId, Owner, AttributeType, _hitEffectType) =
            (record, record.MasterBulletId, owner, type, owner.HitEffectType);
        (IsInUse, IsForceDead, IsEquipmentFollowBullet, _isShoot, _hitCount) = (true, false, false, false, 0);
        // Set-up of the unit itself happens once, while the rest of this method runs for every
        // shot of a reused bullet.
        if (!IsInitialized) Initialize();
        (HitStopTime, Clock.Paused) = (0, false);
        // Has to come before ResetFlight, which mirrors the row's speed by this direction.
        this.SetDirection(owner.Direction);
        ClearHit();
        ResetFlight();
        ResetLooks();
        if (!owner.IsCharacter) return;
        foreach (var totalizer in owner.DamageTotalizers)
        {
            // Entered on both sides, so that totalizer and bullet know each other; Finish clears
            // them for the next shot.
            totalizer.AddAttacker(this);
            DamageTotalizers.Add(totalizer);
        }
    }

    /// <param name="shotDirection">Zero leaves it to the row.</param>
    public void Shot(Vector3 shotDirection, float delay = 0)
    {
        (_isShoot, _shotElapsedTime, _delayLeft) = (true, 0, delay);
        // Comes before the delay is looked at, so the sign already warns while the bullet waits.
        if (HasTargetSign) PlayTargetSign();
        this.ClearAttackTriggers();
        // Aiming settles _speed, and the binders take their heading from it, so the order matters.
        UpdateStartDirection(shotDirection);
        UpdateBinderTransform();
        if (delay > 0) ChangeState(BulletState.Delay);
        else StartCharge();
    }

    public void AddHitCallBullet(BulletSignal param)
    {
        // A signal that is already listed isn't added twice, or one hit would fire its bullet
        // twice.
        if (!CheckHitCallBullet(param)) _hitCallBulletList.Add(param);
    }

    public void RemoveHitCallBullet(BulletSignal param) => _hitCallBulletList.Remove(param);
    public bool CheckHitCallBullet(BulletSignal param) => _hitCallBulletList.Contains(param);

    public override void AddHit(UnitController receiver)
    {
        // Hits that arrive after Finish are dropped, since the shot no longer counts.
        if (!IsInUse) return;
        base.AddHit(receiver);
        if (receiver.IsEnemy) BattleManager.Instance?.BattleMode();
        for (var i = 0; i < _hitCallBulletList.Count; i++) CreateHitCallBullet(_hitCallBulletList[i], receiver);
        // A HitCount of 0 sets no limit; with 3, the third hit ends the flight. The bullets called
        // by that last hit have been fired by then.
        if (++_hitCount >= _row.HitCount && _row.HitCount != 0) StartDead();
    }

    public void ForceDead()
    {
        StartDead();
        // Keeps OnUpdate from forcing the end again in each step while "Dead" plays and the owner
        // is still lost.
        IsForceDead = true;
    }

    public void ForceFinish() => Finish();

    /// <summary>
    /// Start clip and motion speed have no effect on a bullet; its timeline is played by name
    /// alone.
    /// </summary>
    public override void PlayAnimation(string animationName, int startClipIndex = 0, float motionSpeed = 1) =>
        TimelineAnimator?.Play(animationName);

    public override ISoundHandler PlaySe(string cueName, bool ignoreVolumeOffset) =>
        PlayInPlace(cueName, PartVolume);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!_isShoot || this.TimeScale <= 0) return;
        if (State != BulletState.Delay) _shotElapsedTime += Step;
        UpdateTargetSign();
        if (!IsForceDead && HasLostOwner()) ForceDead();
        // Asked again because ForceDead finishes the shot at once when the row has no "Dead".
        if (IsInUse) UpdateState();
    }

    private static float Step => BattleClocks.BattleDeltaTime;

    /// <summary>
    /// A missing animator counts as ended, so such a bullet moves on from state to state instead of
    /// hanging in one.
    /// </summary>
    private bool HasAnimationEnded => TimelineAnimator?.IsPaused != false;

    /// <summary>
    /// A destroyed owner reads as null and ends the bullet. For a living character the row decides
    /// whether leaving the field, a skill or a magic special ends it.
    /// </summary>
    private bool HasLostOwner() => Owner switch
    {
        null => true,
        EnemyUnitController enemy => enemy.IsEscaped || enemy.HasGivenIn,
        CharacterUnitController character => (_row.DeadOnChange && !character.Object.IsActive)
            || (_row.DeadOnSkill && character.UnitState == UnitState.UseSkill)
            || (_row.DeadOnMagicSpecial && character.UnitState == UnitState.UseMagicSpecial),
        _ => false,
    };

    private void UpdateState()
    {
        switch (State)
        {
            case BulletState.Delay:
                // Needs to fall below 0: a delay of 0.05 with steps of 0.02 leaves 0.03, 0.01 and
                // -0.01, so the third update starts it.
                if ((_delayLeft -= Step) < 0) StartCharge();
                break;
            case BulletState.Charge or BulletState.Appear:
                UpdateBinderTransform();
                if (HasAnimationEnded && State == BulletState.Charge) StartAppear();
                else if (HasAnimationEnded) StartWait();
                break;
            case BulletState.Wait:
                UpdateWait();
                break;
            default:
                // Zero speed alone wouldn't hold it, as UpdatePosition would add acceleration
                // again. A bullet that isn't stopped drifts on, but without homing.
                if (!(State == BulletState.Dead ? _row.DeadStop : _row.GroundStop)) UpdatePosition();
                if (HasAnimationEnded) Finish();
                break;
        }
    }

    private void UpdateWait()
    {
        // Either limit ends the flight, and 0 switches it off. Both are looked at only here, so
        // "Charge" and "Appear" play out first.
        if ((_row.DeadTime > 0 && _shotElapsedTime > _row.DeadTime * VALUE_THOUSAND_DIVID)
            || (_row.DeadLength > 0 && DistanceFromStartPoint > _row.DeadLength))
        {
            StartDead();
            return;
        }
        // Target homing comes first, so that the owner's can take over in the step in which the
        // target is dropped. Both have to turn the speed before the position uses it.
        UpdateHoming();
        UpdateHomingOwner();
        UpdatePosition();
        UpdateGroundImpactPoint();
        // Landing goes before the end of the animation if both fall in the same step.
        if (_row.UseAnimTypeGround && Position.Y <= 0) StartGround();
        else if (HasAnimationEnded) StartDead();
    }

    private void StartCharge()
    {
        if (_row.UseAnimTypeCharge) Enter(BulletState.Charge, "Charge");
        else StartAppear();
    }

    private void StartAppear()
    {
        if (_row.UseAnimTypeAppear) Enter(BulletState.Appear, "Appear");
        else StartWait();
    }

    private void StartWait()
    {
        if (!_row.UseAnimTypeWait)
        {
            // Flight takes place in "Wait" alone, so a row without it goes directly to its end.
            StartDead();
            return;
        }
        Enter(BulletState.Wait, "Wait");
        if (HasImpactPointEffect) PlayGroundImpactEffect();
    }

    private void StartDead()
    {
        // Several causes can end a shot in one step; this keeps "Dead" from starting over.
        if (!IsInUse || State == BulletState.Dead) return;
        EndFlight(_row.DeadStop);
        if (_row.UseAnimTypeDead) Enter(BulletState.Dead, "Dead");
        else Finish();
    }

    private void StartGround()
    {
        EndFlight(_row.GroundStop);
        Enter(BulletState.Ground, "Ground");
    }

    private void EndFlight(bool stops)
    {
        this.ClearAttackTriggers();
        StopMarkers();
        if (stops) _speed = Vector3.Zero;
    }

    private void Enter(BulletState state, string animation)
    {
        // Has to precede the playing, so that the muting holds from the first moment of the
        // animation.
        MuteCameraTracks(animation);
        PlayAnimation(animation);
        ChangeState(state);
    }

    private void ChangeState(BulletState next)
    {
        if (BulletLogger.GetLogger().Enabled)
            BulletLogger.LogFormat("[BulletController] {0} STATE state:{1} -> next:{2}", Object.Name, State, next);
        State = next;
    }

    private void Finish()
    {
        // Makes the end happen once per shot, however many callers ask for it.
        if (!IsInUse) return;
        (IsInUse, _isShoot, _isEnableTargetSignDanger) = (false, false, false);
        // ForceFinish can come in any state, without EndFlight having run before.
        StopMarkers();
        TimelineAnimator?.Pause();
        this.ClearDamageTotalizers();
        if (IsEquipmentFollowBullet) (Owner as CharacterUnitController)?.EquipmentUnFollowBullet();
        Owner?.ClearIgnoreCommandUnitStates();
        this.ClearDefeatUnit();
        // Leaves "Ground" behind, so that HitTestGroundAttackBullet no longer reports a finished
        // bullet.
        State = BulletState.Appear;
        // Stays last, since a handler may hand the bullet out again at once and anything after it
        // would disturb the new shot.
        FinishCallback?.Invoke();
    }

    private void CreateHitCallBullet(BulletSignal param, UnitController hitUnit)
    {
        // The owner may have been destroyed while the bullet flew; then the follow-up is logged
        // and left out, as Fire needs someone to fire for.
        if (Owner is not { } owner) DefaultLogger.LogError("バレットのオーナーがいません");
        else BulletSpawner.Instance?.Fire(param, owner, param.FromFoot ? owner.Position : hitUnit.Position);
    }
}
