using System.Runtime.CompilerServices;

namespace Tarnel.Battle;

/// <summary>Jumps within its timeline. A limit is spent once and for all, by all who play that timeline.</summary>
public sealed class GoToFrameSignal : FrameSignal<GoToFrameReceiver>
{
    // The copies of a marker share it.
    private readonly StrongBox<int> _loopCount = new();

    [Field] public int Frame { get; set; }
    [Field] public bool LoopLimit { get; set; }
    [Field] public int LoopCount { get => _loopCount.Value; set => _loopCount.Value = value; }

    /// <summary>Has all tracks begin anew there.</summary>
    [Field] public bool ApplyRootMotion { get; set; }
}

public sealed class GoToFrameReceiver : FrameReceiver<GoToFrameSignal>
{
    protected override void Receive(GoToFrameSignal signal)
    {
        if (signal.LoopLimit && signal.LoopCount < 1) return;
        if (signal.LoopLimit) signal.LoopCount--;
        if (signal.ApplyRootMotion) Origin.Rebuild();
        Origin.Time = signal.Frame / Timeline.FrameRate;
    }
}

/// <summary>Ends the loops of the other enemies that wait for its number.</summary>
public sealed class LoopEndSignal : FrameSignal<LoopEndReceiver>
{
    [Field] public int Signal { get; set; }
}

public sealed class LoopEndReceiver : FrameReceiver<LoopEndSignal>
{
    public event Action<int>? OnReceiveSignalCallbacks;

    protected override void Receive(LoopEndSignal signal)
    {
        if (Unit is not { IsEnemy: true } || BattleManager.Instance is not { } battle) return;
        foreach (var enemy in battle.Enemies)
        {
            if (enemy is not { StageEnemyData.IsAppeared: true, Ctrl: { IsAlive: true } other } || other == Unit)
                continue;
            if (other.TimelineAnimator.Receivers.Get<LoopEndReceiver>() is { } receiver)
                other.AddReceiverAction(
                    new ReceiverAction(() => receiver.OnReceiveSignalCallbacks?.Invoke(signal.Signal)));
        }
    }
}

/// <summary>Starts an animation of another animator, which the unit's template names on the receiver.</summary>
public sealed class TimelineAnimatorSignal : FrameSignal<TimelineAnimatorReceiver>
{
    [Field] public string AnimationId { get; set; } = "";
}

public sealed class TimelineAnimatorReceiver : FrameReceiver<TimelineAnimatorSignal>
{
    [Field] public Transform? StartTransform { get; set; }
    [Field] public TimelineAnimator? TimelineAnimator { get; set; }

    protected override void Receive(TimelineAnimatorSignal signal)
    {
        if (StartTransform is not null && TimelineAnimator?.Animator?.Transform is { } figure)
            (figure.Position, figure.LocalScale) = (StartTransform.Position, StartTransform.LocalScale);
        TimelineAnimator?.Play(signal.AnimationId);
    }
}
