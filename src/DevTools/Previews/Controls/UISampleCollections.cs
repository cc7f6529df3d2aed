/*
 * Shows thumbnail lists, a sort and filter header, an enemy status and two cards on one page, and
 * scripts a run through them. CreateEntity sets the plain thumbnail and the header by direct calls
 * on the view and describes other controls in the record it returns. Operations then acts on that
 * view and entity, and its checks lean on the values chosen there, so the two are to be changed
 * together.
 */
namespace VkoUI;

public sealed partial class UISampleCollections : UIClassBase
{
    [Part] public readonly XIUIThumbnailAmountList gifts;
    [Part] public readonly XIUIThumbnailVirtualScrollView items;
    [Part] public readonly XIUILoadCardEffectRender card, layered;
    [Part] public readonly XIBattleEnemyStatus enemy;
    [Part] public readonly XIUIFilterEquipmentTypeListExtends slots;
    [Field] public readonly UIRewardThumbnailBehaviour plain;
    [Field] public readonly UISortGroupButton header;
}

public sealed class UISampleCollectionsTestController : ControlPreview<UISampleCollections, UISampleCollections.Entity>
{
    protected override string About => "Lists of thumbnails, what sorts and filters them, and cards.";

    /// <summary>
    /// The last index is taken from the entity's array, so with 200 items it is 199 and follows the
    /// count if that changes. The cell is found by dataIndex among listItems, not by its place in
    /// that list.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A gift shows its count", "expect gifts/cell1/amount ×20", "click gifts/cell1/button"),
        CheckLogged("gifts[1]"),
        Step("Scroll to the last item", () => view.items.SetFocus(entity.items!.Length - 1)),
        Check("Its cell has its picture", () => view.items.listItems.Any(entry =>
            entry.dataIndex == entity.items!.Length - 1 && entry.item.thumb.image!.Enabled)),
        Step("Untick a slot", "click slots/ring/origin"),
        Check("The filter lacks it", () => !view.slots.FilteredList.Contains(UIConstant.EquipmentType.RING)),
        Check("Both cards have come", () => view.card.displayObject.Exists() && view.layered.displayObject.Exists()),
        Step("Place the second as for details",
            () => view.layered.SetCardPosition(XIUILoadCardEffectRender.PositionType.CharacterDetail)),
        Check("Its layers have grown", () => view.layered.displayObject!.Find("container")!.Transform.LocalScale.X > 1),
    ];

    protected override UISampleCollections.Entity CreateEntity()
    {
        view.plain.SetRarity(3, 5);
        view.plain.SetParameter(UIConstant.StatusType.LEVEL, 12);
        view.plain.SetLock(true);
        view.header.UpdateSortButton(UIConstant.SortKey.SORT_BY_RARITY, UIConstant.SortOrder.ORDER_BY_DESCENDING);
        view.header.UpdateFilterButton(isFiltered: false);
        // Amounts are the index times 20, giving 0, 20 and 40, which is why the script expects ×20
        // in cell1.
        return new()
        {
            gifts = CreateTable<XIUIThumbnailAmount.Entity>(
                3, (i, gift) => (gift.reward.thumb, gift.amount) = (NextItem(), i * 20)),
            items = CreateTable<XIUIThumbnail.Entity>(200, (_, item) => item.thumb = NextItem()),
            card = "ImageAssets/Thumb/Character/Fenna/card",
            layered = "gallery/parts/LayeredCard",
            enemy = { gauge = { value = 60, max = 100 } },
            slots = view.slots.CreateEntities(_ => true),
        };
    }

    private string NextItem() => GetRotationRepeatPath("ImageAssets/Thumb/Item/{0}");
}
