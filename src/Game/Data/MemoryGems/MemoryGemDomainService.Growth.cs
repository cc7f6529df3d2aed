/*
 * Sends the requests that change the gems themselves: refining, limit breaks, the lock and
 * selling. Each awaits the server's answer first and then brings the local repositories in line
 * with it. Refining and limit breaks share StoreAsync, since both answers carry a changed gem, the
 * points and the missions.
 */
namespace Tarnel.Services;

public sealed partial class MemoryGemDomainService
{
    /// <returns>The success status.</returns>
    public async Task<int> RequestMemoryGemRefineAsync(string memoryGemId, Struct.Item[] expItems)
    {
        var request = new Request.MemoryGem.Refine { memoryGemId = memoryGemId, items = expItems };
        var response = await server.PostAsync(request);
        await StoreAsync(response.memoryGem!, response.point, response.missions);
        await items.UpdateDataAsync(response.items);
        return response.successStatus;
    }

    public async Task RequestMemoryGemLimitBreakAsync(string memoryGemId, string[] memoryGemIds)
    {
        var request = new Request.MemoryGem.LimitBreak { memoryGemId = memoryGemId, memoryGemIds = memoryGemIds };
        var response = await server.PostAsync(request);
        // The used gems go by the ids that were sent, as the answer isn't read for them.
        memoryGems.Remove(memoryGemIds);
        await StoreAsync(response.memoryGem!, response.point, response.missions);
    }

    public async Task RequestMemoryGemSetsAsync(string memoryGemId, bool isLocked)
    {
        var request = new Request.MemoryGem.Sets { memoryGemId = memoryGemId, isLocked = isLocked };
        var response = await server.PostAsync(request);
        await memoryGems.UpdateDataAsync(response.memoryGem);
    }

    public async Task RequestMemoryGemSellAsync(string[] memoryGemIds)
    {
        var request = new Request.MemoryGem.Sell { memoryGemIds = memoryGemIds };
        var response = await server.PostAsync(request);
        await rewards.UpdateDataAsync(response.reward);
        memoryGems.Remove(memoryGemIds);
    }

    /// <summary>The gem remembers what it was, for the modal of the result.</summary>
    private async Task StoreAsync(Struct.MemoryGem gem, Struct.Point? gold, Struct.Mission[]? advanced)
    {
        // Needs the gem to be in the repository already, so it must not be among the ids that a
        // limit break has just removed.
        await memoryGems.UpdateModelAsyncDiff(gem);
        await points.UpdateDataAsync(gold);
        await missions.UpdateDataAsync(advanced);
        await characters.UpdateDataAsync(gem);
    }
}
