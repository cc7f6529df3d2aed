namespace Tarnel;

/// <summary>Which boost items the next quests use. Only OK keeps the choice.</summary>
public sealed class BoostItemModalState : ModalState<UIBoostItemModal>
{
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly BoostItemModalConfig _config = null!;

    private List<UserItem> _selectedBoostItems = [];

    protected override IRepository[] Needs => [_itemRepository];

    protected override void Show()
    {
        var offered = _itemRepository.GetsSync(item => item.ItemCategory == ItemCategory.Boost)
            .OrderBy(item => item.Value).ToList();
        var chosen = _userInfo.currentPartyInfo.boostItems.Select(item => item.MasterId);
        _selectedBoostItems = offered.FindAll(item => item.Quantity > 0 && chosen.Contains(item.MasterId));
        view.Initialize(new UIBoostItemModal.Entity
        {
            items = [.. offered.Select(RowOf)],
            okButton = { onClick = Keep },
            cancelButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    private XIUIBoostItem.Entity RowOf(UserItem item) => new()
    {
        thumb = item.Icon,
        name = item.Name,
        description = item.Description,
        beforeAmount = item.Quantity,
        isEnoughAmount = item.Quantity > 0,
        requiredItemAmount = _config.PaidItemIds.Contains(item.MasterId) ? 0 : 1,
        isInitializeCheckBox = _selectedBoostItems.Contains(item),
        onClick = _ =>
        {
            if (!_selectedBoostItems.Remove(item)) _selectedBoostItems.Add(item);
        },
    };

    private void Keep()
    {
        _userInfo.currentPartyInfo.boostItems = _selectedBoostItems;
        Exit();
    }
}
