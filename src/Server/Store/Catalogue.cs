using Tarnel.Server.Platform;
using Tarnel.Server.Players;

namespace Tarnel.Server.Store;

/// <summary>What the store sells, and what each product gives.</summary>
public sealed class Catalogue(PlatformSettings settings, Masters master, Customers customers)
{
    private const int DayUnit = 1;

    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["queryProductList"] = customers.Serve((call, player) => List(call, player, subscriptions: false)),
        ["querySubscriptionProductList"] = customers.Serve((call, player) => List(call, player, subscriptions: true)),
    };

    public Offer? Find(string productId) => Array.Find(settings.Products, offer => offer.Id == productId);

    public string PriceText(double price, TPLanguage.Language? language = null) =>
        Phrasing.Of(language ?? TPLanguage.English).Price(price, settings.CurrencySign);

    public static bool IsSoldOut(Offer offer, Player player) => offer.Limit > 0 && LeftFor(offer, player) <= 0;

    public ILookup<bool, MasterReward> RewardsByIsGem(string productId) =>
        master.KestlibProduct.DataList.Where(row => row.ProductId == productId)
            .SelectMany(row => master.Reward.MasterRewardGroupIdIndexer[row.RewardGroupId])
            .ToLookup(reward => reward.RewardType == RewardType.Gem);

    public int GemsOf(string productId) => RewardsByIsGem(productId)[true].Sum(reward => reward.Quantity);

    private static int LeftFor(Offer offer, Player player) =>
        offer.Limit - player.store.orders.Count(
            order => order.productId == offer.Id && order.status != OrderStatus.Open);

    /// <summary>The device says in which language its player reads prices.</summary>
    private object List(PlatformCall call, Player player, bool subscriptions) => new
    {
        products = settings.Products
            .Where(offer => offer.SubscriptionDays > 0 == subscriptions && !IsSoldOut(offer, player))
            .Select(offer => Describe(offer, player, TPLanguage.GetLanguage(call.Text(0))))
            .ToArray(),
    };

    private object Describe(Offer offer, Player player, TPLanguage.Language? language) => new
    {
        product_id = offer.Id,
        name = offer.Name,
        price = offer.Price,
        default_price = offer.Price,
        formatted_price = PriceText(offer.Price, language),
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
