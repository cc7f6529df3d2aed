namespace Tarnel;

/// <summary>Gets the picture of an image part: a sprite, one sprite of a sheet, or a template.</summary>
public abstract class AssetImageLoaderBase
{
    /// <summary>Runs when the asset is there, within the call that loads or later.</summary>
    public Action? onComplete { get; set; }

    /// <summary>Runs in its place where the asset can't be had.</summary>
    public Action? onError { get; set; }

    public abstract object? asset { get; }

    public abstract void Load<T>(string loadId) where T : class;
    public abstract void LoadMultipleSprite(string loadId, int index);
    public abstract void Unload();
}
