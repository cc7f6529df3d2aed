namespace Tarnel.Server.Routes;

/// <summary>Buys some of one item back, at its table's price.</summary>
sealed class ItemSell : Route<Request.Item.Sell, Response.Item.Sell>
{
    protected override Response.Item.Sell Answer(Request.Item.Sell request, Call call)
    {
        if (request.item is not { quantity: > 0 } sold
            || call.Master.FindItem(sold.masterItemId) is not { Price: > 0 } row)
            throw new Refused(ErrorCode.InvalidInputData, "This can't be sold");
        var paid = call.Pay(Cost.Item(sold.masterItemId, sold.quantity));
        var gold = int.CreateSaturating((long)row.Price * sold.quantity);
        call.Rewards.GiveGold(gold);
        return new() { reward = call.Rewards.Changed with { items = paid.Items } };
    }
}
