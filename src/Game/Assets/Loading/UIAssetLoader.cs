namespace Tarnel;

/// <summary>
/// Loads the template of a view class: "views/Class", or its plain layout. It has one owner, whose unload is final.
/// </summary>
public sealed class UIAssetLoader<T> : IAssetLoader<Template> where T : UIClassBase
{
    public static readonly string Address = $"views/{typeof(T).Name}";

    private PrimitiveAssetLoader<Template>? _loader = PrimitiveAssetLoader<Template>.Instantiate(Address);

    public bool running => _loader is { running: true };
    public float progress => IsLoaded ? 1 : 0;
    public bool IsLoaded => asset is not null;

    /// <summary>What the view is made from.</summary>
    public Template? asset => _loader?.asset;

    public static UIAssetLoader<T> Instantiate() => new();

    public Task<Template> UseAsync() => _loader?.UseAsync() ?? Task.FromCanceled<Template>(new CancellationToken(true));

    public void Unload()
    {
        var loader = _loader;
        _loader = null;
        loader?.ForceUnload();
    }

    public void ForceUnload() => Unload();
}
