namespace Tarnel;

/// <summary>The small waits that the method libraries give to scripts.</summary>
internal static class Routines
{
    public static IEnumerator<Yield> Frames(int count)
    {
        for (var i = 0; i < count; i++) yield return Yield.NextFrame;
    }

    public static IEnumerator<Yield> Seconds(float seconds)
    {
        yield return Yield.Seconds(seconds);
    }

    /// <summary>Ends without a wait where it holds already.</summary>
    public static IEnumerator<Yield> Until(Func<bool> condition)
    {
        if (!condition()) yield return Yield.Until(condition);
    }

    /// <summary>Begins with its first step, and ends when the callback that it hands on is called.</summary>
    public static IEnumerator<Yield> UntilCalled(Action<Action> begin)
    {
        var isCalled = false;
        begin(() => isCalled = true);
        if (!isCalled) yield return Yield.Until(() => isCalled);
    }

    /// <summary>Fails as the work does.</summary>
    public static IEnumerator<Yield> Await(Task work)
    {
        if (!work.IsCompleted) yield return work;
        if (work.Exception is { } failure) throw failure.GetBaseException();
    }

    public static Yield End(Tween tween) => Yield.Until(() => !tween.IsRunning);
}
