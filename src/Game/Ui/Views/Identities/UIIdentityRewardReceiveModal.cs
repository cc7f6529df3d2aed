namespace VkoUI;

public sealed partial class UIIdentityRewardReceiveModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part<int>] public readonly XIUIText rewardTitleText;
    [Part] public readonly XIUIIdentityRewardItemList rewardItems;
    [Part] public readonly XIUIButtonExtends okButton;
}
