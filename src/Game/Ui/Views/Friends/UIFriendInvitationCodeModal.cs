/*
 * Asks for an invitation code; callers fill and read the box through SetInvitationCode and
 * GetInvitationCode.
 */
namespace VkoUI;

public sealed partial class UIFriendInvitationCodeModal : UIModalBase
{
    [Part] public readonly XIUIText title, invitationMessage, inputMessage, warningMessage;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
    [Field] private readonly UIInputBoxController _invitationCodeInput;

    public void SetInvitationCode(string code) => _invitationCodeInput.inputText = code;
    public string GetInvitationCode() => _invitationCodeInput.inputText;

    /// <summary>
    /// Pasted text goes through FindIn, so the box gets what that returns.
    /// </summary>
    protected override void OnFirstSet() => _invitationCodeInput.inputBox.ReadPasted = InvitationCode.FindIn;
}
