namespace Tarnel;

/// <summary>
/// Loads one asset for all who use this loader. <typeparamref name="TAsset"/> is a kind that the asset store knows, or
/// else the root of a template or one of the root's components.
/// </summary>
public sealed class PrimitiveAssetLoader<TAsset> : IAssetLoader<TAsset> where TAsset : class
{
    private static readonly bool IsComponent = typeof(Component).IsAssignableFrom(typeof(TAsset));
    private static readonly Type Kind =
        IsComponent || typeof(TAsset) == typeof(SceneObject) ? typeof(Template) : typeof(TAsset);

    // The store does the counting: each use of this loader is one of its uses.
    private readonly Stack<Asset<object>> _uses = [];
    private TaskCompletionSource? _load;

    private PrimitiveAssetLoader(string path) => FilePath = path;

    public string FilePath { get; }
    public bool running => _load is { Task.IsCompleted: false };
    public float progress => asset is null ? 0 : 1;

    public TAsset? asset => Loaded switch
    {
        TAsset loaded => loaded,
        Template { Root: var root } => root as TAsset ?? root.Get<TAsset>(),
        _ => null,
    };

    /// <summary>Where the asset is part of a template: what objects are made from.</summary>
    public Template? template => Loaded as Template;

    private object? Loaded => _uses.TryPeek(out var use) ? use.Value : null;

    public static PrimitiveAssetLoader<TAsset> Instantiate(string path) => new(path);

    public async Task<TAsset> UseAsync()
    {
        _uses.Push(GameServices.Get<AssetStore>().Load(Kind, FilePath));
        AssetLoadObserver.GetInstance().AddLoader(FilePath, this);
        var load = _load;
        if (load is null) Follow(_uses.Peek(), load = _load = new TaskCompletionSource()).Forget();
        await load.Task;
        // One who was told earlier may have unloaded it for all.
        return asset ?? throw new OperationCanceledException();
    }

    public void Unload()
    {
        if (_uses.Count > 1) _uses.Pop().Dispose();
        else ForceUnload();
    }

    public void ForceUnload() => Release()?.TrySetCanceled();

    public override string ToString() => $"[PrimitiveAssetLoader<{typeof(TAsset).Name}>]";

    private async Task Follow(Asset<object> use, TaskCompletionSource load)
    {
        Exception? cause = null;
        try
        {
            await use;
        }
        catch (Exception e)
        {
            cause = e;
        }
        if (load != _load) return;
        if (asset is null)
        {
            Release();
            var why = cause?.Message ?? "The component is null";
            load.SetException(
                new AssetLoadException($"{this}Failed to load async resource. address: {FilePath}\n{why}", cause));
            return;
        }
        AssetLoadLogger.LogFormat("{0}Success to load async resources. address: {1}", this, FilePath);
        load.SetResult();
    }

    /// <summary>Ends all uses, and gives the load that they waited for.</summary>
    private TaskCompletionSource? Release()
    {
        if (_load is not { } load) return null;
        _load = null;
        AssetLoadObserver.GetInstance().RemoveLoader(this);
        while (_uses.TryPop(out var use)) use.Dispose();
        AssetLoadLogger.LogFormat("Success to unload resource. type: {0} address: {1}", typeof(TAsset).Name, FilePath);
        return load;
    }
}
