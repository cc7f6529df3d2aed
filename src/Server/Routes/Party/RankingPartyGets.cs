namespace Tarnel.Server.Routes;

/// <summary>The parties of one ranking event; they are made when the player first looks at it.</summary>
sealed class RankingPartyGets : Route<Request.Party.Ranking.Gets, Response.Party.Ranking.Gets>
{
    private const int Parties = 3;

    protected override Response.Party.Ranking.Gets Answer(Request.Party.Ranking.Gets request, Call call)
    {
        var episode = request.masterQuestEpisodeId;
        if (!call.Master.Event.DataList.Any(e => e.MasterQuestEpisodeId == episode))
            throw new Refused(ErrorCode.InvalidInputData, "The episode belongs to no event");
        if (!call.Player.rankingParties.Exists(p => p.masterQuestEpisodeId == episode))
            call.Player.rankingParties.AddRange(Enumerable.Range(1, Parties).Select(id => Empty(episode, id)));
        return new() { rankingParties = [.. call.Player.rankingParties.Where(p => p.masterQuestEpisodeId == episode)] };
    }

    private static RankingParty Empty(long episode, int id) => new()
    {
        masterQuestEpisodeId = episode,
        partyId = id,
        slots =
            [.. Enumerable.Range(0, 3).Select(_ => new RankingPartySlot { mainCharacterId = "", subCharacterId = "" })],
        masterItemIds = [],
        isSelected = id == 1,
    };
}
