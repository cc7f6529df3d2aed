namespace Tarnel.Engine;

/// <summary>
/// Work on other threads: files, HTTP, decoding. Its end is handed in at the beginning of a frame. A world that is
/// stepped by hand waits for it there, so that a test takes the same frames on a slow machine as on a fast one.
/// </summary>
public sealed class OutsideWork
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(60);

    private readonly List<(Task Work, Action HandIn, long Due)> _open = [];
    private long _frame;

    internal OutsideWork(bool isAwaited) => IsAwaited = isAwaited;

    /// <summary>Whether each frame waits for all that is open; a test of slow answers switches it off.</summary>
    public bool IsAwaited { get; set; }

    /// <summary>Frames for which new work is held back: a slow line that is the same in every run.</summary>
    public int Lag { get; set; }

    public Task<T> Run<T>(Func<T> work) => Follow(Task.Run(work));
    public Task<T> Run<T>(Func<Task<T>> work) => Follow(Task.Run(work));
    public Task Run(Func<Task> work) => Run(async () => { await work(); return true; });

    /// <summary>Ends as the task does, on the main thread, in a later frame.</summary>
    public Task<T> Follow<T>(Task<T> work)
    {
        var end = new TaskCompletionSource<T>();
        _open.Add((work, () => end.SetFromTask(work), _frame + Lag));
        return end.Task;
    }

    internal void Step()
    {
        _frame++;
        if (_open.Count == 0) return;
        // What begins while others are handed in belongs to the next frame.
        foreach (var entry in _open.ToArray())
        {
            if (IsAwaited && !entry.Work.IsCompleted) Task.WaitAny([entry.Work], LongestWait);
            if (!entry.Work.IsCompleted || _frame <= entry.Due) continue;
            _open.Remove(entry);
            entry.HandIn();
        }
    }
}
