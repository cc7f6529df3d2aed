/*
 * Shows the name, paid balance and id of an account, with buttons to cancel or go on.
 */
namespace VkoUI;

/// <summary>Shows whose account is about to be taken over.</summary>
public sealed partial class UIDataTransferConfirmModal : UIModalBase
{
    [Part] private readonly XIUITextExtends playerName;
    [Part<int>] private readonly XIUITextExtends hcBalance;
    [Part] private readonly XIUIButtonExtends cancelButton, okButton;
    [Field] private readonly XIUITextExtends playerId;

    /// <summary>
    /// The label is a field and not a part, so the number is written out here, without separators.
    /// </summary>
    public override void OnSet() => playerId.Set($"{entity.playerId}");

    public partial class Entity
    {
        public long playerId;
    }
}
