namespace VkoUI;

/// <summary>Tells that stamina is short, and offers to recover it.</summary>
public sealed partial class UIStaminaRecoverConfirmModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
}
