namespace Tarnel;

/// <summary>Makes a file on the disk of a piece of content, for players that can't read from memory.</summary>
public sealed class SoundCacheLoader(string tag) : ILoadObserver
{
    private string _signature = "";
    private Task? _write;

    public event Action? complete;
    public event Action? onError;

    [Spare] public string CachedFilePath => Writer.PathOf(_signature);
    public bool isLoaded => _write is { IsCompletedSuccessfully: true };
    public string? error => _write?.Exception?.InnerException?.Message;

    private static SoundCacheWriter Writer => GameServices.Get<SoundCacheWriter>();

    /// <summary>A file's name tells nothing of its version: this is how changed content reaches the cache.</summary>
    public static void DeleteAllSoundCache() => Writer.DeleteAll();

    /// <summary>Ends in one of the two events; inside the call when the file is there already.</summary>
    [Spare] public void LoadFromPath(string address)
    {
        _signature = address;
        Follow(_write = Writer.WriteAsync(address)).Forget("A sound cache loader's callback");
    }

    /// <summary>A routine that ends with the load, however that ends.</summary>
    public IEnumerator<Yield> Wait()
    {
        while (_write is { IsCompleted: false }) yield return default;
    }

    public void Unload() => _write = null;
    public void Reset() => Unload();
    public void Dispose() => Unload();

    public override string ToString() => $"{nameof(SoundCacheLoader)}{tag}";

    private async Task Follow(Task write)
    {
        await write.Settled();
        if (write == _write) (isLoaded ? complete : onError)?.Invoke();
    }
}
