using Tarnel.Server.Platform;
using Tarnel.Server.Players;
using static PelkKestLib.PaymentError.ErrorCodeType;

namespace Tarnel.Server.Store;

/// <summary>
/// Purchases: an order is opened, paid (no money changes hands here) and delivered. One that is paid waits until it is
/// delivered, and is delivered once however often that is asked for.
/// </summary>
public sealed class Orders(PlatformSettings settings, Catalogue catalogue, Customers customers)
{
    private const long FromTheShop = 6;

    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["queryOrder"] = customers.Serve(Open),
        ["pay"] = customers.Serve(Pay),
        ["submit"] =
            customers.Serve((call, player) => Deliver(Find(player, call.Member("purchase_id")), player, call.Now)),
        ["querySubmittedOrder"] = customers.Serve((call, player) => Describe(Find(player, call.Text(0)))),
        ["queryUnfinishedOrders"] =
            customers.Serve((_, player) => new { orders = Array.ConvertAll(Unfinished(player), o => Describe(o)) }),
        ["queryUnfinishedOrder"] = customers.Serve((_, player) => Describe(SomeUnfinished(player)[0])),
        ["confirmPurchaseTransaction"] =
            customers.Serve((_, player) => new { status = Unfinished(player).Length > 0 ? "true" : "false" }),
        ["restorePurchaseTransaction"] = customers.Serve(Restore),
    };

    private static StoreOrder[] Unfinished(Player player) =>
        [.. player.store.orders.Where(o => o.status == OrderStatus.Paid)];

    private static StoreOrder[] SomeUnfinished(Player player) =>
        Unfinished(player) is { Length: > 0 } orders
            ? orders
            : throw new PlatformRefusal(RESTORE_ORDER_NO_REMAIN_ORDER, "No order is unfinished");

    private static StoreOrder Find(Player player, string purchaseId) =>
        player.store.orders.Find(order => order.id == purchaseId)
        ?? throw new PlatformRefusal(SUBMIT_INVALID_ORDER, "There is no such order");

    /// <summary>
    /// Takes the place of an order that was never paid, so that the limits checked here still hold at paying.
    /// </summary>
    private object Open(PlatformCall call, Player player)
    {
        var offer = catalogue.Find(call.Member("product_id"))
            ?? throw new PlatformRefusal(QUERY_ORDER_PRODUCT_ID_NOT_EXIST, "There is no such product");
        var age = AgeGroup.Of(player.store.birthday, call.Now);
        if (Unfinished(player).Length > 0)
            throw new PlatformRefusal(QUERY_ORDER_EXIST_UNFINISHED_PENDING_ORDER, "An earlier order is unfinished");
        if (Catalogue.IsSoldOut(offer, player))
            throw new PlatformRefusal(SUBMIT_EXCEEDED_PURCHASE_COUNT_LIMIT, "The product can't be bought again");
        if (age.IsMinor && player.store.SpentInMonthOf(call.Now) + offer.Price > age.MonthlyLimit)
            throw new PlatformRefusal(QUERY_ORDER_EXCEEDED_MAX_AMOUNT, "This month's limit would be passed");

        var order = new StoreOrder { id = player.NewId(), productId = offer.Id, price = offer.Price, time = call.Now };
        player.store.orders.RemoveAll(earlier => earlier.status == OrderStatus.Open);
        player.store.orders.Add(order);
        return Describe(order, needsCaution: age.IsMinor);
    }

    private static object Pay(PlatformCall call, Player player)
    {
        var order = Find(player, call.Member("purchase_id"));
        if (order.status == OrderStatus.Open) (order.status, order.time) = (OrderStatus.Paid, call.Now);
        return new { };
    }

    private object Restore(PlatformCall call, Player player) => new
    {
        results = Array.ConvertAll(
            SomeUnfinished(player), order => new { order = Deliver(order, player, call.Now), success = true }),
    };

    /// <summary>Gems come at once, all else into the present box.</summary>
    private object Deliver(StoreOrder order, Player player, long now)
    {
        if (order.status == OrderStatus.Open)
            throw new PlatformRefusal(SUBMIT_INVALID_RECEIPT, "The order is not paid");
        if (order.status == OrderStatus.Delivered) return Describe(order);
        order.status = OrderStatus.Delivered;
        var gems =
            Math.Min(catalogue.GemsOf(order.productId), int.MaxValue - player.gem.chargeAmount - player.gem.freeAmount);
        player.gem.chargeAmount += gems;
        GemLedger.Note(player, new GemChange(now, order.productId, gems, 0, order.price));
        player.gifts.AddRange(catalogue.RewardsByIsGem(order.productId)[false].Select(reward => new Gift
        {
            giftId = player.NewId(),
            rewardType = (int)reward.RewardType,
            itemId = reward.RewardItemId,
            itemCount = reward.Quantity,
            masterRewardId = reward.MasterRewardId,
            masterReasonId = FromTheShop,
            registeredAt = now,
            startAt = now,
        }));
        return Describe(order);
    }

    private string NameOf(StoreOrder order) => catalogue.Find(order.productId)?.Name ?? order.productId;

    private object Describe(StoreOrder order, bool needsCaution = false) => new
    {
        purchase_id = order.id,
        product_id = order.productId,
        product_name = NameOf(order),
        need_caution = needsCaution,
        subscription = catalogue.Find(order.productId)?.SubscriptionDays > 0,
        price = order.price,
        formatted_price = catalogue.PriceText(order.price),
        currency_code = settings.Currency,
        country_code = settings.Country,
        purchase_time = PlatformTime.Text(order.time),
        purchase_status = (int)order.status,
    };
}
