namespace Tarnel.Server.Routes;

/// <summary>
/// Proposes the player's strongest characters, those of an element first. Nothing is stored: the client saves what its
/// player accepts. A party whose first place is empty means that there is nobody to propose.
/// </summary>
sealed class PartyRecommend : Route<Request.Party.Recommend, Response.Party.Recommend>
{
    protected override Response.Party.Recommend Answer(Request.Party.Recommend request, Call call)
    {
        var rules = new PartyRules(call, ErrorCode.PartyIsInvalid);
        var party = rules.Find(call.Player.parties, p => p.partyId == request.partyId);
        var best = call.Strength.Strongest(request.attributeType, 6);
        return new()
        {
            party = party with { slots = PartyRules.Propose<PartySlot>(best), score = best.Sum(b => b.Power) },
            characters = [.. call.Player.characters.Where(c => best.Any(b => b.Id == c.characterId))],
            memoryGems = [],
        };
    }
}

sealed class MultiPartyRecommend : Route<Request.Party.Multi.Recommend, Response.Party.Multi.Recommend>
{
    protected override Response.Party.Multi.Recommend Answer(Request.Party.Multi.Recommend request, Call call)
    {
        var rules = new PartyRules(call, ErrorCode.MultiPartyIsInvalid);
        var party = rules.Find(call.Player.multiParties, p => p.partyId == request.partyId);
        var best = call.Strength.Trio(request.attributeType);
        return new() { multiParty = party with { slots = best, score = best.Sum(slot => slot.score) } };
    }
}

sealed class RankingPartyRecommend : Route<Request.Party.Ranking.Recommend, Response.Party.Ranking.Recommend>
{
    protected override Response.Party.Ranking.Recommend Answer(Request.Party.Ranking.Recommend request, Call call)
    {
        var rules = new PartyRules(call, ErrorCode.PartyIsInvalid);
        var episode = request.masterQuestEpisodeId;
        var party = rules.Find(
            call.Player.rankingParties, p => p.masterQuestEpisodeId == episode && p.partyId == request.partyId);
        var isFull = call.Master.Event
            .DataList.Any(e => e.MasterQuestEpisodeId == episode && e.IsFullParty);
        var best = call.Strength.Strongest(request.attributeType, isFull ? 6 : 3);
        var slots = PartyRules.Propose<RankingPartySlot>(best);
        return new() { rankingParty = party with { slots = slots, score = best.Sum(b => b.Power) } };
    }
}
