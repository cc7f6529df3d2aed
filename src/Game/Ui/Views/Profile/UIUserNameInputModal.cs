namespace VkoUI;

/// <summary>Asks for the player's name. OK waits for an edit, and for a name that isn't blank.</summary>
public sealed partial class UIUserNameInputModal : UIModalBase
{
    public enum Layout { TUTORIAL, PROFILE }

    [Part] public readonly XIUIText title, placeholder;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
    [Field] private readonly UIInputBoxController _messageField;

    public string GetUserName() => string.IsNullOrWhiteSpace(_messageField.inputText) ? "" : _messageField.inputText;

    public override void OnSet()
    {
        SetLayout(entity.layout);
        (_messageField.maxCharCount, _messageField.inputText) = (entity.characterLimitNumber, entity.userName ?? "");
        okButton.isLock = true;
    }

    protected override void OnFirstSet()
    {
        // The box hears first, and takes the markup out.
        _messageField.Initialize();
        _messageField.inputBox.Changed += _ => okButton.isLock = GetUserName() == "";
    }

    private void SetLayout(Layout layout)
    {
        var isProfile = layout == Layout.PROFILE;
        title.Set(LocalizeTranslator.Translate(isProfile ? "Profile.ChangeName" : "Profile.InputName"));
        cancelButton.Object.ActiveSelf = isProfile;
        var (ok, cancel) = (okButton.rectTransform, cancelButton.rectTransform);
        ok.AnchoredPosition = ok.AnchoredPosition with { X = isProfile ? -cancel.AnchoredPosition.X : 0 };
    }

    public partial class Entity
    {
        public int characterLimitNumber = 9;
        public Layout layout;
        public string? userName;
    }
}
