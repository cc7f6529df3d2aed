namespace Tarnel.Server.Routes;

/// <summary>Takes what a run costs, draws what its enemies drop, and keeps it as the open one.</summary>
sealed class QuestStart : Route<Request.Quest.Start, Response.Quest.Start>
{
    protected override Response.Quest.Start Answer(Request.Quest.Start request, Call call)
    {
        var (player, quest) = (call.Player, new Quest(call, request.masterQuestChapterId));
        var before = request.isRetry ? RunToRepeat(call, quest) : null;
        // What has closed since yesterday stays closed, also to a run that was lost there.
        if (before is null || player.questDay != call.Today) quest.RequireOpen();
        if (quest.IsStory) throw new Refused(ErrorCode.InvalidInputData, "A story needs no start");
        quest.RequireRoom();

        // A free retry keeps the boosts that were paid for, and may add others.
        var paidFor = before?.boostItemIds ?? [];
        long[] added = [.. (request.boostItemIds ?? []).Except(paidFor)];
        if (added.Any(id => call.Master.BoostItem.Find(id) is null))
            throw new Refused(ErrorCode.InvalidInputData, "That is no boost item");
        var paid = call.Pay(added.Select(id => Cost.Item(id, 1)));
        if (before is null) quest.PayEntry(request);

        var run = new QuestStatus
        {
            masterQuestChapterId = quest.Id,
            masterQuestEpisodeId = quest.Episode.MasterQuestEpisodeId,
            partyId = player.status.partyId,
            boostItemIds = [.. paidFor, .. added],
            friendSupporters = Supporters.Borrow(call, quest.Chapter, request.friendSupporters ?? [], before),
        };
        player.questMembers = null;
        var party = new QuestSettlement(call, quest, run, new Request.Quest.Finish());
        if (!party.Own.Any()) throw new Refused(ErrorCode.PartyIsInvalid, "The party is empty");
        Descent.Of(call, quest)?.RequireMayFight(quest, party.Own);
        (player.questMembers, player.questDay) = ([.. party.MemberIds()], call.Today);
        run.enemies = quest.DrawDrops(request.enemies ?? [], run);
        // Else whoever dislikes what the enemies carry would begin anew until he likes it.
        if (added is []) run.enemies = before?.enemies ?? run.enemies;
        quest.Progress.playCount++;
        // The opening's battles never report their end.
        (player.openQuest, player.lostQuest) =
            (quest.Episode.EpisodeType == QuestEpisodeType.Tutorial ? null : run, null);
        return new()
        {
            questChapter = quest.Progress,
            userStatus = player.status,
            items = paid.Items,
            tickets = [.. player.questEpisodeTickets],
            enemies = run.enemies,
        };
    }

    private static QuestStatus? RunToRepeat(Call call, Quest quest)
    {
        if (quest.Episode.EpisodeType == QuestEpisodeType.Tutorial) return null;
        return (call.Player.openQuest ?? call.Player.lostQuest) is { questMultiRoomId: null } run && run.masterQuestChapterId == quest.Id
            ? run
            : throw new Refused(ErrorCode.InvalidInputData, "Only a run that was lost or broken off is free");
    }
}
