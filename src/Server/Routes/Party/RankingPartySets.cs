namespace Tarnel.Server.Routes;

/// <summary>
/// Stores the parties of ranking events that are sent; the others stay. So do those of events that have ended: their
/// members may have been sold since, and a client sends them along with every save.
/// </summary>
sealed class RankingPartySets : Route<Request.Party.Ranking.Sets, Response.Party.Ranking.Sets>
{
    protected override Response.Party.Ranking.Sets Answer(Request.Party.Ranking.Sets request, Call call)
    {
        var player = call.Player;
        var rules = new PartyRules(call, ErrorCode.PartyIsInvalid);
        foreach (var (sent, party) in rules.Match(request.rankingParties, player.rankingParties,
            (p, q) => p.masterQuestEpisodeId == q.masterQuestEpisodeId && p.partyId == q.partyId))
        {
            if (!IsRunning(party.masterQuestEpisodeId)) continue;
            party.slots = rules.Pairs(sent.slots, party.slots);
            rules.Pack(party, sent);
            party.isSelected = sent.isSelected;
        }
        call.Strength.WriteToParties();
        return new() { rankingParties = [.. player.rankingParties] };

        bool IsRunning(long episode) => call.Master.Event.DataList
            .Any(row => row.MasterQuestEpisodeId == episode && call.Releases.IsOpen(row.ReleaseLabel));
    }
}
