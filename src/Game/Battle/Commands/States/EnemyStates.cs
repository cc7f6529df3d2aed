/*
 * Runs an enemy's arrival, attack and guard. An attack command carries the attack's number in
 * IntValue and its first and last clip in the X and Y of VectorValue. While attacking, OnExecute
 * keeps reading the command: another number restarts the state in place, otherwise it goes idle
 * when the animation pauses or passes the last clip.
 */
namespace Tarnel.Battle;

/// <summary>Its AI begins when it has arrived.</summary>
public sealed class EnemyAppearStateAction : StateAction<UnitController>
{
    protected override void OnStart() => Play(AnimationType.Appear);
    protected override void OnEnd() => AiController?.Enabled = true;
}

public sealed class EnemyAttackStateAction : StateAction<EnemyUnitController>
{
    private static readonly string[] Names = [.. Enumerable.Range(0, 21).Select(number => $"Battle_Attack{number}")];

    /// <summary>
    /// A negative end clip sets no limit. With 2, the attack ends once clip 3 is reached; with -1,
    /// only when the animation pauses.
    /// </summary>
    private int _attackIndex, _endClipIndex;

    protected override void OnStart()
    {
        if (Command is not { State: UnitState.Attack } command)
        {
            Controller.SetIdleState();
            return;
        }
        (_attackIndex, _endClipIndex) = (command.IntValue, (int)command.VectorValue.Y);
        Controller.ClearHit();
        // Numbers outside 0 to 20 fall back to Battle_Attack0.
        var name = Names.ElementAtOrDefault(_attackIndex) ?? Names[0];
        AiLogger.Log($"{AiController?.Tag}START {name}");
        Controller.PlayAnimation(name, Math.Max((int)command.VectorValue.X, 0));
    }

    protected override void OnExecute()
    {
        // The same number again doesn't restart the attack. A different one starts without passing
        // through OnEnd, so the old charge is let go here first.
        if (Command is { State: UnitState.Attack } next && next.IntValue != _attackIndex)
        {
            LetGoOfCharge();
            OnStart();
        }
        else if (Animator.IsPaused || (_endClipIndex >= 0 && ClipIndex > _endClipIndex))
        {
            AiLogger.Log($"{AiController?.Tag}END {(Animator.IsPaused ? "ANIMATION PAUSED" : "CLIP")} {_attackIndex}");
            Controller.SetIdleState();
        }
    }

    protected override void OnEnd()
    {
        Controller.ClearAttackTriggers();
        Controller.Prediction?.IsAttackAnimeContinuous = false;
        LetGoOfCharge();
    }

    /// <summary>One that is cut off leaves neither gauge nor light behind.</summary>
    private void LetGoOfCharge()
    {
        // Break parameters that don't belong to a charge stay as they are.
        if (Controller.BreakParam.IsChargeAction) Controller.ClearBreakParam();
        Controller.Effect?.StopEndlessTimelineVfx();
    }
}

/// <summary>It lasts until a guard command says that it is over.</summary>
public sealed class EnemyGuardStateAction : StateAction<EnemyUnitController>
{
    protected override void OnStart() => Play(AnimationType.Guard);

    protected override void OnExecute()
    {
        if (Command is { State: UnitState.Guard, BoolValue: true }) Controller.SetIdleState();
    }
}
