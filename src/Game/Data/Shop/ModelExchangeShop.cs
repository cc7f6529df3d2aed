namespace Tarnel.Models;

public sealed class ModelExchangeShop(MasterExchangeShop master, List<ModelExchangeItem> lines, ModelRelease release)
{
    public long MasterExchangeShopId => master.MasterExchangeShopId;
    public ExchangeShopCategory Category => master.ShopCategory;
    public string ShopName => master.ShopName;
    public int Priority => master.Priority;
    public int UseTab => master.UseTab;
    public bool IsActive => release.IsActive() && lines.Exists(line => line.IsActive);

    /// <summary>Those that are open now, the highest priority first. Read it again after an exchange.</summary>
    public List<ModelExchangeItem> ExchangeItems =>
        [.. lines.Where(line => line.IsActive).OrderByDescending(line => line.Priority)];

    public void UpdateExchangeItem(Struct.Exchange exchange)
    {
        var place = lines.FindIndex(line => line.MasterExchangeItemId == exchange.masterExchangeItemId);
        if (place >= 0) lines[place] = lines[place].With(exchange);
    }

    /// <summary>By what they are paid with, in the order of each currency's first line.</summary>
    public OrderedDictionary<long, List<ModelExchangeItem>> GetExchangeShopItemsByConsumeItemId() => new(
        ExchangeItems.GroupBy(line => line.ExchangeConsumeItemId)
            .Select(group => KeyValuePair.Create(group.Key, group.ToList())));

    public override string ToString() => ShopName;
}
