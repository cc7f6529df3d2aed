namespace Tarnel;

/// <summary>
/// Loads the document of a view class, "views/Class". A view needs none: the load then succeeds with nothing. It has
/// one owner, whose unload is final.
/// </summary>
public sealed class UIAssetLoader<T> : IAssetLoader<Template?> where T : class
{
    public static readonly string Address = $"views/{typeof(T).Name}";

    private PrimitiveAssetLoader<Template>? _loader = PrimitiveAssetLoader<Template>.Instantiate(Address);

    public bool running => _loader is { running: true };
    public float progress => IsLoaded ? 1 : 0;

    /// <summary>Whether a load has succeeded, with a document or without.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>What the view is made from; null too when it has no document.</summary>
    public Template? asset => _loader?.asset;

    public static UIAssetLoader<T> Instantiate() => new();

    public async Task<Template?> UseAsync()
    {
        try
        {
            await (_loader ?? throw new OperationCanceledException()).UseAsync();
        }
        catch (AssetLoadException e) when (e.IsNotFound)
        {
            // The view gets a plain layout.
        }
        IsLoaded = true;
        return asset;
    }

    public void Unload()
    {
        var loader = _loader;
        (_loader, IsLoaded) = (null, false);
        loader?.ForceUnload();
    }

    public void ForceUnload() => Unload();
}
