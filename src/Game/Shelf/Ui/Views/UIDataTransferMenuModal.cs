namespace VkoUI;

/// <summary>Offers the two ways to take an account over.</summary>
public sealed partial class UIDataTransferMenuModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends facebookButton, transferCodeButton, closeButton;
}
