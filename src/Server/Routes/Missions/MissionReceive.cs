using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Server.Routes;

/// <summary>
/// Pays each cleared mission once. What isn't cleared, and the cells of a bingo sheet, are passed over.
/// </summary>
sealed class MissionReceive : Route<Request.Mission.Receive, Response.Mission.Receive>
{
    protected override Response.Mission.Receive Answer(Request.Mission.Receive request, Call call)
    {
        var rows = (request.masterMissionIds ?? []).Distinct()
            .Select(
                id => call.Master.Mission.Find(id) ?? throw new Refused(ErrorCode.Mission, "There is no such mission"))
            .Where(row => row.MissionCategory is not (MissionCategory.Bingo or MissionCategory.EventBingo)).ToList();
        if (rows.Exists(row => !call.Releases.IsOpen(row.ReleaseLabel)))
            throw new Refused(ErrorCode.MissionExpired, "The mission has ended");

        var pay = new MissionPay(call);
        pay.Receive(rows, KestlibReasonType.Mission);
        return new() { updatedMissions = call.Missions.All, updatedPoints = [pay.Wallet], reward = pay.Reward };
    }
}

/// <summary>Receives the cleared cells of a group's current sheet, and pays the lines that they complete.</summary>
sealed class BingoMissionReceive : Route<Request.BingoMission.Receive, Response.BingoMission.Receive>
{
    protected override Response.BingoMission.Receive Answer(Request.BingoMission.Receive request, Call call)
    {
        var sheet = call.Master.BingoMissionSheet.Find(request.masterBingoMissionSheetId)
            ?? throw new Refused(ErrorCode.Mission, "There is no such sheet");
        var pay = new MissionPay(call);
        if (!IsCurrent(sheet, call) || pay.Receive(CellsOf(sheet, call), KestlibReasonType.BingoMission) == 0)
            return new() { updatedMissions = [], updatedBingoMissionSheets = [], updatedPoints = [pay.Wallet] };

        var state = PayLines(sheet, call);
        return new()
        {
            updatedMissions = call.Missions.All, updatedBingoMissionSheets = [state], updatedPoints = [pay.Wallet],
            reward = pay.Reward,
        };
    }

    /// <summary>Counts lines that were paid elsewhere.</summary>
    /// <returns>How many are complete.</returns>
    public static int PassOverLines(MasterBingoMissionSheet sheet, Call call)
    {
        var lines = LinesOf(sheet, call);
        if (lines > 0) CountOn(sheet, call).bingoLineCount = lines;
        return lines;
    }

    private static BingoMissionSheet PayLines(MasterBingoMissionSheet sheet, Call call)
    {
        var (state, lines) = (CountOn(sheet, call), LinesOf(sheet, call));
        while (state.bingoLineCount < lines)
        {
            call.Rewards.GiveGroup(sheet.LineRewardGroupIds()[state.bingoLineCount++]);
            if (state.bingoLineCount == BingoRules.Lines.Count) call.Rewards.GiveGroup(sheet.CompleteRewardGroupId);
        }
        return state;
    }

    private static BingoMissionSheet CountOn(MasterBingoMissionSheet sheet, Call call)
    {
        if (StateOf(sheet, call) is { } state) return state;
        call.Player.bingoMissionSheets.Add(state = new() { masterBingoMissionSheetId = sheet.MasterBingoMissionSheetId });
        return state;
    }

    private static int LinesOf(MasterBingoMissionSheet sheet, Call call)
    {
        var received = call.Player.missions.Where(mission => mission.status == MissionStatus.Received)
            .Select(mission => mission.masterMissionId).ToHashSet();
        var cells = CellsOf(sheet, call);
        return BingoRules.Lines.Count(line =>
            line.All(cell => cell < cells.Count && received.Contains(cells[cell].MasterMissionId)));
    }

    private static List<MasterMission> CellsOf(MasterBingoMissionSheet sheet, Call call) =>
        [.. call.Master.BingoMissionCell.MasterBingoMissionSheetIdIndexer[sheet.MasterBingoMissionSheetId]
            .OrderBy(cell => cell.Position).Select(cell => call.Master.Mission.Require(cell.MasterMissionId))];

    private static bool IsCurrent(MasterBingoMissionSheet sheet, Call call) =>
        call.Releases.IsOpen(sheet.ReleaseLabel) && !call.Master.BingoMissionSheet.DataList.Any(other =>
            other.GroupId == sheet.GroupId && other.Index < sheet.Index && call.Releases.IsOpen(other.ReleaseLabel)
            && (StateOf(other, call)?.bingoLineCount ?? 0) < BingoRules.Lines.Count);

    private static BingoMissionSheet? StateOf(MasterBingoMissionSheet sheet, Call call) =>
        call.Player.bingoMissionSheets.Find(
            state => state.masterBingoMissionSheetId == sheet.MasterBingoMissionSheetId);
}
