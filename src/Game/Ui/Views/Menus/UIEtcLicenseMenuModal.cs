namespace VkoUI;

/// <summary>The small print. Its window is as high as the rows that are shown.</summary>
public sealed partial class UIEtcLicenseMenuModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends closeButton, userLicenseButton, privacyPolicyButton, copyrightButton;
    [Part] public readonly XIUIButtonExtends fundSettlementInfoButton, specificCommerceInfoButton, buyLimitButton;
    [Part] private readonly XIUIButtonExtends checkGemButton, serialCodeButton;
}
