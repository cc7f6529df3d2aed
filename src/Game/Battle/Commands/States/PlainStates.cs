/*
 * Carries out the plainer unit states, most of which play one clip in OnStart and let
 * StateAction's OnExecute return the unit to idle once the animator pauses. States that must last
 * change this: an ailment keeps its loop held while it is present, and waiting passes from a
 * pre-idle clip to a looping idle. The stone and invalid states build on UnitActionBehaviour
 * directly and so lack that return to idle. What a state sets on the controller for its own
 * duration, such as IsIdleState, is cleared in its OnEnd.
 */
namespace Tarnel.Battle;

public sealed class UnitTurnStateAction : StateAction<UnitController>
{
    protected override void OnStart()
    {
        Controller.SwitchDirection();
        Play(AnimationType.Turn);
    }
}

/// <summary>It stays so until another state takes over.</summary>
public sealed class UnitStoneStateAction : UnitActionBehaviour<UnitController>
{
    protected override void OnStart() => UnitLogger.Log("[Tarnel] Start UnitStoneStateAction");
}

public sealed class UnitInvalidStateAction : UnitActionBehaviour<UnitController>
{
    protected override void OnStart() => Animator.Stop();
}

/// <summary>
/// Holds the loop of its animation while the ailment lasts. What ends the state also ends the ailment.
/// </summary>
public abstract class AilmentStateAction(EfficacyAilmentType ailment) : StateAction<UnitController>
{
    protected override void OnStart()
    {
        Play(AnimationType.Stun);
        Controller.ResetY();
    }

    protected override void OnExecute()
    {
        // Asked again on each run: once the ailment is gone the loop no longer repeats, so the
        // clip runs out, the animator pauses and the base call sets the unit idle.
        HoldLoop(0, Controller.IsAilment(ailment));
        base.OnExecute();
    }

    protected override void OnEnd() => Controller.AilmentEfficacyController.RemoveEfficacyByType(ailment);
}

public sealed class UnitStunStateAction() : AilmentStateAction(EfficacyAilmentType.Stun);

public sealed class UnitSleepStateAction() : AilmentStateAction(EfficacyAilmentType.Sleep);

public sealed class UnitBlackoutStateAction() : AilmentStateAction(EfficacyAilmentType.Blackout);

public sealed class UnitKnockBackStateAction : StateAction<UnitController>
{
    /// <summary>
    /// The command whose push was last applied, kept to tell a new knock-back from the one in
    /// progress.
    /// </summary>
    private StateCommand? _taken;

    protected override void OnStart()
    {
        TakeImpact(_taken = Command);
        Play(AnimationType.Damage);
        Controller.ImpactMove();
        Controller.ResetImpact();
    }

    protected override void OnExecute()
    {
        // A second knock-back during the first starts the state over with the new push. The base
        // call is left out then, so that a paused animator doesn't send the unit to idle instead.
        if (Command is { State: UnitState.KnockBack } && Command != _taken) OnStart();
        else base.OnExecute();
    }

    protected override void OnEnd() => Controller.DisableMove = false;
}

/// <summary>Shows a short animation before the idle one, to ease out of what came before.</summary>
public abstract class WaitStateAction<TUnit> : StateAction<TUnit> where TUnit : UnitController
{
    private bool _preIdle;

    protected virtual bool HasPreIdle => Controller.HasAnimation(AnimationType.PreIdle);

    protected override void OnStart()
    {
        Controller.IsIdleState = true;
        // A unit that has just turned goes straight to the idle loop.
        _preIdle = Controller.PrevUnitState != UnitState.Turn && HasPreIdle;
        if (_preIdle) Play(AnimationType.PreIdle);
        else PlayIdle();
    }

    /// <summary>
    /// Leaves out the base call, which would ask for the idle state again on a pause; here a pause
    /// only means that the pre-idle clip is over.
    /// </summary>
    protected override void OnExecute()
    {
        if (_preIdle && Animator.IsPaused) PlayIdle();
    }

    protected override void OnEnd() => Controller.IsIdleState = false;

    protected void PlayIdle()
    {
        _preIdle = false;
        Play(AnimationType.Idle, loops: true);
        // Has to follow Play, since the condition is set on whichever animation is current.
        HoldLoop(0, true);
    }
}

public sealed class EnemyWaitStateAction : WaitStateAction<EnemyUnitController>;

public sealed class CharacterWaitStateAction : WaitStateAction<CharacterUnitController>
{
    private const float IdleTime = 30;

    private float _elapsedTime;

    protected override bool HasPreIdle => !IsAtEase && base.HasPreIdle;

    private bool IsAtEase => Controller.CurrentMode == CharacterUnitController.Mode.Normal;

    protected override void OnStart()
    {
        _elapsedTime = 0;
        // Turning replaces the whole start, so neither a clip nor IsIdleState is set here.
        if (Controller.NeedDirectionToTarget()) Controller.SetUnitState(UnitState.Turn);
        else base.OnStart();
    }

    protected override void OnExecute()
    {
        // The start may have asked for a turn while this node still runs; the clip of another
        // state mustn't be touched.
        if (Controller.UnitState != UnitState.Wait) return;
        if (Controller.IsControlled) Controller.SelectDirectionTarget();
        base.OnExecute();
        if (!IsAtEase || !Controller.EnableNormalIdleAction) return;
        if (Animator.IsPaused)
        {
            // The idle loop is held, so a pause here means that the idle action has run out: back
            // to idle, and the count begins again.
            _elapsedTime = 0;
            PlayIdle();
        }
        else if (Animator.IsLooped && (_elapsedTime += FrameTime) >= IdleTime)
        {
            Play(AnimationType.IdleAction);
            HoldLoop(0, false);
        }
    }
}

/// <summary>A victor's pose. The leap that it begins with takes him to his place among the others.</summary>
public sealed class CharacterAppealStateAction : StateAction<CharacterUnitController>
{
    private const float LeapBegins = 0.15f, LeapSeconds = 0.5f;

    private Vector3 _from, _shift;
    private float _elapsedTime;

    protected override void OnStart()
    {
        (_from, _shift, _elapsedTime) = (Controller.Position, Command?.VectorValue ?? default, 0);
        Controller.DisableMove = Controller.HasCheered = true;
        Play(AnimationType.Appeal);
    }

    protected override void OnExecute()
    {
        base.OnExecute();
        // Tested before the time is added, so one last step passes 0.65 and the clamp lands him
        // exactly on _from + _shift. At 0.4 he is halfway: (0.4 - 0.15) / 0.5 = 0.5. Without a
        // shift his position isn't touched.
        if (_shift == default || _elapsedTime > LeapBegins + LeapSeconds) return;
        _elapsedTime += FrameTime;
        Controller.SetPosition(_from + _shift * Math.Clamp((_elapsedTime - LeapBegins) / LeapSeconds, 0, 1));
    }

    protected override void OnEnd() => Controller.DisableMove = false;
}

public sealed class CharacterEquipWeaponStateAction : StateAction<CharacterUnitController>
{
    protected override void OnStart() => Play(AnimationType.EquipWeapon);
}

public sealed class CharacterSheatheWeaponStateAction : StateAction<CharacterUnitController>
{
    protected override void OnStart() => Play(AnimationType.SheatheWeapon);
}
