/*
 * Sells equipment: the server is asked first, and only then do the pieces leave the repository and
 * the reward arrive.
 */
namespace Tarnel.Services;

public sealed partial class EquipmentDomainService(
    ServerRequest server, EquipmentRepository equipment, RewardUpdater rewards, CharacterRepository characters,
    PointRepository points, ItemRepository items, MissionRepository missions)
{
    public async Task RequestEquipmentSellAsync(string[] equipmentIds)
    {
        var request = new Request.Equipment.Sell { equipmentIds = equipmentIds };
        var response = await server.PostAsync(request);
        // Ids that the repository doesn't hold give null, which OfType drops.
        await equipment.RemoveModelAsync(
            [.. equipmentIds.Select(id => equipment.GetSync(id)).OfType<ModelEquipment>()]);
        await rewards.UpdateDataAsync(response.reward);
    }
}
