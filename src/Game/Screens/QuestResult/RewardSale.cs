namespace Tarnel;

/// <summary>Sells a clear reward on the spot, after a question, and only once.</summary>
public sealed class RewardSale(
    ItemService items, EquipmentDomainService equipment, MessageRepository messages, UIGenericModalStateFactory dialogs)
{
    private readonly HashSet<RewardInfo> _underWay = [];

    /// <summary>Makes the record's button sell the reward, or locks it where there is nothing to sell.</summary>
    /// <param name="owner">The screen with which the question goes.</param>
    public void Offer(RewardInfo reward, XIUISaleReward.Entity entity, VkoStateBehaviour owner)
    {
        entity.isSold = reward.IsSold || entity.saleAmount < 1;
        entity.sellButton.onClick = () => dialogs.Ask(
            owner, "General.Confirm", messages.GetMessage("Quest.Result.SellModal", entity.name, entity.saleAmount),
            () => SellAsync(reward).Forget("Selling a reward"));
    }

    private async Task SellAsync(RewardInfo reward)
    {
        if (reward.IsSold || !_underWay.Add(reward)) return;
        try
        {
            await (reward.AssetType == UIConstant.ThumbnailAssetType.EQUIPMENT
                ? equipment.RequestEquipmentSellAsync([reward.EquipmentId])
                : items.RequestItemSellAsync(new() { masterItemId = reward.RewardItemId, quantity = reward.Quantity }));
        }
        finally
        {
            _underWay.Remove(reward);
        }
        reward.IsSold = true;
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_SHOP_SELL);
        World.Current.Messages.Publish(new SoldRewardItemEvent(reward));
    }
}

public sealed record SoldRewardItemEvent(RewardInfo RewardInfo);
