/*
 * Closes up three-slot parties whose second slot is empty while the third is filled. Rows does so
 * for a loaded payload and raises NeedForceSetAsync, Build for the slot models, and
 * CreateMultiPartyDataList for the records of a save. FollowStatus takes CurrentPartyId from the
 * user status, at construction and at each update of it.
 */
namespace Tarnel.Repositories;

/// <summary>The parties for playing with others. None has a second sub without a first.</summary>
public sealed class MultiPartyRepository : PartyRepositoryBase<int, Struct.MultiParty, ModelMultiParty>
{
    private readonly UserStatusRepository _status;
    private readonly CharacterRepository _characters;

    public MultiPartyRepository(UserStatusRepository status, CharacterRepository characters)
    {
        (_status, _characters) = (status, characters);
        status.OnModelsUpdate += (_, _) => FollowStatus();
        FollowStatus();
    }

    public int CurrentPartyId { get; set; } = 1;

    /// <summary>A load has moved a member up, of which the server knows nothing.</summary>
    public bool NeedForceSetAsync { get; set; }

    protected override IEnumerable<IRepository> Needs => [.. base.Needs, _status, _characters];

    public ModelMultiParty? GetCurrentParty() => GetSync(CurrentPartyId);

    /// <param name="editedPartyData">A member for each slot; null leaves the party as it is.</param>
    public Struct.MultiParty[] CreateMultiPartyDataList(int partyId, IReadOnlyList<ModelCharacter?>? editedPartyData)
    {
        return [.. GetsSync().Select(party => party.UserData).Select(row => IsEdited(row) ? Edited(row) : row)];

        bool IsEdited(Struct.MultiParty row) => row.partyId == partyId && editedPartyData is not null;

        Struct.MultiParty Edited(Struct.MultiParty row) =>
            row with { slots = ClosedUp([.. (row.slots ?? []).Select(Filled)]) };

        // The row decides how many slots there are: members beyond them are left out, and a null
        // or missing member gives an empty id. [A, null, C] becomes A, "", C here, and ClosedUp
        // then makes it A, C, "".
        Struct.MultiPartySlot Filled(Struct.MultiPartySlot slot, int slotId) =>
            slot with { characterId = IdAt(editedPartyData, slotId) };
    }

    protected override IEnumerable<Struct.MultiParty> Rows(Response.User.Gets payload)
    {
        var rows = payload.multiParties ?? [];
        // Must look at the rows before they are closed up, as no gap is left to find afterwards.
        // With |= a later load without gaps doesn't take back a flag that is still set.
        NeedForceSetAsync |= rows.Any(row => HasGap(row.slots));
        return rows.Select(row => row with { slots = ClosedUp(row.slots) });
    }

    protected override ModelMultiParty Build(Struct.MultiParty row) => new(
        row, KitOf(row),
        [.. ClosedUp(row.slots).Select(slot => new ModelMultiPartySlot(slot, _characters))]);

    protected override int KeyOf(ModelMultiParty model) => model.PartyId;

    private static bool HasGap(Struct.MultiPartySlot[]? slots) =>
        slots is [_, { characterId: null or "" }, { characterId.Length: > 0 }];

    /// <summary>
    /// Whole slots change places, not just their ids. Without a gap the given array itself comes
    /// back, not a copy.
    /// </summary>
    private static Struct.MultiPartySlot[] ClosedUp(Struct.MultiPartySlot[]? slots) =>
        HasGap(slots) ? [slots![0], slots[2], slots[1]] : slots ?? [];

    private void FollowStatus()
    {
        if (_status.Models.GetValueOrDefault(0)?.userStatus.multiPartyId is not { } id || id == CurrentPartyId) return;
        CurrentPartyId = id;
        DefaultLogger.Log($"マルチパーティIDが変更: {id}");
    }
}
