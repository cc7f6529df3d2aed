/*
 * Checks that the chapter may be ended and leaves the results to QuestSettlement. A story is
 * checked and its play counted here, and it is settled with an empty run. A battle must belong to
 * the open run, which may not be one of a multi room.
 */
namespace Tarnel.Server.Routes;

/// <summary>Ends the open run, or a story, which has none.</summary>
sealed class QuestFinish : Route<Request.Quest.Finish, Response.Quest.Finish>
{
    protected override Response.Quest.Finish Answer(Request.Quest.Finish request, Call call)
    {
        var (player, quest) = (call.Player, new Quest(call, request.masterQuestChapterId));
        if (quest.IsStory)
        {
            quest.RequireOpen();
            quest.Progress.playCount++;
            // Only the outcome is taken over, so a story's report brings no chests or items.
            var story = new Request.Quest.Finish { isCleared = request.isCleared };
            return new QuestSettlement(call, quest, new(), story).Settle();
        }
        if (player.openQuest is not { questMultiRoomId: null } run || run.masterQuestChapterId != quest.Id)
            throw new Refused(ErrorCode.InvalidInputData, "This quest was not started");
        if (request.enemies is null || request.clearTime < 0)
            throw new Refused(ErrorCode.InvalidInputData, "A battle must tell how it went");
        (player.openQuest, player.lostQuest) = (null, request.isCleared ? null : run);
        var answer = new QuestSettlement(call, quest, run, request).Settle();
        // Cleared only now, since the settlement reads from it who went.
        player.questMembers = null;
        return answer;
    }
}
