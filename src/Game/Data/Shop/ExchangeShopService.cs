/*
 * Sends an exchange to the server and applies the answer, first to the shop's count, then to the
 * reward.
 */
namespace Tarnel.Services;

public sealed class ExchangeShopService(ServerRequest server, ExchangeShopRepository shops, RewardUpdater rewards)
{
    public async Task ExchangeAsync(long masterExchangeItemId, int count)
    {
        var request = new Request.Shop.Exchange { masterExchangeItemId = masterExchangeItemId, count = count };
        var response = await server.PostAsync(request);
        // Only models already held can take the new row, hence the load first. If it gives false,
        // the count is skipped but the reward still applied.
        if (response.exchange is { } taken && await shops.LoadAsync()) shops.UpdateExchangeItem(taken);
        await rewards.UpdateDataAsync(response.reward);
    }
}
