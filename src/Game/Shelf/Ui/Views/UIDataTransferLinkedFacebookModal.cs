namespace VkoUI;

/// <summary>Takes over the account that is linked to a social login.</summary>
public sealed partial class UIDataTransferLinkedFacebookModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends detailsButton, cannotTransferButton, loginButton;
}
