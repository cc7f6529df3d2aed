namespace Tarnel.Server.Routes;

/// <summary>Stores the single-play parties that are sent; the others stay.</summary>
sealed class PartySets : Route<Request.Party.Sets, Response.Party.Sets>
{
    protected override Response.Party.Sets Answer(Request.Party.Sets request, Call call)
    {
        var player = call.Player;
        var rules = new PartyRules(call, ErrorCode.PartyIsInvalid);
        foreach (var (sent, party) in rules.Match(request.parties, player.parties, (p, q) => p.partyId == q.partyId))
        {
            party.slots = rules.Pairs(sent.slots, party.slots);
            rules.Pack(party, sent);
        }
        player.status.partyId = rules.Find(player.parties, p => p.partyId == request.partyId).partyId;
        call.Strength.WriteToParties();
        return new() { updatedUserStatus = player.status, updatedParties = [.. player.parties] };
    }
}
