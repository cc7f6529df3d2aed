namespace Tarnel;

/// <summary>
/// Holds one image at a time. A picture that is missing arrives as the placeholder; anything else that can't be loaded
/// is logged and ends with onError.
/// </summary>
public class AddressableAssetImageLoader : AssetImageLoaderBase
{
    private IAssetLoader? _loader;
    private Func<object?>? _asset;

    public override object? asset => _asset?.Invoke();

    protected bool IsHolding => _loader is not null;

    public override void Load<T>(string loadId) => Load<T>(loadId, static loaded => loaded);

    public override void LoadMultipleSprite(string loadId, int index) =>
        Load<IReadOnlyList<Sprite>>(loadId, sheet => sheet.ElementAtOrDefault(index));

    public override void Unload()
    {
        _asset = null;
        var loader = _loader;
        _loader = null;
        loader?.ForceUnload();
    }

    protected virtual void Load<T>(string loadId, Func<T, object?> pick) where T : class
    {
        if (_loader is not PrimitiveAssetLoader<T> loader
            || !loader.FilePath.Equals(loadId, StringComparison.OrdinalIgnoreCase))
        {
            Unload();
            _loader = loader = PrimitiveAssetLoader<T>.Instantiate(loadId);
        }
        _asset = () => loader.asset is { } loaded ? pick(loaded) : null;
        loader.Load(
            _ => onComplete?.Invoke(),
            error =>
            {
                DefaultLogger.LogError($"[AddressableImageLoader]画像が読み込めませんでした {loadId}\n{error.Message}");
                onError?.Invoke();
            });
    }
}

/// <summary>An image loader that takes one load until it is unloaded.</summary>
public sealed class SelectableAssetImageLoader : AddressableAssetImageLoader
{
    protected override void Load<T>(string loadId, Func<T, object?> pick)
    {
        if (IsHolding)
            throw new InvalidOperationException($"The image loader is in use: unload it before loading {loadId}");
        base.Load(loadId, pick);
    }
}
