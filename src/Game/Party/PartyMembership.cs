namespace Tarnel.Services;

/// <summary>Who stands in a party that still counts, and so can't be sold or used up.</summary>
public sealed class PartyMembership(
    PartyRepository parties, MultiPartyRepository multiParties, RankingPartyRepository rankingParties,
    SupportPartyRepository supportParties, EventRepository events)
{
    /// <summary>What must be loaded.</summary>
    public IRepository[] Repositories => [events, parties, multiParties, rankingParties, supportParties];

    /// <summary>The ranking parties of events that have ended hold nobody.</summary>
    public HashSet<string> FindMemberIds()
    {
        IParty[] all =
        [
            .. parties.GetsSync(), .. multiParties.GetsSync(),
            .. events.FindActiveEpisodeIds().SelectMany(rankingParties.FindByMasterQuestEpisodeId),
        ];
        return
        [
            .. all.SelectMany(party => party.FindCharacterIds()),
            .. supportParties.GetSupportParty()?.FindCharacterIds() ?? [],
        ];
    }
}
