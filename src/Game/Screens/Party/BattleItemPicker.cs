namespace Tarnel;

/// <summary>The choice of a party's battle items, in the order in which they are tapped.</summary>
public sealed class BattleItemPicker(
    ItemRepository items, DefineValueRepository defines, MessageRepository messages, Masters masters)
{
    private readonly List<XIUIItemEditBattleItem.Entity> _chosen = [];

    /// <summary>What must be loaded.</summary>
    public IRepository[] Repositories => [items, defines, messages];

    public long[] ChosenIds => [.. _chosen.Select(cell => cell.masterBattleItemId)];

    /// <summary>
    /// Fills a record with what the player still owns; an item of the party that has run out is gone.
    /// </summary>
    /// <param name="changed">Shows the cells anew.</param>
    public void Fill(UIItemEditBase.Entity entity, IParty party, Action changed, Action<ItemDetailsModalConfig> tell)
    {
        var mostShown = defines.GetInt("ITEM_THUMBNAIL_MAX_DISPLAY_AMOUNT", int.MaxValue);
        var owned = items.GetsSync(item => item is { ItemCategory: ItemCategory.Battle, Quantity: > 0 });
        var cells = owned.OrderBy(item => item.MasterId).Select(CreateCell).ToArray();
        _chosen.Clear();
        _chosen.AddRange(party.FindBattleItems()
            .SelectMany(taken => cells.Where(cell => cell.masterBattleItemId == taken.MasterBattleItemId)));
        Number();
        (entity.battleItems, entity.notes) = (cells, messages.GetMessage("Item.LongPressDetail"));

        XIUIItemEditBattleItem.Entity CreateCell(UserItem item)
        {
            var cell = new XIUIItemEditBattleItem.Entity
            {
                item = { thumb = item.Icon, displayStatus = UIConstant.StatusType.NONE },
                name = item.Name,
                amount = item.AmountDisplay(mostShown),
                itemCount = masters.BattleItem.Find(item.MasterId)?.BattleBringLimit ?? 0,
                masterBattleItemId = item.MasterId,
            };
            cell.item.button.onLongTap = () => tell(new() { ItemId = item.MasterId });
            cell.item.button.onClick = () =>
            {
                Toggle(cell);
                changed();
            };
            return cell;
        }
    }

    private void Toggle(XIUIItemEditBattleItem.Entity cell)
    {
        if (_chosen.Remove(cell)) cell.UnAssignSlot();
        else if (_chosen.Count < defines.GetInt("QUEST_ITEM_MAX_SELECT_COUNT", 3)) _chosen.Add(cell);
        Number();
    }

    private void Number()
    {
        foreach (var (index, cell) in _chosen.Index()) cell.AssignSlotAt(index + 1);
    }
}
