/*
 * Binds the agreement modal's title, text and four buttons, without logic of its own.
 */
namespace VkoUI;

public sealed partial class UIAgreementModal : UIModalBase
{
    [Part] private readonly XIUIText title, text;
    [Part] private readonly XIUIButtonExtends userAgreementButton, privacyPolicyButton, declineButton, agreeButton;
}
