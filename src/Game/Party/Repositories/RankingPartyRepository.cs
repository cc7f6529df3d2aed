/*
 * Holds the ranking parties under episode and party id together, as a party id alone doesn't tell
 * the episode. Build asks the event of the episode whether its parties are full, and
 * CreateRankingPartyDataList reads the edited members differently by that answer.
 */
namespace Tarnel.Repositories;

public sealed class RankingPartyRepository(EventRepository events)
    : PartyRepositoryBase<(long EpisodeId, int PartyId), Struct.RankingParty, ModelRankingParty>
{
    /// <summary>
    /// Build reads the events, so they have to be there before these parties are built.
    /// </summary>
    protected override IEnumerable<IRepository> Needs => [.. base.Needs, events];

    public ModelRankingParty[] FindByMasterQuestEpisodeId(long masterQuestEpisodeId) =>
        [.. GetsSync(party => party.MasterQuestEpisodeId == masterQuestEpisodeId)];

    [Spare] public string[] GetPartyCharacterIds(long masterEpisodeId) =>
        MembersOf(FindByMasterQuestEpisodeId(masterEpisodeId));

    public List<Struct.RankingParty> GetRankingPartyDataList() => [.. GetsSync().Select(party => party.UserData)];

    /// <param name="editedPartyData">Main and sub member by slot; for a half party, all three under 0.</param>
    public Struct.RankingParty[] CreateRankingPartyDataList(
        long masterQuestEpisodeId, int partyId, IReadOnlyDictionary<int, List<ModelCharacter?>> editedPartyData)
    {
        // If no party has this key, edited is null, no party equals it, and all records go out
        // unchanged; so Filled runs only where edited is set.
        var edited = GetSync((masterQuestEpisodeId, partyId));
        return [.. GetsSync().Select(party => party == edited ? Edited(party.UserData) : party.UserData)];

        Struct.RankingParty Edited(Struct.RankingParty row) =>
            row with { slots = [.. (row.slots ?? []).Select(Filled)] };

        // A full party takes slot 2 from key 2, places 0 and 1. A half party takes it from key 0,
        // place 2, and its sub is emptied. This is how PartyDraft.Teams groups them.
        Struct.RankingPartySlot Filled(Struct.RankingPartySlot slot, int slotId) => edited!.IsFullParty
            ? slot with { mainCharacterId = Member(slotId, 0), subCharacterId = Member(slotId, 1) }
            : slot with { mainCharacterId = Member(0, slotId), subCharacterId = "" };

        string Member(int key, int place) => IdAt(editedPartyData.GetValueOrDefault(key), place);
    }

    protected override IEnumerable<Struct.RankingParty> Rows(Response.User.Gets payload) =>
        payload.rankingParties ?? [];

    protected override (long, int) KeyOf(ModelRankingParty model) => (model.MasterQuestEpisodeId, model.PartyId);

    /// <summary>
    /// An episode without a known event gives a half party.
    /// </summary>
    protected override ModelRankingParty Build(Struct.RankingParty row) => new(
        row, KitOf(row), events.GetEventByQuestEpisodeId(row.masterQuestEpisodeId)?.IsFullParty ?? false, Masters);
}
