namespace Tarnel.Battle;

/// <summary>A node of one of a unit's trees.</summary>
public abstract class UnitActionBehaviour<TUnit> : TreeAction where TUnit : UnitController
{
    protected const float FrameTime = BattleClocks.BattleDeltaTime;

    protected TUnit Controller => field ??= Object.GetAbove<TUnit>()!;
    protected AIController? AiController => field ??= Object.GetAbove<AIController>();
    protected TimelineAnimator Animator => Controller.TimelineAnimator;
    protected static BattleSettings? Settings => BattleManager.Instance?.BattleSettings;

    /// <summary>Whether it runs for an event that cuts off others, and so isn't cut off by them.</summary>
    protected bool IsForceAction() => Object.Get<AIOption>() is { EventData.ForceInterrupt: true };

    protected bool IsInterrupt()
    {
        if (AiController is not { } ai || !(ai.InterruptCurrentActions || ai.IsInterrupting())) return false;
        var isForced = !ai.InterruptCurrentActions && IsForceAction();
        var isCut = ai.InterruptCurrentActions
            || (!isForced && AIManager.Instance?.Interrupable(GetType().Name) != false);
        if (isCut || isForced)
        {
            var what = isCut ? "割り込み検知" : "強制割り込みアクション";
            AiLogger.Log($"{ai.Tag}{what} : {ai.CurrentData}:{GetType().Name} now:{ai.World.Frame}");
        }
        return isCut;
    }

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
