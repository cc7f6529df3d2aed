namespace VkoUI;

/// <summary>Help for a player who has not come in yet, opened from the title.</summary>
public sealed partial class UISupportMenuModal : UIModalBase
{
    private const float MIN_HEIGHT = 706, BUTTON_HEIGHT = 160;

    [Part] private readonly XIUIButtonExtends closeButton, informButton, contactButton, clearCacheButton;
    [Part] private readonly XIUIButtonExtends dataTransferButton, removeUserDataButton, selectLanguageButton;
    [Field] private readonly UIModalWindowBehaviour _window;

    public override void OnSet()
    {
        _window.Object.Rect.SetSizeDelaY(MIN_HEIGHT + (entity.isOverseasVersion ? BUTTON_HEIGHT : 0));
        selectLanguageButton.Object.ActiveSelf = entity.isOverseasVersion;
    }

    public partial class Entity
    {
        public bool isOverseasVersion;
    }
}
