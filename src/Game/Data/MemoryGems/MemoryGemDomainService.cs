/*
 * Changes which character carries which memory gem. The first method turns a pair of ids into a
 * map from character to wanted gem; the second works out the rows that this touches, posts them as
 * one request and stores the rows that come back. The link is held on both sides, in the character
 * and in the gem, so a change to one must be matched in the other.
 */
namespace Tarnel.Services;

public sealed partial class MemoryGemDomainService(
    ServerRequest server, MemoryGemRepository memoryGems, CharacterRepository characters, PointRepository points,
    ItemRepository items, MissionRepository missions, RewardUpdater rewards)
{
    /// <summary>An empty gem id bares the character; an empty character id takes the gem off its carrier.</summary>
    public Task<bool> RequestMemoryGemEquipAsync(string memoryGemId, string characterId)
    {
        var gem = memoryGems.GetSync(memoryGemId);
        var wanted = new Dictionary<string, ModelMemoryGem?>();
        // With neither a known character nor a carried gem the map stays empty, and the result is
        // false without a request.
        if (characters.GetSync(characterId) is not null) wanted[characterId] = gem;
        else if (gem is { EquippingCharacterId.Length: > 0 }) wanted[gem.EquippingCharacterId] = null;
        return RequestMemoryGemEquipAsync(wanted);
    }

    /// <summary>Sends one final row for each character and gem that changes. False where none does.</summary>
    /// <param name="requestData">By character id, the gem that it is to carry, or none.</param>
    public async Task<bool> RequestMemoryGemEquipAsync(IReadOnlyDictionary<string, ModelMemoryGem?> requestData)
    {
        var (gemOf, carrierOf) = (new Dictionary<string, string>(), new Dictionary<string, string>());
        foreach (var (characterId, wanted) in requestData)
        {
            var (had, gem) =
                (characters.Require(characterId).MemoryGemId, memoryGems.GetSync(wanted?.MemoryGemId ?? ""));
            var gemId = gem?.MemoryGemId ?? "";
            // Skipped only if both sides already agree; a gem that names another carrier is still
            // sent.
            if (had == gemId && (gem is null || gem.EquippingCharacterId == characterId)) continue;
            gemOf[characterId] = gemId;
            // TryAdd gives way to a pairing already made, while the indexer overrides it. Let A
            // carry g1 and B carry g2, and swap them: A's turn sets A to g2, g1 to none, g2 to A
            // and B to none; B's turn then sets B to g1 and g1 to B, and leaves g2 with A.
            if (memoryGems.GetSync(had) is not null) carrierOf.TryAdd(had, "");
            if (gem is null) continue;
            carrierOf[gemId] = characterId;
            if (characters.GetSync(gem.EquippingCharacterId) is { } former) gemOf.TryAdd(former.CharacterId, "");
        }
        if (gemOf.Count == 0) return false;

        var request = new Request.MemoryGem.Equip
        {
            characters =
                [.. gemOf.Select(it => characters.Require(it.Key).CreateUserData() with { memoryGemId = it.Value })],
            memoryGems = [.. carrierOf.Select(it => Row(it.Key) with { characterId = it.Value })],
        };
        var response = await server.PostAsync(request);
        await memoryGems.UpdateDataAsync(response.memoryGems);
        await characters.RefreshDataAsync(response.characters);
        return true;

        Struct.MemoryGem Row(string id) => memoryGems.Require(id).CreateUserData();
    }
}
