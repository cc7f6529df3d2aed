namespace Tarnel;

/// <summary>Loads the template of a view for its state, unless the pool keeps such a view.</summary>
public sealed class LoadUIStateModule<T> : LoadingStateModule where T : UIClassBase
{
    private UIAssetLoader<T>? _uiLoader;

    /// <summary>For <see cref="UIViewPool.AddView"/>, which needs none for a view that it keeps.</summary>
    public Template asset => _uiLoader?.asset!;

    protected override Task LoadAsync()
    {
        if (!UIViewPool.HasCache<T>() || UIViewPool.GetCache<T>() is not { HasView: true })
            return (_uiLoader = UIAssetLoader<T>.Instantiate()).LoadAsync();

        DefaultLogger.Log($"<color=yellow>[LoadUIStateModule] キャッシュがあるのでロードせず：{typeof(T).Name}</color>");
        return Task.CompletedTask;
    }

    protected override void Unload()
    {
        if (_uiLoader is null) return;
        _uiLoader.Unload();
        _uiLoader = null;
        UILogger.Log($"LoadUIModule 読み込んだリソースをUnloadしました : {typeof(T).Name}");
    }
}
