using System.Runtime.CompilerServices;

namespace Tarnel.Engine.Content;

/// <summary>
/// One use of something loaded by its address. All uses of an address share what was loaded; it goes when the last one
/// is disposed.
/// </summary>
public sealed class Asset<T> : IDisposable where T : class
{
    private AssetEntry? _entry;

    internal Asset(AssetEntry entry) => _entry = entry;

    /// <summary>Whether it has not been disposed.</summary>
    public bool IsValid => _entry is not null;
    public bool IsDone => _entry is { Task.IsCompleted: true };

    /// <summary>Why loading failed.</summary>
    public Exception? Error => _entry?.Task.Exception?.InnerException;

    /// <summary>What was loaded; nothing before it is there, after a failure and after disposal.</summary>
    public T? Value => _entry is { Task.IsCompletedSuccessfully: true } entry ? (T)entry.Task.Result : null;

    /// <summary>Ends with what was loaded or with the failure.</summary>
    public async Task<T> AsTask() => (T)await (_entry ?? throw new ObjectDisposedException(ToString())).Task;

    public TaskAwaiter<T> GetAwaiter() => AsTask().GetAwaiter();

    public void Dispose()
    {
        var entry = _entry;
        _entry = null;
        entry?.Release();
    }

    public override string ToString() => $"{typeof(T).Name} {_entry?.Address ?? "(disposed)"}";
}
