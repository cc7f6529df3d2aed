/*
 * Holds the parts of a purchase dialog, with amounts and plays before and after, and shows the gem
 * notes only where the entity sets isGem, which is false by default.
 */
namespace VkoUI;

/// <summary>Asks whether more plays are to be bought.</summary>
public sealed partial class UIPlayCountChargeModal : UIModalBase
{
    [Part] public readonly XIUIText itemName, chargeCountMessage;
    [Part] public readonly XIUILoadAssetImage itemIcon;
    [Part<int>] public readonly XIUIText beforePossessionAmount, afterPossessionAmount, beforePlayCount, afterPlayCount;
    [Part] public readonly XIUIButtonExtends okButton, cancelButton;
    [Field] private readonly SceneObject _chargeGemNotes;

    public override void OnSet() => _chargeGemNotes.ActiveSelf = entity.isGem;

    public partial class Entity
    {
        public bool isGem;
    }
}
