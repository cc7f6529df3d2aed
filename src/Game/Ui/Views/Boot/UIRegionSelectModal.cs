/*
 * Declares a modal with three region buttons and a day text for each.
 */
namespace VkoUI;

public sealed partial class UIRegionSelectModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends americasButton, euButton, asiaPacificButton;
    [Part] private readonly XIUIText americasDay, euDay, asiaPacificDay;
}
