/*
 * Posts the ids of sold pieces to the sell endpoint through injected services, and once the answer
 * is there hands its reward to the reward updater.
 */
namespace Tarnel.Services;

public sealed partial class EquipmentDomainService
{
    [Inject] private readonly ServerRequest _saleServer = null!;
    [Inject] private readonly RewardUpdater _saleRewards = null!;

    /// <summary>The caller takes the pieces out of their repository.</summary>
    public async Task RequestEquipmentSellAsync(string[] equipmentIds)
    {
        var request = new Request.Equipment.Sell { equipmentIds = equipmentIds };
        var response = await _saleServer.PostAsync<Response.Equipment.Sell>("api/equipment/sell", request);
        await _saleRewards.UpdateDataAsync(response.reward);
    }
}
