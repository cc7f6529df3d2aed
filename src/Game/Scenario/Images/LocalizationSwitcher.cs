namespace Tarnel;

/// <summary>
/// Gives images the picture of the language that is shown; without an entry for it they keep their own.
/// </summary>
public sealed class LocalizationSwitcher : Component
{
    private PrimitiveAssetLoader<Sprite>? _loader;

    [Field] public List<LocalizationAsset> LocalizationAssets { get; set; } = [];
    [Field] public List<Image> ReplaceTargets { get; set; } = [];

    public async Task Resolve()
    {
        if (LocalizationAssets.Find(asset => asset.Language == TPLanguage.CurrentLanguage.Code) is not { } own) return;
        var sprite = await (_loader ??= PrimitiveAssetLoader<Sprite>.Instantiate(own.AssetPath)).UseAsync();
        Object.Lifetime.Register(_loader.ForceUnload);
        foreach (var image in ReplaceTargets.Where(image => image.Exists())) image.Sprite = sprite;
    }

    public sealed record LocalizationAsset(string Language, string AssetPath);
}
