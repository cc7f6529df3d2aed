/*
 * Holds the player's own parties and builds the records for saving them. CreatePartyDataList takes
 * the record of each held party and swaps in a changed copy for the edited one, whose members it
 * finds by slot number and then by place, 0 for main and 1 for sub.
 */
namespace Tarnel.Repositories;

public sealed class PartyRepository : PartyRepositoryBase<int, Struct.Party, ModelParty>
{
    /// <param name="editedPartyData">The main and the sub member by slot.</param>
    public Struct.Party[] CreatePartyDataList(
        int partyId, IReadOnlyDictionary<int, List<ModelCharacter?>> editedPartyData)
    {
        return [.. GetsSync().Select(party => party.PartyId == partyId ? Edited(party.UserData) : party.UserData)];

        Struct.Party Edited(Struct.Party row) => row with { slots = [.. (row.slots ?? []).Select(Filled)] };

        // A slot without an entry in the edited data is emptied, not left as it was: with an entry
        // for slot 0 only, slots 1 and 2 get "" for both main and sub.
        Struct.PartySlot Filled(Struct.PartySlot slot, int slotId)
        {
            var members = editedPartyData.GetValueOrDefault(slotId);
            return slot with { mainCharacterId = IdAt(members, 0), subCharacterId = IdAt(members, 1) };
        }
    }

    public async Task<IReadOnlyList<Struct.Party>> GetPartyDataList() =>
        [.. (await Gets() ?? []).Select(party => party.UserData)];

    /// <summary>One that is in several parties is named for each.</summary>
    public string[] GetPartyCharacterIds() => MembersOf(GetsSync());

    protected override IEnumerable<Struct.Party> Rows(Response.User.Gets payload) => payload.parties ?? [];
    protected override int KeyOf(ModelParty model) => model.PartyId;

    protected override ModelParty Build(Struct.Party row) => new(row, KitOf(row));
}
