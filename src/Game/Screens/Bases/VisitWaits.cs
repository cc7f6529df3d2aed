namespace Tarnel;

/// <summary>Waits that end with a screen's visit: what follows them never runs for one that has gone.</summary>
public static class VisitWaits
{
    public static async Task During(this Task work, CancellationToken visit)
    {
        await work.WaitAsync(visit);
        visit.ThrowIfCancellationRequested();
    }

    public static async Task<T> During<T>(this Task<T> work, CancellationToken visit)
    {
        await ((Task)work).During(visit);
        return await work;
    }

    /// <summary>Ends when the transition covers the screen.</summary>
    public static Task FadeOutAsync(this UIFade fade, CancellationToken visit) =>
        Until(done => fade.FadeOut(callback: done), visit);

    /// <summary>Ends when the screen is black.</summary>
    public static Task CoverAsync(
        this UIFade fade, CancellationToken visit, float seconds = UIConstant.FADE_DURATION, float delay = 0) =>
        Until(done => fade.FadeInToBlack(seconds, done, delay), visit);

    /// <summary>Ends when the screen is uncovered.</summary>
    public static Task FadeInAsync(this UIFade fade, CancellationToken visit) =>
        Until(done => fade.FadeIn(callback: done), visit);

    /// <summary>Ends when the other graph has exited.</summary>
    public static Task ClosedAsync(this SubStateModule module, CancellationToken visit) =>
        Until(done => module.Ended += done, visit);

    /// <summary>Ends when the callback that <paramref name="begin"/> hands on is called.</summary>
    public static Task Until(Action<Action> begin, CancellationToken visit)
    {
        var done = new TaskCompletionSource();
        begin(() => done.TrySetResult());
        return done.Task.During(visit);
    }
}
