namespace VkoUI;

/// <summary>Explains the transfer on the device that gives its account away.</summary>
public sealed partial class UIDataTransferTopModal : UIClassBase
{
    [Part] private readonly XIUIModalWindow modal;
    [Part] private readonly XIUIButtonExtends detailsButton, settingButton;
}
