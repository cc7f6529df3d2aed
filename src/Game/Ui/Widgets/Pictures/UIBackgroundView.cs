/*
 * Shows and hides the picture and its overlay together, and remembers the current address so that
 * the same picture isn't set twice.
 */
namespace VkoUI;

/// <summary>The picture behind the screens of the village.</summary>
public sealed partial class UIBackgroundView : UIClassBase
{
    [Part] public readonly XIUILoadAssetImage bg;
    [Field] public readonly Graphic overlay;

    private string? _address;

    public override void OnSet()
    {
        _address = entity.bg;
        Show(!string.IsNullOrEmpty(_address));
    }

    /// <summary>Without an address the picture is hidden, and stays loaded.</summary>
    public void SetBg(string? address)
    {
        Show(!string.IsNullOrEmpty(address));
        // Hiding keeps _address, so asking for the same picture afterwards just shows it again.
        if (string.IsNullOrEmpty(address) || address == _address) return;
        bg.Set(_address = address);
    }

    [Spare] public void ClearBg() => SetBg(null);

    public void SetBgSprite(Sprite? sprite)
    {
        Show(sprite is not null);
        if (sprite is null) return;
        // The sprite replaces the addressed picture; forgetting the address lets a later SetBg
        // with it set bg again.
        _address = null;
        bg.SetAsset(sprite);
    }

    private void Show(bool isShown) => bg.Object.ActiveSelf = overlay.Object.ActiveSelf = isShown;
}
