namespace Tarnel.Server.Routes;

/// <summary>Stores the parties of ranking events that are sent; the others stay.</summary>
sealed class RankingPartySets : Route<Request.Party.Ranking.Sets, Response.Party.Ranking.Sets>
{
    protected override Response.Party.Ranking.Sets Answer(Request.Party.Ranking.Sets request, Call call)
    {
        var player = call.Player;
        var rules = new PartyRules(call, ErrorCode.PartyIsInvalid);
        foreach (var sent in request.rankingParties ?? [])
        {
            var party = rules.Find(
                player.rankingParties,
                p => p.masterQuestEpisodeId == sent.masterQuestEpisodeId && p.partyId == sent.partyId);
            var members = rules.Fighters(
                sent.slots?.SelectMany(s => (string?[])[s.mainCharacterId, s.subCharacterId]), 6,
                party.slots?[0].mainCharacterId);
            party.slots = [.. members.Chunk(2)
                .Select(pair => new RankingPartySlot { mainCharacterId = pair[0], subCharacterId = pair[1] })];
            party.masterItemIds = rules.Items(sent.masterItemIds);
            party.masterUserTitleId = rules.Title(sent.masterUserTitleId);
            party.masterUserTitleIdForEfficacy = rules.Title(sent.masterUserTitleIdForEfficacy);
            party.isSelected = sent.isSelected;
        }
        call.Strength.WriteToParties();
        return new() { rankingParties = [.. player.rankingParties] };
    }
}
