namespace VkoUI;

/// <summary>Offers the two ways to take an account over.</summary>
public sealed partial class UIDataTransferMenuModal : UIClassBase
{
    [Part] private readonly XIUIModalWindow modal;
    [Part] private readonly XIUIButtonExtends facebookButton, transferCodeButton, closeButton;
}
