/*
 * Presents a list of rewards under a title that takes a number.
 */
namespace VkoUI;

public sealed partial class UIIdentityRewardReceiveModal : UIModalBase
{
    [Part<int>] public readonly XIUIText rewardTitleText;
    [Part] public readonly XIUIIdentityRewardItemList rewardItems;
    [Part] public readonly XIUIButtonExtends okButton;
}
