namespace VkoUI;

/// <summary>Tells that stamina is short, and offers to recover it.</summary>
public sealed partial class UIStaminaRecoverConfirmModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
}
