namespace Tarnel.Engine.Tweens;

/// <summary>How a tween is ended from outside.</summary>
public enum TweenEnd
{
    /// <summary>Its value stays where it is; what awaits it is cancelled.</summary>
    Cancel,
    /// <summary>Its value stays where it is, but it counts as completed.</summary>
    Complete,
    /// <summary>Its value jumps to its target and it completes.</summary>
    Finish,
}

/// <summary>A running change of a value, to be shaped right after its start and ended at any time. Once it has ended,
/// nothing done to it has an effect.</summary>
public readonly struct Tween
{
    private readonly TweenState? _state;

    internal Tween(TweenState state)
    {
        _state = state;
        Id = state.Id;
    }

    /// <summary>Unlike that of any other tween of its world, never 0.</summary>
    public long Id { get; }

    public bool IsRunning => Running is not null;

    private TweenState? Running => _state is not null && _state.Id == Id ? _state : null;

    public Tween With(Ease ease)
    {
        if (Running is { } state) state.Ease = ease;
        return this;
    }

    /// <summary>Shapes it by a hand-drawn curve over the times 0 to 1.</summary>
    public Tween With(KeyCurve curve)
    {
        if (Running is { } state) state.Curve = curve;
        return this;
    }

    /// <summary>Waits before the first change.</summary>
    public Tween After(float seconds)
    {
        if (Running is { } state) state.Elapsed = -seconds;
        return this;
    }

    /// <summary>Runs it that many times, or without end; to and fro or from the start each time.</summary>
    public Tween Repeat(int times = int.MaxValue, bool pingPong = false)
    {
        if (Running is not { } state) return this;
        state.Turns = times;
        state.PingPong = pingPong;
        return this;
    }

    /// <summary>Puts it in a group that can be ended as a whole.</summary>
    public Tween In(object group)
    {
        if (Running is { } state) state.Group = group;
        return this;
    }

    /// <summary>Follows another clock than its owner's.</summary>
    public Tween On(Clock clock)
    {
        if (Running is { } state) state.Clock = clock;
        return this;
    }

    /// <summary>Calls this when it completes, after what was given before.</summary>
    public Tween Then(Action completed)
    {
        if (Running is { } state) state.Completed += completed;
        return this;
    }

    public void End(TweenEnd how = TweenEnd.Cancel)
    {
        if (Running is { } state) state.Set.End(state, how);
    }

    /// <summary>
    /// Await this to go on at its end. The tween itself is no task, so that async methods may just start one.
    /// </summary>
    public Task Done => Running is { } state ? (state.Waiting ??= new TaskCompletionSource()).Task : Task.CompletedTask;
}
