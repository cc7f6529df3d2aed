/*
 * Makes a loader for the path on each load and drops it on unload, so asset is null before the
 * first load and after an unload.
 */
namespace Tarnel;

/// <summary>Loads one asset for its state.</summary>
public sealed class LoadPrimitiveStateModule<T>(string filePath) : LoadingStateModule where T : class
{
    private PrimitiveAssetLoader<T>? _primitiveLoader;

    public string filePath { get; } = filePath;
    public T? asset => _primitiveLoader?.asset;

    /// <summary>
    /// The loader is stored before its loading is awaited, so Unload can reach it even while that
    /// is under way.
    /// </summary>
    protected override Task LoadAsync() =>
        (_primitiveLoader = PrimitiveAssetLoader<T>.Instantiate(filePath)).LoadAsync();

    protected override void Unload()
    {
        if (_primitiveLoader is null) return;
        _primitiveLoader.Unload();
        _primitiveLoader = null;
        UILogger.Log($"LoadPrimitiveModule 読み込んだリソースをUnloadしました : {typeof(T).Name}");
    }
}
