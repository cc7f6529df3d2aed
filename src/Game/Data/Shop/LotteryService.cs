/*
 * Sends the lottery requests and spreads each answer over the repositories and updaters that hold
 * the affected data. The updates are awaited one after the other, so when a method's task
 * completes they have all run. If the request throws, nothing held here has been changed.
 */
namespace Tarnel.Services;

public sealed class LotteryService(
    ServerRequest server, LotteryShopRepository shops, ItemRepository items, MissionRepository missions,
    GemUpdater gems, RewardUpdater rewards)
{
    /// <summary>
    /// The response is also returned, so that the caller can read the outcome of the draw from it.
    /// </summary>
    public async Task<Response.Lottery.Draw> DrawAsync(long masterLotteryId)
    {
        var request = new Request.Lottery.Draw { masterLotteryId = masterLotteryId };
        var response = await server.PostAsync(request);
        // The new row carries the draw counts and the step, on which the next price and the limits
        // depend.
        if (response.lottery is { } drawn && await shops.LoadAsync()) shops.UpdateLottery(drawn);
        await rewards.UpdateDataAsync(response.reward);
        await missions.UpdateDataAsync(response.missions);
        await items.UpdateDataAsync(response.items);
        await gems.UpdateDataAsync(response.gems);
        return response;
    }

    /// <summary>
    /// Only passes the answer on; no repository is updated.
    /// </summary>
    public Task<Response.Lottery.Gets> GetTrialParty(long[] masterLotteryShopIds) =>
        server.PostAsync(new Request.Lottery.Gets { masterLotteryShopIds = masterLotteryShopIds });

    public async Task PointCloseAsync()
    {
        var request = new Request.Lottery.Point.Close();
        var response = await server.PostAsync(request);
        await rewards.UpdateDataAsync(response.reward);
    }

    public async Task TutorialSetsAsync(long masterCharacterId)
    {
        var request = new Request.Tutorial.Lottery.Sets { masterCharacterId = masterCharacterId };
        var response = await server.PostAsync(request);
        await rewards.UpdateDataAsync(response.reward);
        await missions.UpdateDataAsync(response.missions);
    }
}
