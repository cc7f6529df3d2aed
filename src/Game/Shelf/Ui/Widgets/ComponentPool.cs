using R3;

namespace VkoUI;

/// <summary>While it is enabled, keeps templates loaded under tags. It begins disabled.</summary>
public sealed class ComponentPool : Component
{
    // Each tag has loaders of its own: the store counts them, so what another tag holds stays.
    private readonly Dictionary<string, (PrimitiveAssetLoader<Template>[] Loaders, Task Load)> _preloadTags = [];

    /// <summary>Replaces what the tag held.</summary>
    public Task Preload(string tag, params IEnumerable<string> paths)
    {
        PrimitiveAssetLoader<Template>[] loaders =
            IsRunning ? [.. paths.Distinct().Select(PrimitiveAssetLoader<Template>.Instantiate)] : [];
        var load = Task.WhenAll(loaders.Select(loader => loader.LoadAsync()));
        Unload(tag);
        _preloadTags[tag] = (loaders, load);
        return load;
    }

    public void Unload(string tag)
    {
        if (!_preloadTags.Remove(tag, out var held)) return;
        foreach (var loader in held.Loaders) loader.Unload();
    }

    /// <summary>1 once its loading has ended, well or not, and for a tag that holds nothing.</summary>
    public float GetProgress(string tag) => _preloadTags.TryGetValue(tag, out var held) && !held.Load.IsCompleted
        ? held.Loaders.Average(loader => loader.progress)
        : 1;

    public Observable<float> GetProgressAsObservable(string tag) =>
        Observable.EveryUpdate().Select(_ => GetProgress(tag)).TakeWhile(progress => progress < 1).Append(1);

    public Task WaitLoad(string tag) => _preloadTags.TryGetValue(tag, out var held) ? held.Load : Task.CompletedTask;

    public void Clear()
    {
        foreach (var tag in _preloadTags.Keys.ToArray()) Unload(tag);
    }

    protected override void OnCreate() => Enabled = false;
    protected override void OnDisable() => Clear();
}
