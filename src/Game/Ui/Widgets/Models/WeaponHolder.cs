using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Beside a figure: fetches the weapons that it is given. The last request wins.</summary>
public sealed class WeaponHolder : Component
{
    private int _changes;

    /// <summary>The weapon that was last asked for; 0 if that couldn't be had, so that it can be tried again.</summary>
    public long AttachmentWeaponId { get; private set; }

    private Figure Figure => Get<Figure>()!;

    internal async Task ChangeAsync(long masterWeaponId, string address)
    {
        if (masterWeaponId == AttachmentWeaponId) return;
        AttachmentWeaponId = masterWeaponId;
        var change = ++_changes;

        // A figure that is first shown later would take its own weapon again.
        Figure.Holds = null;
        Figure.Unequip();
        if (!await HoldAsync(address) && change == _changes) AttachmentWeaponId = 0;
    }

    internal async Task<SceneObject?> ShowAsync(string address)
    {
        if (CopiesOf(address).Count == 0 && !await HoldAsync(address)) return null;
        var copies = CopiesOf(address);
        copies.ForEach(copy => copy.ActiveSelf = true);
        return copies.FirstOrDefault();
    }

    private async Task<bool> HoldAsync(string address)
    {
        var change = _changes;
        var loader = PrimitiveAssetLoader<Gear>.Instantiate(address);
        try
        {
            await loader.UseAsync();
            if (Object.IsDestroyed || change != _changes) return false;
            if (CopiesOf(address).Count == 0) Figure.Hold(loader.template!);
            return true;
        }
        catch (AssetLoadException e)
        {
            DefaultLogger.LogError(e.Message);
            return false;
        }
        finally
        {
            // The copies keep their document loaded.
            loader.Unload();
        }
    }

    private List<SceneObject> CopiesOf(string address) =>
        [.. Object.GetBelow<Gear>().Select(gear => gear.Object).Where(held => held.Name == Path.GetFileName(address))];
}
