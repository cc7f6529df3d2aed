using System.Runtime.CompilerServices;

namespace Tarnel.Engine;

/// <summary>
/// Work that begins when it is first awaited, once; all who await it share its one result or failure.
/// </summary>
public sealed class Deferred<T>(Func<Task<T>> work)
{
    private Func<Task<T>>? _work = work;
    private Task<T>? _task;

    public bool IsCompleted => _task is { IsCompleted: true };

    public Task<T> AsTask()
    {
        if (_task is not null) return _task;
        var work = _work ?? throw new InvalidOperationException("Deferred work can't await itself");
        _work = null;
        return _task = work();
    }

    public TaskAwaiter<T> GetAwaiter() => AsTask().GetAwaiter();
}

/// <summary>As <see cref="Deferred{T}"/>, for work without a result.</summary>
public sealed class Deferred(Func<Task> work)
{
    private readonly Deferred<bool> _inner = new(async () =>
    {
        await work();
        return true;
    });

    public bool IsCompleted => _inner.IsCompleted;

    public Task AsTask() => _inner.AsTask();
    public TaskAwaiter GetAwaiter() => AsTask().GetAwaiter();
}
