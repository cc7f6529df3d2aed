namespace VkoUI;

/// <summary>Explains the transfer on the device that gives its account away.</summary>
public sealed partial class UIDataTransferTopModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends detailsButton, settingButton;
}
