namespace Tarnel;

/// <summary>Lists the ways to refill the selected gauge: gems first, then its items.</summary>
public sealed class StaminaRecoverChooseModalState : StaminaModalState<UIStaminaRecoverChooseModal>
{
    [Field] private readonly GraphTemplate hcShopState = null!, staminaRecoverModalState = null!;
    [Inject] private readonly MasterItemResolver _resolver = null!;

    protected override void Show() => view.Initialize(new UIStaminaRecoverChooseModal.Entity
    {
        title = _messageRepository.GetMessage("Quest.StaminaRecoverTitle"),
        message = _messageRepository.GetMessage("Quest.StaminaRecoverChoose", GaugeName),
        staminaIcon = Icon,
        stamina = [Gauge.Quantity, Gauge.MaxQuantity],
        items = Cells(),
        cancelButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    protected override void OnGaugeChanged() => view.stamina.Set([Gauge.Quantity, Gauge.MaxQuantity]);

    private void UpdateGem()
    {
        if (IsRunning) view.items.Rebuild(Cells());
    }

    private XIUIStaminaRecoverItemCell.Entity[] Cells() =>
        [GemCell(), .. _itemRepository.GetsSync(item => item.IsStaminaItemToType(Kind)).Select(ItemCell)];

    private XIUIStaminaRecoverItemCell.Entity GemCell()
    {
        var gems = _resolver.MasterItemForGem;
        var cell = CellOf(new UserItem(gems.Id, Gems, gems), GemPrice, StaminaForGems);
        if (Gems >= GemPrice) return cell;
        cell.chooseButtonLabel = _messageRepository.GetMessage("HcShop.PurchaseGem");
        cell.chooseButton.onClick =
            () => OpenWith(hcShopState, new HcShopTopStateParam { OnUpdateGem = UpdateGem });
        return cell;
    }

    private XIUIStaminaRecoverItemCell.Entity ItemCell(UserItem item)
    {
        var cell = CellOf(item, ItemUsesLeft > 0 ? 1 : -1, item.Value);
        cell.isEnabled &= item.Quantity > 0;
        return cell;
    }

    /// <param name="consumeAmount">Below 0 where the day's limit is reached.</param>
    private XIUIStaminaRecoverItemCell.Entity CellOf(UserItem item, int consumeAmount, int gain) => new()
    {
        thumb = item.Icon,
        name = item.Name,
        itemAmount = item.Quantity,
        description = _messageRepository.GetMessage(
            consumeAmount < 0 ? "Quest.StaminaRecoverGemLimit" : "Quest.StaminaRecoverItemDescription",
            item.Name, consumeAmount, GaugeName, gain),
        isEnabled = consumeAmount >= 0,
        chooseButtonLabel = _messageRepository.GetMessage("HcShop.Consume"),
        chooseButton = { onClick = () => OpenWith(staminaRecoverModalState, item) },
    };
}
