using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Beside a figure: keeps the weapons that it was given loaded, as long as it has them.</summary>
public sealed class WeaponHolder : Component
{
    private readonly List<PrimitiveAssetLoader<Gear>> _loaders = [];

    /// <summary>The weapon that was last asked for; 0 if that couldn't be had.</summary>
    public long AttachmentWeaponId { get; private set; }

    private Figure Figure => Get<Figure>()!;

    internal async Task ChangeAsync(long masterWeaponId, string address)
    {
        if (masterWeaponId == AttachmentWeaponId) return;
        AttachmentWeaponId = masterWeaponId;

        // A figure that is first shown later would take its own weapon again.
        Figure.Holds = null;
        Figure.Unequip();
        UnloadAll();
        try
        {
            if (await LoadAsync(address) is { } weapon) Figure.Hold(weapon);
        }
        catch (AssetLoadException e)
        {
            AttachmentWeaponId = 0;
            DefaultLogger.LogError(e.Message);
        }
    }

    internal async Task<SceneObject?> ShowAsync(string address)
    {
        try
        {
            // Asked again after the load: a second request for it may have been quicker.
            if (Find().Count == 0 && await LoadAsync(address) is { } weapon && Find().Count == 0) Figure.Hold(weapon);
        }
        catch (AssetLoadException e)
        {
            DefaultLogger.LogError(e.Message);
        }
        var copies = Find();
        copies.ForEach(copy => copy.ActiveSelf = true);
        return copies.FirstOrDefault();

        List<SceneObject> Find() =>
            [.. Object.GetBelow<Gear>().Select(gear => gear.Object).Where(o => o.Name == Path.GetFileName(address))];
    }

    /// <summary>Null where the figure went, or got another weapon, meanwhile.</summary>
    private async Task<Template?> LoadAsync(string address)
    {
        var loader = PrimitiveAssetLoader<Gear>.Instantiate(address);
        _loaders.Add(loader);
        var load = loader.UseAsync();
        Object.Lifetime.Register(loader.ForceUnload);
        try
        {
            await load;
            return loader.template;
        }
        catch (Exception e) when (e is OperationCanceledException || !_loaders.Contains(loader))
        {
            return null;
        }
    }

    private void UnloadAll()
    {
        var loaders = _loaders.ToArray();
        _loaders.Clear();
        foreach (var loader in loaders) loader.ForceUnload();
    }
}
