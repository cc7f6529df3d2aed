namespace VkoUI;

/// <summary>Asks before a sale whose amount is settled already.</summary>
public sealed partial class UIItemSellModal : UIModalBase
{
    [Part] public readonly XIUIThumbnail item;
    [Part] public readonly XIUIText name;
    [Part<int>] public readonly XIUIText price, beforeAmount, afterAmount;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;

    protected override void OnFirstSet()
    {
        AddInAnimationFinishCallBack(() => entity.onCompletedInAnimation?.Invoke());
        AddOutAnimationFinishCallBack(() => entity.onCompletedOutAnimation?.Invoke());
    }

    public partial class Entity
    {
        public Action? onCompletedInAnimation, onCompletedOutAnimation;
    }
}
