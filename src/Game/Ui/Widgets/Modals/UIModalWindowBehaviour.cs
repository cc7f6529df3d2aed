/*
 * Keeps a window's title and cross in step with its display type, and plays a sound as its view
 * enters and leaves. ChangeLayoutMode stores the type and RefreshView applies it, which OnCreate
 * also does once for the type already set. The events of UIClassBase are static and tell of other
 * views too, so Open and Close first compare the view with the one above this object.
 */
namespace VkoUI;

/// <summary>Shows or hides a window's title and cross, and sounds when its view comes and goes.</summary>
public sealed class UIModalWindowBehaviour : Component
{
    public enum DisplayType { DEFAULT, BG_ONLY, CLOSE_BUTTTON_ONLY, TITLE_ONLY }

    [Field] private SceneObject? _title = null;
    [Field] private SceneObject? _closeButton = null;
    [Field] private UISoundPlayer.SEList _openSe = UISoundPlayer.SEList.SYS_DIALOG_OPEN;
    [Field] private UISoundPlayer.SEList _closeSe = UISoundPlayer.SEList.SYS_DIALOG_CLOSE;
    /// <summary>
    /// Set only by an opening that sounded, so a window opened with isSe off also closes silently.
    /// Turning isSe off later doesn't silence the closing.
    /// </summary>
    private bool _isOpen;

    [Field] public DisplayType displayType { get; private set; }
    [Field] public bool isSe { get; set; } = true;

    public ISoundHandler? inSoundHandler { get; private set; }
    public ISoundHandler? outSoundHandler { get; private set; }
    public Action? onPlayInSe { get; set; }
    public Action? onPlayOutSe { get; set; }

    public void ChangeLayoutMode(DisplayType type)
    {
        displayType = type;
        RefreshView();
    }

    public void RefreshView()
    {
        // DEFAULT passes both tests and shows both parts; BG_ONLY passes neither.
        SetVisibleTitle(displayType is DisplayType.DEFAULT or DisplayType.TITLE_ONLY);
        SetVisibleCloseButton(displayType is DisplayType.DEFAULT or DisplayType.CLOSE_BUTTTON_ONLY);
    }

    [Spare] public void SetDefaultMode() => ChangeLayoutMode(DisplayType.DEFAULT);
    [Spare] public void SetBgOnlyMode() => ChangeLayoutMode(DisplayType.BG_ONLY);
    [Spare] public void SetNotTitleMode() => ChangeLayoutMode(DisplayType.CLOSE_BUTTTON_ONLY);
    [Spare] public void SetNoCloseButtonMode() => ChangeLayoutMode(DisplayType.TITLE_ONLY);
    public void SetVisibleTitle(bool visible) => _title?.ActiveSelf = visible;
    public void SetVisibleCloseButton(bool visible) => _closeButton?.ActiveSelf = visible;

    protected override void OnCreate()
    {
        RefreshView();
        UIClassBase.onIn += Open;
        UIClassBase.onOut += Close;
    }

    protected override void OnDestroy()
    {
        // A static event would otherwise keep this component alive and go on calling it.
        UIClassBase.onIn -= Open;
        UIClassBase.onOut -= Close;
    }

    private void Open(UIClassBase view)
    {
        if (!isSe || _isOpen || view != Object.GetAbove<UIClassBase>()) return;
        (_isOpen, inSoundHandler) = (true, UISoundPlayer.Play(_openSe));
        // Runs after the handler is stored, so the callback can already read inSoundHandler.
        onPlayInSe?.Invoke();
    }

    private void Close(UIClassBase view)
    {
        if (!_isOpen || view != Object.GetAbove<UIClassBase>()) return;
        (_isOpen, outSoundHandler) = (false, UISoundPlayer.Play(_closeSe));
        onPlayOutSe?.Invoke();
    }
}
