namespace VkoUI;

/// <summary>Tells of the chosen command and, where that needs one, asks for a target.</summary>
public sealed partial class XIUIBattleCockpitUsePCSelection : XIUICustomBase
{
    [Part] public readonly XIUIText name, description;
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText text;
    [Field] private readonly XIUIBattleTouchCover? _touchCover;
    private bool _isOpen;

    /// <summary>The cover answers only once it stands open, so that a double tap doesn't close it again.</summary>
    public override void In()
    {
        if (_isOpen) return;
        _isOpen = true;
        _touchCover?.SetEnabledTouchCover(false);
        this.PlayClip("Open");
    }

    public void Out()
    {
        if (!_isOpen) return;
        _isOpen = false;
        _touchCover?.SetEnabledTouchCover(true);
        this.PlayClip("Close");
    }

    [ClipEnd("Open")]
    public void OnCompleteOpenAnimation()
    {
        text.PlayClip("Blink");
        _touchCover?.SetEnabledTouchCover(true);
    }

    [ClipEnd("Close")]
    public void OnCompleteCloseAnimation() => text.Get<ClipPlayer>()?.Rewind();
}
