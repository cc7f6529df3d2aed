namespace Tarnel.Services;

public sealed class GiftService(ServerRequest server, UserGiftRepository gifts, RewardUpdater rewards)
{
    public async Task RequestGiftGetsAsync()
    {
        var response = await server.PostAsync(new Request.Gift.Gets());
        await gifts.UpdateDataAsync(response.gifts);
    }

    /// <summary>
    /// Those that the server hands out leave the box. Whether there is room for them is the caller's to ask.
    /// </summary>
    public async Task<Response.Gift.Receive> RequestGiftReceiveAsync(string[] giftIds)
    {
        var request = new Request.Gift.Receive { giftIds = giftIds };
        var response = await server.PostAsync(request);
        await rewards.UpdateDataAsync(response.reward);
        await gifts.RemoveDataAsync(response.gifts?.Where(gift => giftIds.Contains(gift.giftId)));
        return response;
    }
}
