namespace VkoUI;

/// <summary>Shows one reward that the player has just got.</summary>
public sealed partial class UIRewardObtainModal : UIModalBase
{
    [Part] public readonly XIUIText rewardName, text;
    [Part] public readonly XIUIThumbnail reward;
    [Part] public readonly XIUIButtonExtends okButton;
}
