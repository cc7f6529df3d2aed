namespace VkoUI;

/// <summary>Tells what a thing is and how many of it the player has, and may offer to sell or use it.</summary>
public sealed partial class UIItemDetailsModal : UIModalBase
{
    [Part] private readonly XIUIText name, description, amount;
    [Part] private readonly XIUIThumbnail item;
    [Part] private readonly XIUIButtonExtends closeButton;

    [Field] private readonly XIUIButtonExtends _positiveButton;
    [Field] private readonly SceneObject _owned;

    public override void OnSet()
    {
        _owned.ActiveSelf = !string.IsNullOrEmpty(entity.amount);
        var sells = entity.layout == ItemDetailsLayout.CloseAndSellBtn;
        _positiveButton.Object.ActiveSelf = entity.layout != ItemDetailsLayout.CloseBtnOnly;
        _positiveButton.SetTerm(sells ? "ItemDetails.Sell" : "ItemDetails.Use");
        _positiveButton.OnClick = sells ? entity.onSellBtnClick : entity.onUseBtnClick;
    }

    public partial class Entity
    {
        public ItemDetailsLayout layout;
        public Action? onSellBtnClick, onUseBtnClick;
    }
}
