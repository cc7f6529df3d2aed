/*
 * Answers two calls on a ranking: reading places from its board, and reporting a rival. Both get
 * their contest from Contest.Shown, which refuses an event that isn't shown, and look up places on
 * the board of the current round. Reports are kept in the player's eventReports, one record for
 * each event.
 */
namespace Tarnel.Server.Routes;

/// <summary>The player's own entry, the page from a place on, or for the offset 0 the page around him.</summary>
sealed class RankingList : Route<Request.Quest.Event.Ranking.List, Response.Quest.Event.Ranking.List>
{
    protected override Response.Quest.Event.Ranking.List Answer(Request.Quest.Event.Ranking.List request, Call call)
    {
        if (request.rankOffset < 0) throw new Refused(ErrorCode.InvalidInputData, "Places count from 1");
        var contest = Contest.Shown(call, request.masterEventId);
        var (board, own) = (contest.Board, call.Player.userId);
        // Page(21) holds places 21 to 40, or fewer where the board ends. With selfOnly, a player
        // without an entry gets an empty list.
        return new()
        {
            eventReport = contest.Report,
            lastResult = request.selfOnly ? contest.LastResult : null,
            rankingScores = request.selfOnly ? board.PlaceOf(own) is > 0 and var place ? board.Page(place, 1) : []
                : request.rankOffset == 0 ? board.PageAround(own)
                : board.Page(request.rankOffset),
        };
    }
}

/// <summary>Notes that the player doubts an entry: once for each rival, and with a pause between two.</summary>
sealed class RankingReport : Route<Request.Quest.Event.Report, Response.Quest.Event.Report>
{
    protected override Response.Quest.Event.Report Answer(Request.Quest.Event.Report request, Call call)
    {
        var (contest, target) = (Contest.Shown(call, request.masterEventId), request.targetUserId);
        var report = contest.Report;
        if (target == call.Player.userId || contest.Board.PlaceOf(target) == 0)
            throw new Refused(ErrorCode.InvalidInputData, "There is no such rival");
        if (report.reportUserIds?.Contains(target) == true)
            throw new Refused(ErrorCode.ReportAlreadyExist, "This entry has been reported");
        // A setting of 5 makes 300 seconds, counted for each event apart. A first report has
        // lastReportedAt 0 and so passes.
        if (call.Now - report.lastReportedAt < call.Master.Define("RANKING_EVENT_REPORT_AGAIN_REQUEST_TIME") * 60)
            throw new Refused(ErrorCode.ReportCanNotContinue, "The last report was only just made");

        // Contest.Report may have made a new record that the player's list doesn't hold yet. It is
        // added only after the checks, so a refusal leaves none behind.
        if (!call.Player.eventReports.Contains(report)) call.Player.eventReports.Add(report);
        (report.reportUserIds, report.lastReportedAt) = ([.. report.reportUserIds ?? [], target], call.Now);
        return new() { eventReport = report };
    }
}
