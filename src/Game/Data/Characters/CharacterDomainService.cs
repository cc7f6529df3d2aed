/*
 * Sends the player's actions on characters to the server and writes what comes back into the
 * repositories, without working out results locally. A method awaits the post before it touches a
 * repository, so a request that throws leaves the stored data as it was. Locks, weapons, costumes
 * and strategies go through the array overload of RequestCharacterSetsAsync. Growth actions end in
 * a StoreAsync overload, one for items and one for points, while consumed and sold characters are
 * removed by the ids that were sent.
 */
namespace Tarnel.Services;

/// <summary>All that the player does to his characters: each call posts a route and stores the answer.</summary>
public sealed class CharacterDomainService(
    ServerRequest server, CharacterRepository characters, EquipmentRepository equipment, PointRepository points,
    MissionRepository missions, ItemRepository items, RewardUpdater rewards, GemUpdater gems)
{
    /// <param name="equipmentIds">All that it is to wear; none takes everything off.</param>
    public async Task RequestCharacterEquipAsync(string characterId, string[] equipmentIds)
    {
        var response = await server.PostAsync(
            new Request.Character.Equip { characterId = characterId, equipmentIds = equipmentIds });
        // Worn pieces go in first, so the equipment data is current by the time the characters are
        // stored.
        await equipment.UpdateDataAsync(response.equipments);
        await characters.UpdateDataWithEquipmentsAsync(response.characters);
        await missions.UpdateDataAsync(response.missions);
        Log.Info("api/character/equip 通信完了");
    }

    /// <summary>Saves the locks that the player has changed, if there are any.</summary>
    public Task RequestCharacterSetsAsync() =>
        RequestCharacterSetsAsync(
            [.. characters.Models.Values.Where(it => it.IsDirty()).Select(it => it.CreateUserData())]);

    /// <summary>
    /// The values are sent as given, so to change one of them a caller must also pass the present
    /// values of the rest.
    /// </summary>
    public Task RequestCharacterSetsAsync(
        string characterId, long masterWeaponId, long masterCostumeId, long[] masterCharacterStrategyIds,
        bool isLocked) =>
        RequestCharacterSetsAsync([
            new()
            {
                characterId = characterId, masterWeaponId = masterWeaponId, masterCostumeId = masterCostumeId,
                masterCharacterStrategyIds = masterCharacterStrategyIds, isLocked = isLocked,
            },
        ]);

    public async Task RequestCharacterSetsAsync(Struct.Character[] rows)
    {
        // Nothing to save means no request; the overload without parameters comes here with an
        // empty array when no lock has changed.
        if (rows is []) return;
        var response = await server.PostAsync(new Request.Character.Sets { characters = rows });
        // The rows in the answer are stored, not the ones that were sent.
        await characters.RefreshDataAsync(response.characters);
    }

    /// <summary>
    /// Each keeps its costume, which a row without one would take off, and a lock that isn't saved yet.
    /// </summary>
    /// <param name="carriers">Who is to carry which weapon.</param>
    public Task RequestCharacterWeaponSetsAsync(IReadOnlyDictionary<long, ModelCharacter> carriers) =>
        RequestCharacterSetsAsync(
            [.. carriers.Select(pair => pair.Value.CreateUserData() with { masterWeaponId = pair.Key })]);

    /// <summary>Gives a <see cref="UIConstant.RefineSuccess"/>.</summary>
    public async Task<int> RequestCharacterRefineAsync(string characterId, Struct.Item[] expItems)
    {
        var response = await server.PostAsync(
            new Request.Character.Refine { characterId = characterId, items = expItems });
        // The items in the answer select the overload that updates the item repository. The
        // success value is returned only once all three stores are done.
        await StoreAsync(response.character, response.items, response.missions);
        return response.successStatus;
    }

    /// <param name="statusItems">What is to be added now.</param>
    public async Task RequestCharacterStatusWaterRefineAsync(
        string characterId, Struct.CharacterStatusItem[] statusItems)
    {
        var response = await server.PostAsync(
            new Request.Character.Status.Refine { characterId = characterId, statusItems = statusItems });
        await StoreAsync(response.character, response.items, response.missions);
    }

    public async Task RequestCharacterAumraBoardRefineAsync(string characterId, long[] panelIds, bool useGem)
    {
        var response = await server.PostAsync(new Request.Character.AumraBoard.Refine
            {
                characterId = characterId, masterAumraBoardPanelIds = panelIds, useGem = useGem,
            });
        await StoreAsync(response.character, response.items, response.missions);
        // Runs whether or not useGem was set.
        await gems.UpdateDataAsync(response.gem);
    }

    /// <summary>The materials are gone with the answer.</summary>
    public async Task RequestCharacterEvolveAsync(string characterId, string[] materialIds)
    {
        // In the request characterId is the one that grows, and characterIds are the materials it
        // uses up.
        var response = await server.PostAsync(
            new Request.Character.Evolve { characterId = characterId, characterIds = materialIds });
        // Which characters are gone is known here only from the ids sent, so they are removed by
        // hand, before the grown one is stored.
        characters.Remove(materialIds);
        await StoreAsync(response.character, response.point, response.missions);
    }

    /// <summary>The materials are gone with the answer.</summary>
    public async Task RequestCharacterLimitBreakAsync(string characterId, string[] materialIds)
    {
        var response = await server.PostAsync(
            new Request.Character.LimitBreak { characterId = characterId, characterIds = materialIds });
        // As with evolving, the removal waits for the answer: a failed request must not cost the
        // player his local copies.
        characters.Remove(materialIds);
        await StoreAsync(response.character, response.point, response.missions);
    }

    public async Task RequestCharacterAwakeAsync(string characterId)
    {
        var response = await server.PostAsync(new Request.Character.Awake { characterId = characterId });
        // The answer brings both an item and points, and the overload for points has no place for
        // items, so the item is stored separately.
        await items.UpdateDataAsync(response.item);
        await StoreAsync(response.character, response.point, response.missions);
        Log.Info("api/character/awake 通信完了");
    }

    public async Task RequestCharacterSellAsync(string[] characterIds)
    {
        var response = await server.PostAsync(new Request.Character.Sell { characterIds = characterIds });
        Log.Info("api/character/sell 通信完了");
        // The reward is stored while the sold characters are still present; they go last.
        await rewards.UpdateDataAsync(response.reward);
        characters.Remove(characterIds);
    }

    /// <summary>
    /// For actions whose answer carries items. The type of the second argument picks the overload,
    /// so a bare null there would be ambiguous and not compile.
    /// </summary>
    private async Task StoreAsync(Struct.Character? grown, Struct.Item[]? spent, Struct.Mission[]? progress)
    {
        await characters.UpdateDataAsync(grown);
        await items.UpdateDataAsync(spent);
        await missions.UpdateDataAsync(progress);
    }

    /// <summary>
    /// For actions whose answer carries points, in the same order: character, cost, missions, each
    /// awaited before the next starts.
    /// </summary>
    private async Task StoreAsync(Struct.Character? grown, Struct.Point? gold, Struct.Mission[]? progress)
    {
        await characters.UpdateDataAsync(grown);
        await points.UpdateDataAsync(gold);
        await missions.UpdateDataAsync(progress);
    }
}
