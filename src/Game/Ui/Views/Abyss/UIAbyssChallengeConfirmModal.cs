namespace VkoUI;

/// <summary>Asks before a challenge uses up a play.</summary>
public sealed partial class UIAbyssChallengeConfirmModal : UIModalBase
{
    [Part<int>] public readonly XIUIText beforePlayCount, afterPlayCount;
    [Part] public readonly XIUIText notes;
    [Part] public readonly XIUIButtonExtends okButton, cancelButton;
}
