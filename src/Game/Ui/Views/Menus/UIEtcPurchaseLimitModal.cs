namespace VkoUI;

/// <summary>Tells that young players may only spend so much.</summary>
public sealed partial class UIEtcPurchaseLimitModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends okButton;
}
