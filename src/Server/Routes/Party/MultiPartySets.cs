namespace Tarnel.Server.Routes;

/// <summary>Stores the co-op parties that are sent; the others stay.</summary>
sealed class MultiPartySets : Route<Request.Party.Multi.Sets, Response.Party.Multi.Sets>
{
    protected override Response.Party.Multi.Sets Answer(Request.Party.Multi.Sets request, Call call)
    {
        var player = call.Player;
        var rules = new PartyRules(call, ErrorCode.MultiPartyIsInvalid);
        foreach (var (sent, party) in
            rules.Match(request.multiParties, player.multiParties, (p, q) => p.partyId == q.partyId))
        {
            var members = rules.Fighters(sent.slots?.Select(s => s.characterId), 3, party.slots?[0].characterId);
            FirstFellows.Note(player, party, members);
            party.slots = [.. members.Select(id => new MultiPartySlot { characterId = id })];
            rules.Pack(party, sent);
        }
        player.status.multiPartyId = rules.Find(player.multiParties, p => p.partyId == request.partyId).partyId;
        call.Strength.WriteToParties();
        return new() { userStatus = player.status, multiParties = [.. player.multiParties] };
    }
}
