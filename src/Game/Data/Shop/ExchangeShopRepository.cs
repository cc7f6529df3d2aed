/*
 * Joins the master tables of the exchange shops with the player's own exchange rows. Rows pairs
 * each master shop with the whole exchange array of the payload, Build looks up the row for each
 * line in it, and KeyOf gives the shop's id as key. After an exchange, UpdateExchangeItem puts the
 * new row into the models already held, so they need not be built again.
 */
namespace Tarnel.Repositories;

public sealed class ExchangeShopRepository(UserStatusRepository status)
    : UserRepository<long, (MasterExchangeShop Shop, Struct.Exchange[] Taken), ModelExchangeShop>
{
    /// <summary>
    /// Build reads the gender from status through OtherHerosLine, so status is named here as a
    /// need.
    /// </summary>
    protected override IEnumerable<IRepository> Needs => [status];

    /// <summary>
    /// Without a status row the gender handed over is 0.
    /// </summary>
    private long OtherHerosLine => ExchangeRules.OtherHerosLine(Masters, status.GetSync(0)?.Gender ?? 0);

    /// <summary>The shops for gems and lucre have buttons of their own.</summary>
    public List<ModelExchangeShop> FindForTop() =>
    [
        .. GetsSync(shop => shop.Category is not (ExchangeShopCategory.Gem or ExchangeShopCategory.Lucre))
            .Where(shop => shop.IsActive)
            .OrderByDescending(shop => shop.Priority),
    ];

    /// <summary>
    /// ExchangeItems holds only the lines open now, so a shop whose lines for this item are closed
    /// is not found.
    /// </summary>
    public ModelExchangeShop? GetByConsumeItemId(long exchangeConsumeItemId) =>
        GetSync(shop => shop.ExchangeItems.Exists(line => line.ExchangeConsumeItemId == exchangeConsumeItemId));

    /// <summary>Raises no event.</summary>
    public void UpdateExchangeItem(Struct.Exchange exchange)
    {
        // Each shop gets the row; one without that line finds no place for it and stays as it is.
        foreach (var shop in GetsSync()) shop.UpdateExchangeItem(exchange);
    }

    protected override IEnumerable<(MasterExchangeShop, Struct.Exchange[])> Rows(Response.User.Gets payload) =>
        Masters.ExchangeShop.DataList.Select(shop => (shop, payload.exchanges ?? []));

    protected override ModelExchangeShop Build((MasterExchangeShop Shop, Struct.Exchange[] Taken) row)
    {
        // The line is left out while building, so a changed gender shows only in models built
        // afterwards.
        var lines = Masters.ExchangeItem.MasterExchangeShopIdIndexer[row.Shop.MasterExchangeShopId]
            .Where(line => line.MasterExchangeItemId != OtherHerosLine)
            .Select(line => new ModelExchangeItem(
                line, Taken(line.MasterExchangeItemId), Releases.Of(line.ReleaseLabel)));
        return new(row.Shop, [.. lines], Releases.Of(row.Shop.ReleaseLabel));

        // A line without a row in the payload gets a blank one with only its id, so the model
        // always has a row to read.
        Struct.Exchange Taken(long id) =>
            Array.Find(row.Taken, taken => taken.masterExchangeItemId == id) ?? new() { masterExchangeItemId = id };
    }

    protected override long KeyOf(ModelExchangeShop model) => model.MasterExchangeShopId;
}
