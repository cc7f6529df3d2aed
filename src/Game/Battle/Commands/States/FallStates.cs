namespace Tarnel.Battle;

/// <summary>
/// The animations of a down and of a death begin with the same five clips: two loops hold while the unit rises and
/// falls, and one who is on the ground goes straight to the landing.
/// </summary>
public abstract class FallStateAction<TUnit> : StateAction<TUnit> where TUnit : UnitController
{
    private bool _hasLanded;

    protected enum Phase { Start, RiseLoop, Fall, FallLoop, Down, DownLoop, End }

    protected void Throw(AnimationType animation)
    {
        _hasLanded = false;
        Play(animation);
    }

    /// <summary>Keeps the animation in step with the flight, and answers with its clip.</summary>
    protected Phase FollowFlight()
    {
        if (Animator.CurrentAnimation is not { ClipCount: > (int)Phase.Down } || Animator.IsPaused) return Phase.End;
        HoldLoop(0, Controller.IsRiseDamage());
        HoldLoop(1, Controller.IsAirDamage);
        var phase = ClipIndex < 0 ? Phase.End : (Phase)ClipIndex;
        if (phase >= Phase.Down || Controller.IsAirDamage || _hasLanded) return phase;
        _hasLanded = true;
        Animator.SetStartTime(Animator.GetClipIndexStartTime((int)Phase.Down));
        return Phase.Down;
    }
}

public abstract class DownStateAction<TUnit> : FallStateAction<TUnit> where TUnit : UnitController
{
    private StateCommand? _taken;
    private float _lyingTime;

    protected virtual float LyingSeconds => Controller.DownTime;

    protected override void OnStart()
    {
        TakeImpact(_taken = Command);
        (_lyingTime, Controller.DownAnimClipIndex) = (0, 0);
        Throw(AnimationType.Down);
        Controller.ImpactMove();
        Controller.ResetImpact();
    }

    protected override void OnExecute()
    {
        if (Command is { State: UnitState.Down } && Command != _taken) OnStart();
        var phase = FollowFlight();
        if (phase == Phase.End && Controller.DownAnimClipIndex != (int)phase) OnGettingUp();
        Controller.DownAnimClipIndex = (int)phase;
        if (phase == Phase.DownLoop) _lyingTime += FrameTime;
        HoldLoop(2, _lyingTime < LyingSeconds);
        base.OnExecute();
    }

    protected override void OnEnd()
    {
        Controller.DisableMove = false;
        Controller.ResetDurabilityForDown();
        Controller.EndDownState();
    }

    protected virtual void OnGettingUp() { }
}

public sealed class EnemyDownStateAction : DownStateAction<EnemyUnitController>
{
    /// <summary>An enemy whom no blow hurts any more gets up at once.</summary>
    protected override float LyingSeconds =>
        Controller is { IsHeld: true } or { HasGivenIn: true } ? 0 : base.LyingSeconds;
}

public sealed class CharacterDownStateAction : DownStateAction<CharacterUnitController>
{
    protected override void OnGettingUp()
    {
        if (Settings is { } settings) Controller.SetInvincible(settings.CharaInvincibleTimeAfterDown);
    }
}

/// <summary>
/// The unit is gone when this has run to its end, not when it is cut off by a revival or the battle's end.
/// </summary>
public abstract class DeadStateAction<TUnit> : FallStateAction<TUnit> where TUnit : UnitController
{
    protected override void OnStart()
    {
        TakeImpact(Command);
        Controller.Parameters.IsSuicide |= Command is { State: UnitState.Dead, BoolValue: true };
        Controller.ImpactMove();
        Controller.ResetDurabilityForDead();
        foreach (var part in Controller.DamageTriggers) part.SetActive(false);
        Controller.ClearEfficacyGroup();
    }

    protected override void OnEnd() => Controller.DisableMove = false;

    /// <summary>One who dies in the middle of a down doesn't begin the fall anew.</summary>
    protected void Collapse(AnimationType animation)
    {
        Throw(animation);
        if (Controller.PrevUnitState != UnitState.Down
            || Animator.CurrentAnimation is not { ClipCount: > (int)Phase.Down })
        {
            return;
        }
        var phase = Controller.IsRiseDamage() ? Phase.RiseLoop : Controller.IsAirDamage ? Phase.FallLoop : Phase.Down;
        Animator.SetStartTime(Animator.GetClipIndexStartTime((int)phase));
    }
}

