using System.Globalization;
using Tarnel.Server.Platform;
using Tarnel.Server.Players;

namespace Tarnel.Server.Store;

/// <summary>What the store sells, and what each product gives.</summary>
public sealed class Catalogue(PlatformSettings settings, Masters master, Customers customers)
{
    private const int DayUnit = 1;

    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["queryProductList"] = customers.Serve((_, player) => List(player, subscriptions: false)),
        ["querySubscriptionProductList"] = customers.Serve((_, player) => List(player, subscriptions: true)),
    };

    public Offer? Find(string productId) => Array.Find(settings.Products, offer => offer.Id == productId);

    public string PriceText(double price) =>
        settings.CurrencySign + price.ToString("0.00", CultureInfo.InvariantCulture);

    public static bool IsSoldOut(Offer offer, Player player) => offer.Limit > 0 && LeftFor(offer, player) <= 0;

    public ILookup<bool, MasterReward> RewardsByIsGem(string productId) =>
        master.KestlibProduct.DataList.Where(row => row.ProductId == productId)
            .SelectMany(row => master.Reward.MasterRewardGroupIdIndexer[row.RewardGroupId])
            .ToLookup(reward => reward.RewardType == RewardType.Gem);

    public int GemsOf(string productId) => RewardsByIsGem(productId)[true].Sum(reward => reward.Quantity);

    private static int LeftFor(Offer offer, Player player) =>
        offer.Limit - player.store.orders.Count(
            order => order.productId == offer.Id && order.status != OrderStatus.Open);

    private object List(Player player, bool subscriptions) => new
    {
        products = settings.Products
            .Where(offer => offer.SubscriptionDays > 0 == subscriptions && !IsSoldOut(offer, player))
            .Select(offer => Describe(offer, player))
            .ToArray(),
    };

    private object Describe(Offer offer, Player player) => new
    {
        product_id = offer.Id,
        name = offer.Name,
        price = offer.Price,
        default_price = offer.Price,
        formatted_price = PriceText(offer.Price),
        country_code = settings.Country,
        currency_code = settings.Currency,
        charge_gem = $"{GemsOf(offer.Id)}",
        total_gem = $"{GemsOf(offer.Id)}",
        priority = offer.Priority,
        limited_count = Math.Max(0, LeftFor(offer, player)),
        product_type = offer.SubscriptionDays > 0 ? 2 : offer.TicketDays > 0 ? 1 : 0,
        ticket_valid_days = offer.TicketDays,
        subscription_label = offer.SubscriptionDays > 0 ? offer.Id : "",
        term = offer.SubscriptionDays,
        term_unit = DayUnit,
    };
}
