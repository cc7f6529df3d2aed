namespace VkoUI;

/// <summary>Tells that young players may only spend so much.</summary>
public sealed partial class UIEtcPurchaseLimitModal : UIClassBase
{
    [Part] private readonly XIUIModalWindow modal;
    [Part] private readonly XIUIButtonExtends okButton;
}
