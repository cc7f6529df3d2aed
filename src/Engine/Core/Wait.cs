namespace Tarnel.Engine;

/// <summary>
/// Awaited waits on the frame loop. What waits goes on in the same frame, on the main thread; a cancellation goes on
/// at once, inside the call that cancels.
/// </summary>
public static class Wait
{
    public static Task NextFrame(CancellationToken cancellation = default) => Frames(1, cancellation);

    public static Task Frames(int count, CancellationToken cancellation = default)
    {
        var world = World.Current;
        return world.Waits.Add(new WaitList.Entry { Frame = world.Frame + count }, cancellation);
    }

    /// <summary>Waits for game seconds, or for seconds of another clock.</summary>
    public static Task Seconds(double seconds, CancellationToken cancellation = default, Clock? clock = null)
    {
        var world = World.Current;
        clock ??= world.Clock;
        return world.Waits.Add(new WaitList.Entry { Clock = clock, Time = clock.Time + seconds }, cancellation);
    }

    /// <summary>Waits for seconds that nothing pauses or scales.</summary>
    public static Task RealSeconds(double seconds, CancellationToken cancellation = default) =>
        Seconds(seconds, cancellation, World.Current.RealClock);

    /// <summary>Asks once a frame; ends at once where the condition already holds.</summary>
    public static Task Until(Func<bool> condition, CancellationToken cancellation = default) =>
        condition()
            ? Task.CompletedTask
            : World.Current.Waits.Add(new WaitList.Entry { Condition = condition }, cancellation);

    /// <summary>Waits until the picture of this frame has been drawn.</summary>
    public static Task EndOfFrame(CancellationToken cancellation = default) =>
        World.Current.Waits.AddEndOfFrame(cancellation);
}
