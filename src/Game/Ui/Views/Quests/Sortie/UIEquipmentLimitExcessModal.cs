/*
 * Shows the amount held and its limit, with buttons to close and to sell.
 */
namespace VkoUI;

public sealed partial class UIEquipmentLimitExcessModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton, sellButton;
    [Part<int>] public readonly XIUIText possessionAmount, maxLimitAmount;
}
