/*
 * Previews the item details modal, first with its sell and use layouts, then with things of each
 * kind; both Show overloads change the one record and call Set.
 */
namespace VkoUI;

public sealed class UIItemDetailsModalTestController
    : ThumbnailPreview<UIItemDetailsModal, UIItemDetailsModal.Entity>
{
    /// <summary>
    /// The layout decides what positiveButton does, so it must be set before each click.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("To sell", () => Show(ItemDetailsLayout.CloseAndSellBtn)),
        Step("Sell", "click positiveButton"),
        CheckLogged("Sold"),
        Step("To use", () => Show(ItemDetailsLayout.CloseAndUseBtn)),
        Step("Use", "click positiveButton"),
        CheckLogged("Used"),
        .. Kinds,
    ];

    protected override UIItemDetailsModal.Entity CreateEntity() => new()
    {
        name = "Hearth loaf",
        description = "Still warm from the night baker's oven.",
        amount = "12",
        item = { thumb = "Item_0010_HearthLoaf" },
        onSellBtnClick = () => Log("Sold"),
        onUseBtnClick = () => Log("Used"),
    };

    /// <summary>
    /// Only the item and its name change; the description, amount and last layout stay.
    /// </summary>
    protected override void Show(XIUIThumbnail.Entity thing, string name)
    {
        (entity.item, entity.name) = (thing, name);
        Set();
    }

    private void Show(ItemDetailsLayout layout)
    {
        entity.layout = layout;
        Set();
    }
}
