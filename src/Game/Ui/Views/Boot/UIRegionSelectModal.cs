namespace VkoUI;

public sealed partial class UIRegionSelectModal : UIClassBase
{
    [Part] private readonly XIUIModalWindow modal;
    [Part] private readonly XIUIButtonExtends americasButton, euButton, asiaPacificButton;
    [Part] private readonly XIUIText americasDay, euDay, asiaPacificDay;
}
