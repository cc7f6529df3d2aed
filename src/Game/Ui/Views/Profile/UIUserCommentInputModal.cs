namespace VkoUI;

public sealed partial class UIUserCommentInputModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
    [Field] private readonly UIInputBoxController _messageField;

    public string GetComment() =>
        string.IsNullOrWhiteSpace(_messageField.inputText) ? "" : _messageField.inputText.ReplaceLineEndings("");

    public override void OnSet()
    {
        (_messageField.maxCharCount, _messageField.inputText) = (entity.characterLimitNumber, entity.placeholder ?? "");
    }

    public partial class Entity
    {
        /// <summary>The comment as it is now.</summary>
        public string? placeholder;
        public int characterLimitNumber = 32;
    }
}
