namespace Tarnel;

/// <summary>Something that loads, and tells when it has or could not.</summary>
public interface ILoadObserver : IDisposable
{
    event Action complete;
    event Action onError;

    /// <summary>Null when there is no error.</summary>
    string? error { get; }
    bool isLoaded { get; }

    void Reset();
    void Unload();
}