public sealed class CharacterDeadStateAction : DeadStateAction<CharacterUnitController>
{
    private const long DefeatEffectId = 10500000000022;
    private const float FadeTime = 0.5f;

    private float _faded;

    protected override void OnStart()
    {
        base.OnStart();
        _faded = 0;
        Collapse(AnimationType.Die);
    }

    protected override void OnExecute()
    {
        FollowFlight();
        if (!Animator.IsPaused) return;
        if (_faded == 0)
        {
            Controller.PlayVfx(DefeatEffectId)?.Trigger("statedead1");
            Controller.SetShadow(false, FadeTime);
        }
        _faded += FrameTime;
        Controller.SetAlpha(Math.Max(1 - _faded / FadeTime, 0));
        if (_faded >= FadeTime) Controller.Die();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        Controller.SetAlpha(1);
    }
}

public sealed class EnemyDeadStateAction : DeadStateAction<EnemyUnitController>
{
    /// <summary>How long the empty gauge of an enemy who dies is still shown.</summary>
    private const float GaugeSeconds = 0.8f;

    private const int LyingClip = 3;

    private bool _isFinishingLeap;
    private float _fallenFor;

    protected override void OnStart()
    {
        var (unit, events) = (Controller, EventDispatcher.I);
        base.OnStart();
        // One that no blow can throw comes down from its leap before it dies.
        _isFinishingLeap = unit is { IgnoreDownImpact: true, PrevUnitState: UnitState.Attack, Position.Y: > 0 }
            && Animator.CurrentAnimation?.GetLoopClip(0) is null;
        if (!_isFinishingLeap) PlayDeath();
        _fallenFor = 0;
        unit.SetTargetMarker(false);
        unit.ClearBreakParam();
        unit.EndTargetEffect();
        events.RaiseEvent(new BattleBeginDeadEnemy { IsBoss = unit.IsBoss, IgnoreDownImpact = unit.IgnoreDownImpact });
        if (!unit.Parameters.IsSuicide)
        {
            events.RaiseEvent(
                new BattleRecordDefeatEnemy { EnemySceneObject = unit.Object, EnemyUnitController = unit });
        }
        if (!unit.IsBoss) return;
        events.RaiseEvent(new BattleDefeatBossCheckBestTankAchievement());
        if (unit.IsStruckByElementAttack) events.RaiseEvent(new BattleDefeatBossWithElementAttackEvent());
    }

    protected override void OnExecute()
    {
        if (!_isFinishingLeap) FollowFlight();
        if ((_fallenFor += FrameTime) > GaugeSeconds && Controller.StatusVisible)
            BattleManager.Instance?.VisibleEnemyStatus(Controller.Object, false);
        if (!Animator.IsPaused) return;
        if (_isFinishingLeap) PlayDeath();
        else Controller.Die();
        _isFinishingLeap = false;
    }

    private void PlayDeath()
    {
        var unit = Controller;
        if (unit.IsBoss && unit.HasAnimation(AnimationType.Die2)
            && BattleManager.Instance is { StageClearCondition: StageClearCondition.KillAllEnemy } battle
            && !battle.IsLastAliveEnemy(unit))
        {
            Collapse(AnimationType.Die2);
        }
        else if (unit.Parameters.IsSuicide && unit.HasAnimation(AnimationType.Suicide))
        {
            Throw(AnimationType.Suicide);
            unit.SetInertia(default);
        }
        else
        {
            var tracks = Animator.GetAnimation(AnimationName.Battle_Die)?.Timeline.Tracks;
            tracks?.FirstOrDefault(static track => track is CameraZoomTargetTrack)?.Muted =
                !unit.IsBoss || unit.IsFakeBoss;
            // Asked first: the death's animation ends the break.
            var isBroken = unit.BreakParam is { IsBreak: true, DownTime: > 0 };
            Collapse(AnimationType.Die);
            if (isBroken) GoOnLying();
        }
    }

    /// <summary>One that is broken lies already. Where its death has a clip for that, it doesn't rise to fall.</summary>
    private void GoOnLying()
    {
        if (Animator.CurrentAnimation is { ClipCount: LyingClip + 1 })
            Animator.SetStartTime(Animator.GetClipIndexStartTime(LyingClip));
    }
}
