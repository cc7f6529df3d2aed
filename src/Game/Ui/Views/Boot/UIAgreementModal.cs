namespace VkoUI;

public sealed partial class UIAgreementModal : UIClassBase
{
    [Part] private readonly XIUIModalWindow modal;
    [Part] private readonly XIUIText title, text;
    [Part] private readonly XIUIButtonExtends userAgreementButton, privacyPolicyButton, declineButton, agreeButton;
}
