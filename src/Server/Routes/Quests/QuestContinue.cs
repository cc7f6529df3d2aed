/*
 * Lets the open run go on for gems, while the chapter allows it and the run's own count is below
 * the maximum.
 */
namespace Tarnel.Server.Routes;

sealed class QuestContinue : Route<Request.Quest.Continue, Response.Quest.Continue>
{
    protected override Response.Quest.Continue Answer(Request.Quest.Continue request, Call call)
    {
        var run = call.Player.openQuest ?? throw new Refused(ErrorCode.InvalidInputData, "No quest is running");
        var chapter = new Quest(call, run.masterQuestChapterId).Chapter;
        if (chapter.CanContinue != 1 || run.continueCount >= chapter.MaxContinueCount)
            throw new Refused(ErrorCode.InvalidInputData, "This run can't be continued again");
        var paid = call.Pay(Cost.Gems(chapter.ContinueGemAmount));
        // The run's count rises before it is subtracted: with 3 allowed and none used, the answer
        // is 2.
        return new() { remainingContinueCount = chapter.MaxContinueCount - ++run.continueCount, gem = paid.Gem };
    }
}
