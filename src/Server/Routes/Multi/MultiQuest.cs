namespace Tarnel.Server.Routes;

/// <summary>Takes a member of a room along. The host who has called for the start pays for all.</summary>
sealed class MultiStart : Route<Request.Quest.Multi.Start, Response.Quest.Multi.Start>
{
    protected override Response.Quest.Multi.Start Answer(Request.Quest.Multi.Start request, Call call)
    {
        var player = call.Player;
        var room = call.MultiRooms.Require(request.questMultiRoomId, call);
        var quest = new Quest(call, room.Row.masterQuestChapterId);
        quest.RequireOpen();
        quest.RequireRoom();
        if (MultiRoom.LeaderOf(player) is null)
            throw new Refused(ErrorCode.MultiPartyIsInvalid, "The party has no leader");

        var run = new QuestStatus
        {
            masterQuestChapterId = quest.Id,
            masterQuestEpisodeId = quest.Episode.MasterQuestEpisodeId,
            partyId = player.status.multiPartyId,
            boostItemIds = [],
            questMultiRoomId = room.Row.questMultiRoomId,
        };
        run.enemies = quest.DrawDrops(request.enemies ?? [], run);
        if (!room.MayStart(player.userId))
            throw new Refused(ErrorCode.InvalidInputData, "This player doesn't go along");
        // The first brings the host the bill, or one who stays behind would treat the others to free runs.
        if (!room.HasStarted)
        {
            var payer = call.Players.Find(long.Parse(room.Row.startHostUser!)) ?? player;
            new Quest(call.For(payer), quest.Id).PayEntry();
        }
        room.Start(player.userId);
        quest.Progress.playCount++;
        (player.openQuest, player.lostQuest, player.companions) = (run, null, [.. room.Members]);
        return new()
        {
            questChapter = quest.Progress,
            userStatus = player.status,
            items = [],
            tickets = [.. player.questEpisodeTickets],
            enemies = run.enemies,
        };
    }
}

/// <summary>Pays what a run alone would pay.</summary>
sealed class MultiFinish : Route<Request.Quest.Multi.Finish, Response.Quest.Multi.Finish>
{
    protected override Response.Quest.Multi.Finish Answer(Request.Quest.Multi.Finish request, Call call)
    {
        var (player, quest) = (call.Player, new Quest(call, request.masterQuestChapterId));
        if (player.openQuest is not { questMultiRoomId: not null } run || run.masterQuestChapterId != quest.Id)
            throw new Refused(ErrorCode.InvalidInputData, "This quest was not started together");
        if (request.enemies is null || request.clearTime < 0)
            throw new Refused(ErrorCode.InvalidInputData, "A battle must tell how it went");
        player.openQuest = null;
        var answer = new Response.Quest.Multi.Finish();
        new QuestSettlement(call, quest, run, request, answer).Settle();
        if (request.isCleared) CountDeeds(request, quest, call);
        answer.missions = call.Missions.All;
        // A co-op party has no sub members between its three.
        answer.partyCharacters = [.. answer.partyCharacters!.Where((_, place) => place % 2 == 0)];
        answer.users =
            [.. player.companions.Select((id, place) => UserOf(id, place, call)).OfType<QuestMultiRoomUser>()];
        return answer;
    }

    private static void CountDeeds(Request.Quest.Multi.Finish request, Quest quest, Call call)
    {
        var titles = call.Master.MultiAchievement.DataList
            .Where(row => row.MasterQuestEpisodeId == quest.Episode.MasterQuestEpisodeId)
            .IntersectBy(request.masterMultiAchievementIds ?? [], row => row.MasterMultiAchievementId);
        var stamps = (request.stamps ?? []).Sum(stamp => (long)Math.Max(0, stamp?.count ?? 0));
        call.Missions.Count(MissionType.QuestMultiPlay);
        call.Missions.Count(MissionType.QuestChapterMultiPlay, 1, quest.Id);
        call.Missions.Count(MissionType.MultiAchievement, titles.Count());
        call.Missions.Count(MissionType.MultiChat, stamps);
    }

    private static QuestMultiRoomUser? UserOf(long userId, int place, Call call)
    {
        if (call.Players.Look(userId) is not { } user) return null;
        var leader = MultiRoom.LeaderOf(user);
        var me = call.Player;
        return new()
        {
            userId = userId,
            userName = user.status.name,
            userLevel = user.status.userRank!.level,
            userComment = user.status.comment,
            masterUserTitleId = MultiRoom.PartyOf(user)?.masterUserTitleId ?? 0,
            masterCharacterId = leader?.masterCharacterId ?? 0,
            characterRarity = leader?.rarity ?? 0,
            isHost = place == 0,
            guestNumber = place,
            isFriend = me.friendUserIds.Contains(userId),
            existsFriendApplication = me.social.sent.ContainsKey(userId),
        };
    }
}
