using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

// Stamps, lines, the whole sheet, their rewards, and the next sheet.
public sealed partial class BingoMissionState
{
    [Field] private readonly GraphTemplate lineWordingModalState = null!, completeWordingModalState = null!;

    private async Task RefreshFrontView(CancellationToken visit)
    {
        var (points, linesBefore, id) =
            (MissionPoint, _bingoMission.BingoLineCount, _bingoMission.MasterBingoMissionSheetId);
        if (!await _missionService.BingoMissionReceiveAsync(id).During(visit)) return;
        var sheet = _bingoMission = _bingoMissionRepository.Require(id);

        var groups = await ShowClearedCells(visit);
        var lines = sheet.BingoLineCount - linesBefore;
        if (lines > 0) await ShowBingoAchieveModal(lines, visit);
        groups.AddRange(sheet.BingoLineRewardGroupIds.Skip(linesBefore).Take(lines));
        var isFinished = lines > 0 && sheet.IsCompleted;
        if (isFinished)
        {
            await ShowCompleteModal(visit);
            groups.Add(sheet.CompleteRewardGroupId);
        }
        await ShowRewardReceiveModal(RewardsOf(groups), visit);
        View.Set(CreateEntity());
        await ShowRewardReceiveModal(GetMissionAchievementLevelUpRewards(points, MissionPoint), visit);

        if (!isFinished || _bingoMissionRepository.GetByIndex(sheet.GroupId, sheet.NextIndex) is not { } next) return;
        await TellAsync("General.Notice", "Mission.UnlockedNewBingoSheet", visit);
        await Show(next, visit);
    }

    /// <summary>Stamps what has just been received, and draws the lines that this completes.</summary>
    /// <returns>The reward groups of those cells.</returns>
    private async Task<List<long>> ShowClearedCells(CancellationToken visit)
    {
        var missions = _bingoMission.MissionIds.Select(id => _missionRepository.GetSync(id)).ToList();
        var cells = Enumerable.Range(0, missions.Count)
            .Where(cell => IsReceived(cell) && !View.entity.bingoPanelList![cell].stampOverlay).ToList();
        await View.SetStamp(cells, visit);
        foreach (var line in BingoRules.Lines.Where(line => line.All(IsReceived) && line.Intersect(cells).Any()))
            await View.SetBingo(line, visit);
        return cells.ConvertAll(cell => missions[cell]!.MasterRewardGroupId);

        bool IsReceived(int cell) => missions.ElementAtOrDefault(cell)?.Status == MissionStatus.Received;
    }

    private Task ShowBingoAchieveModal(int lines, CancellationToken visit) => OpenWith(
        lineWordingModalState,
        new UIBingoLineWordingModal.Entity { numImage = (UIBingoLineWordingModal.NumberType)(lines - 1) })
            .ClosedAsync(visit);

    private async Task ShowCompleteModal(CancellationToken visit)
    {
        await View.SetComplete(visit);
        if (_rewardLoader.LoadRewards(_bingoMission.CompleteRewardGroupId) is not [var reward, ..]) return;
        var entity = new UIBingoCompleteWordingModal.Entity
        {
            rewardAmount = { reward = reward.ToThumbnailEntity(), amount = reward.Quantity },
        };
        await OpenWith(completeWordingModalState, entity).ClosedAsync(visit);
    }

    private Task TellAsync(string title, string message, CancellationToken visit) =>
        VisitWaits.Until(done => Alert(title, message, onRead: done), visit);
}
