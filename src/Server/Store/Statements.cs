/*
 * Answers a player's queries about his gems, tickets and subscriptions. Operations builds a new
 * table at each read, and its handlers get the player through customers.Serve. Both histories are
 * cut by Page; tickets and subscriptions are worked out by Terms from the orders at the time of
 * the call, so no end date is stored.
 */
using Tarnel.Server.Platform;
using Tarnel.Server.Players;

namespace Tarnel.Server.Store;

/// <summary>What a player has and had at the store. Subscriptions run for one term: nothing here renews them.</summary>
public sealed class Statements(Catalogue catalogue, Customers customers)
{
    private const int SecondsPerDay = 86_400;

    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["queryBalance"] = customers.Serve((_, player) => Balance(player.gem)),
        ["queryRefundBalance"] = customers.Serve((_, player) => RefundBalance(player)),
        ["queryHistory"] = customers.Serve(History),
        ["queryTicketStatus"] = customers.Serve(Tickets),
        ["querySubscriptionStatus"] = customers.Serve(Subscriptions),
        ["querySubscriptionHistory"] = customers.Serve(SubscriptionHistory),
    };

    private static object Balance(Gem gem) => new
    {
        balance_charge_gem = gem.chargeAmount,
        balance_free_gem = gem.freeAmount,
        balance_total_gem = gem.chargeAmount + gem.freeAmount,
    };

    /// <summary>
    /// The amounts go out as text here, while Balance sends them as numbers.
    /// </summary>
    private static object RefundBalance(Player player) => new
    {
        balance_charge_gem = $"{player.gem.chargeAmount}",
        balance_free_gem = $"{player.gem.freeAmount}",
        balance_total_gem = $"{player.gem.chargeAmount + player.gem.freeAmount}",
        payback_code = $"R{player.userId}",
    };

    /// <summary>The newest first, by the call's offset and limit.</summary>
    private static (T[] Entries, int Offset, int Limit, bool HasNext) Page<T>(
        PlatformCall call, IReadOnlyCollection<T> all)
    {
        var (offset, limit) = ((int)call.Number(0), (int)call.Number(1));
        // Of 5 entries, offset 2 and limit 2 give the third and the second, with more to come as 5
        // > 4. The sum is a long so that two large ints cannot wrap.
        return ([.. all.Reverse().Skip(offset).Take(limit)], offset, limit, all.Count > (long)offset + limit);
    }

    private object History(PlatformCall call, Player player)
    {
        var page = Page(call, player.store.ledger);
        // Price decides first, then the sign of both changes together: charge -30 and free 10 at
        // price 0 is "consume", a sum of 0 is "issue".
        var transactions = Array.ConvertAll(page.Entries, change => new
        {
            transaction_type = change.price > 0 ? "purchase" : change.charge + change.free < 0 ? "consume" : "issue",
            date = PlatformTime.Text(change.time),
            change.reason,
            balance_change_charge = $"{change.charge}",
            balance_change_free = $"{change.free}",
            change.price,
            formatted_price = catalogue.PriceText(change.price),
        });
        return new { offset = $"{page.Offset}", limit = $"{page.Limit}", has_next = page.HasNext, transactions };
    }

    /// <summary>
    /// Days are read from the catalogue at the call, and an order whose product is not found there
    /// gives no term. 30 days add 2,592,000 seconds; as an int the product would overflow from
    /// 24,856 days on.
    /// </summary>
    private List<(string Id, long Start, long End)> Terms(Player player, Func<Offer, int> days) =>
    [
        .. from order in player.store.orders
           let offer = catalogue.Find(order.productId)
           where order.status == OrderStatus.Delivered && offer is not null && days(offer) > 0
           select (order.productId, order.time, order.time + (long)days(offer) * SecondsPerDay),
    ];

    /// <summary>
    /// A term that ends exactly now is left out, and two orders of one ticket give two entries.
    /// </summary>
    private object Tickets(PlatformCall call, Player player) => new
    {
        tickets = Terms(player, offer => offer.TicketDays).Where(term => term.End > call.Now)
            .Select(term => new { product_id = term.Id, end_datetime = PlatformTime.Text(term.End) }).ToArray(),
    };

    /// <summary>
    /// GroupBy keeps the sequence of the orders, so the last one listed sets the dates and the
    /// status alone, while count_purchase takes in ended terms too.
    /// </summary>
    private object Subscriptions(PlatformCall call, Player player) => new
    {
        subscriptions = Terms(player, offer => offer.SubscriptionDays).GroupBy(term => term.Id).Select(terms => new
        {
            subscription_label = terms.Key,
            start_datetime = PlatformTime.Text(terms.Last().Start),
            end_datetime = PlatformTime.Text(terms.Last().End),
            status = terms.Last().End > call.Now ? 1 : 0,
            count_purchase = terms.Count(),
        }).ToArray(),
    };

    private object SubscriptionHistory(PlatformCall call, Player player)
    {
        var page = Page(call, Terms(player, offer => offer.SubscriptionDays));
        var subscriptions = Array.ConvertAll(page.Entries, term => new
        {
            subscription_label = term.Id,
            notification_type = "start",
            notification_datetime = PlatformTime.Text(term.Start),
        });
        return new { offset = page.Offset, limit = page.Limit, has_next = page.HasNext, subscriptions };
    }
}
