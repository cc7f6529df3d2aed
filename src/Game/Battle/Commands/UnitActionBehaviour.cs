namespace Tarnel.Battle;

/// <summary>A node of one of a unit's trees.</summary>
public abstract class UnitActionBehaviour<TUnit> : TreeAction where TUnit : UnitController
{
    protected const float FrameTime = BattleClocks.BattleDeltaTime;

    protected TUnit Controller => field ??= Object.GetAbove<TUnit>()!;
    protected AIController? AiController => field ??= Object.GetAbove<AIController>();
    protected TimelineAnimator Animator => Controller.TimelineAnimator;
    protected static BattleSettings? Settings => BattleManager.Instance?.BattleSettings;

    /// <summary>Whether it runs for an event that cuts off others, and so is never cut off itself.</summary>
    protected bool IsForceAction() => Object.Get<AIOption>() is { EventData.ForceInterrupt: true };

    protected bool IsInterrupt() => AiController is { } ai && (ai.InterruptCurrentActions
        || (ai.IsInterrupting() && !IsForceAction() && AIManager.Instance?.Interrupable(GetType().Name) != false));

    protected void Finish() => FinishExecute(true);

    /// <summary>Whether the n-th loop of the running animation repeats.</summary>
    protected void HoldLoop(int index, bool holds) => Animator.CurrentAnimation?.SetLoopClipCondition(index, holds);
}

/// <summary>Does its work at its start, and is done.</summary>
public abstract class InstantAction : UnitActionBehaviour<UnitController>
{
    protected override void OnExecute() => Finish();
}

public sealed class NoneAction : InstantAction;
