/*
 * Locks, refines, resets and takes off equipment by asking the server, then writes the rows of its
 * answer into the repositories. The local data changes only after the answer has come, so a
 * request that throws leaves it as it was. Locking, refining and resetting share StoreAsync, which
 * also renews the piece that its wearer holds.
 */
namespace Tarnel.Services;

public sealed partial class EquipmentDomainService
{
    /// <summary>
    /// The flag is the state wanted, not a toggle. What is stored is the row of the answer.
    /// </summary>
    public async Task RequestEquipmentSetsAsync(string equipmentId, bool isLocked)
    {
        var request = new Request.Equipment.Sets { equipmentId = equipmentId, isLocked = isLocked };
        await StoreAsync((await server.PostAsync(request)).equipment!);
    }

    /// <param name="shownPrice">In gold. Another one is refused, and told. Null where none was shown.</param>
    /// <returns>The success status, and a record for each step by which an option opened or grew.</returns>
    public async Task<(int SuccessStatus, Struct.EquipmentSubOption[] SubOptions)> RequestEquipmentRefineAsync(
        string equipmentId, Struct.Item[] materials, int? shownPrice = null)
    {
        var request = new Request.Equipment.Refine
        {
            equipmentId = equipmentId, items = materials, shownPrice = shownPrice,
        };
        // The piece is stored first, then what the refining used up or earned, all from this one
        // answer.
        var response = await server.PostAsync(request);
        await StoreAsync(response.equipment!);
        await items.UpdateDataAsync(response.items);
        await points.UpdateDataAsync(response.point);
        await missions.UpdateDataAsync(response.missions);
        return (response.successStatus, response.subOptions ?? []);
    }

    public async Task RequestEquipmentResetAsync(string equipmentId)
    {
        var request = new Request.Equipment.Reset { equipmentId = equipmentId };
        var response = await server.PostAsync(request);
        await StoreAsync(response.equipment!);
        await items.UpdateDataAsync(response.item);
        await points.UpdateDataAsync(response.point);
        await missions.UpdateDataAsync(response.missions);
    }

    /// <summary>False, and nothing is sent, where nobody wears any of them.</summary>
    public async Task<bool> RequestEquipmentUnEquipAsync(ModelEquipment[] equippedModelEquipments)
    {
        var ids = Array.ConvertAll(equippedModelEquipments, piece => piece.EquipmentId);
        // Each wearer is sent with the full list of what he keeps, not with what he loses: one who
        // wears a, b and c and gives up b goes out with a and c.
        Struct.Character[] wearers =
        [
            .. characters.GetsSync(it => equippedModelEquipments.Any(piece => piece.CharacterId == it.CharacterId))
            .Select(it =>
                it.CreateUserData() with { equipmentIds =
                    [.. it.ModelEquipments.Select(piece => piece.EquipmentId).Except(ids)] }),
        ];
        if (wearers is []) return false;
        // Both sides of the link go in one request: the characters without the pieces, and the
        // pieces without a character.
        var response =
            await server.PostAsync(new Request.Equipment.Equip
        {
            characters = wearers,
            equipments =
                Array.ConvertAll(equippedModelEquipments, piece => piece.CreateUserData() with { characterId = "" }),
        });
        await characters.UpdateDataWithEquipmentsAsync(response.characters);
        await equipment.UpdateDataAsync(response.equipments);
        return true;
    }

    /// <summary>Its wearer gets the new model too.</summary>
    private async Task StoreAsync(Struct.Equipment piece)
    {
        // The repository comes first, because Require below fetches the new model from it. A piece
        // that no known character wears ends here.
        await equipment.UpdateDataAsync(piece);
        if (await characters.LoadAsync())
            characters.GetSync(piece.characterId ?? "")?.UpdateEquipment(equipment.Require(piece.equipmentId!));
    }
}
