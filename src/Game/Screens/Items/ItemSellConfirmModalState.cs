namespace Tarnel;

/// <summary>Chooses how many to sell. It stays open after a sale, with what the server says is left.</summary>
public sealed class ItemSellConfirmModalState : ModalState<UIItemSellConfirmModal>
{
    [Inject] private readonly ItemSellConfirmModalConfig _config = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;

    protected override void Show()
    {
        UpdateStatus(0);
        view.In();
    }

    private void UpdateStatus(int wanted)
    {
        // A button may still be held while the window closes.
        if (!IsRunning) return;
        var item = _itemRepository.Require(_config.ItemId);
        var count = Math.Clamp(wanted, 0, item.Quantity);
        view.Set(new()
        {
            name = item.Name,
            item = { thumb = item.Icon, assetType = UIConstant.ThumbnailAssetType.ITEM },
            amount = item.Quantity,
            sellAmount = count,
            sellPrice = item.Price,
            total = int.CreateSaturating((long)count * item.Price),
            slider =
            {
                value = count, maxValue = item.Quantity, onPress = value => UpdateStatus((int)MathF.Ceiling(value)),
            },
            decrementTriangleButton = { onPress = () => UpdateStatus(count - 1) },
            incrementTriangleButton = { onPress = () => UpdateStatus(count + 1) },
            maxButton = { onClick = () => UpdateStatus(item.Quantity) },
            resetButton = { onClick = () => UpdateStatus(0) },
            sellButton = { onClick = () => Act(_ => SellAsync(count)) },
            cancelButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    private async Task SellAsync(int count)
    {
        if (_config.OnSellButtonItemSellConfirmModalState is not { } sell) return;
        try
        {
            await sell(count);
            UISoundPlayer.Play(UISoundPlayer.SEList.SYS_SHOP_SELL);
        }
        finally
        {
            UpdateStatus(0);
        }
    }
}
