/*
 * Debug routes that change a player's state directly, without the price or the steps that normal
 * play asks for. They cover gems, missions, episode tickets and friends, and don't depend on each
 * other. Each answers with the changed state, except the friend route, whose answer is empty.
 */
using Ask = Tarnel.ApiSchema.Payload.Request.Debug;
using Say = Tarnel.ApiSchema.Payload.Response.Debug;

namespace Tarnel.Server.Routes;

sealed class DebugGemSets : Route<Ask.Gem.Sets, Say.Gem.Sets>
{
    protected override Say.Gem.Sets Answer(Ask.Gem.Sets request, Call call)
    {
        var room = call.Rewards.RoomFor(RewardType.Gem, 0);
        // The amount is a change, not a new total. With 300 free gems and room for 1000, -500
        // becomes -300 and 5000 becomes 1000, so free gems don't fall below zero.
        call.Rewards.AddGems(Math.Clamp(request.amount, -call.Player.gem.freeAmount, room));
        return new() { gem = call.Player.gem };
    }
}

/// <summary>Stores progress and status, and pays nothing.</summary>
sealed class DebugMissionSets : Route<Ask.Mission.Sets, Say.Mission.Sets>
{
    protected override Say.Mission.Sets Answer(Ask.Mission.Sets request, Call call)
    {
        // First the day's renewal, or it would undo the dailies among these.
        _ = call.Missions.All;
        foreach (var row in request.missions ?? [])
        {
            // The pattern also fails for a null row, so that is refused like a negative progress.
            if (row is not { progress: >= 0 } || call.Master.Mission.Find(row.masterMissionId) is null)
                throw new Refused(ErrorCode.InvalidInputData, "There is no such mission or progress");
            // Removing before adding keeps one row for each mission. If the request names one
            // twice, the later row stays.
            call.Player.missions.RemoveAll(held => held.masterMissionId == row.masterMissionId);
            call.Player.missions.Add(row);
        }
        // Unlocking comes after all the rows are in, so that it works from the new progress.
        call.Missions.Unlock();
        return new() { missions = call.Missions.All };
    }
}

/// <summary>The tickets are zeroed, not dropped: a client keeps models whose rows are gone.</summary>
sealed class DebugEpisodeTicketReset : Route<Ask.Quest.EpisodeTicket.Reset, Say.Quest.EpisodeTicket.Reset>
{
    protected override Say.Quest.EpisodeTicket.Reset Answer(Ask.Quest.EpisodeTicket.Reset request, Call call)
    {
        // An empty or missing list means all tickets. A reset ticket is a new row with just its
        // episode id, and the others are kept as they are.
        var ids = request.masterQuestEpisodeIds ?? [];
        call.Player.questEpisodeTickets = call.Player.questEpisodeTickets.ConvertAll(ticket =>
            ids.Length == 0 || ids.Contains(ticket.masterQuestEpisodeId)
                ? new() { masterQuestEpisodeId = ticket.masterQuestEpisodeId }
                : ticket);
        return new() { tickets = [.. call.Player.questEpisodeTickets] };
    }
}

sealed class DebugFriendSets : Route<Ask.Friend.Sets, Say.Friend.Sets>
{
    protected override Say.Friend.Sets Answer(Ask.Friend.Sets request, Call call)
    {
        // The player can't befriend himself, and the other must exist, since his list is changed
        // too.
        if (request.targetUserId == call.Player.userId || call.Players.Find(request.targetUserId) is not { } other)
            throw new Refused(ErrorCode.InvalidInputData, "There is no such other player");
        // Friendship is stored on both sides. Each side is checked by itself, so repeating the
        // request adds no second entry and a one-sided friendship is completed.
        if (!call.Player.friendUserIds.Contains(other.userId)) call.Player.friendUserIds.Add(other.userId);
        if (!other.friendUserIds.Contains(call.Player.userId)) other.friendUserIds.Add(call.Player.userId);
        return new();
    }
}
