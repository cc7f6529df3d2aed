namespace VkoUI;

/// <summary>How many gems the player was given, has bought, and holds.</summary>
public sealed partial class UIEtcHcBalanceConfirmModal : UIModalBase
{
    [Part<int>] private readonly XIUIText freeBalanceNum, balanceNum, totalBalanceNum;
    [Part] private readonly XIUIButtonExtends okButton;
}
