namespace Tarnel.Server.Routes;

/// <summary>Stores the single-play parties that are sent; the others stay.</summary>
sealed class PartySets : Route<Request.Party.Sets, Response.Party.Sets>
{
    protected override Response.Party.Sets Answer(Request.Party.Sets request, Call call)
    {
        var player = call.Player;
        var rules = new PartyRules(call, ErrorCode.PartyIsInvalid);
        foreach (var sent in request.parties ?? [])
        {
            var party = rules.Find(player.parties, p => p.partyId == sent.partyId);
            var members = rules.Fighters(
                sent.slots?.SelectMany(s => (string?[])[s.mainCharacterId, s.subCharacterId]), 6,
                party.slots?[0].mainCharacterId);
            party.slots = [.. members.Chunk(2)
                .Select(pair => new PartySlot { mainCharacterId = pair[0], subCharacterId = pair[1] })];
            party.masterItemIds = rules.Items(sent.masterItemIds);
            party.masterUserTitleId = rules.Title(sent.masterUserTitleId);
            party.masterUserTitleIdForEfficacy = rules.Title(sent.masterUserTitleIdForEfficacy);
        }
        player.status.partyId = rules.Find(player.parties, p => p.partyId == request.partyId).partyId;
        call.Strength.WriteToParties();
        return new() { updatedUserStatus = player.status, updatedParties = [.. player.parties] };
    }
}
