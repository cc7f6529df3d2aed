using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

/// <summary>The current sheet of up to three groups. Whatever is due on a sheet is received when it is shown.</summary>
public sealed partial class BingoMissionState : MissionBaseState
{
    private const int Tabs = 3;

    [Field] private readonly GraphTemplate bingoMissionRewardListModalState = null!;
    [Inject] private readonly BingoMissionStateConfig _config = null!;

    private readonly ViewModule<UIBingoTopView> _view = new();
    private ModelBingoMission _bingoMission = null!;

    private UIBingoTopView View => _view.View;

    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await Initialize(visit);
        var sheets = _bingoMissionRepository.FindActive();
        var chosen = sheets.Find(sheet => sheet.GroupId == _config.SelectedGroupId) ?? sheets.FirstOrDefault();
        _config.SelectedGroupId = 0;
        if (sheets.Count > Tabs)
            DefaultLogger.LogError("ビンゴミッションがタブの総数を超えています、テスト用のデータが入っていないか確認してください。");
        if (chosen is null)
        {
            await UncoverAsync(() => Leave(backState), visit);
            await TellAsync("Mission.MissionChallengeDisabledTitle", "Mission.MissionChallengeDisabledBody", visit);
            Leave(backState);
            return;
        }
        _bingoMission = chosen;
        View.Initialize(CreateEntity());
        await UncoverAsync(() => Leave(backState), visit, "Common/background_home");
        Act(RefreshFrontView);
    }

    private UIBingoTopView.Entity CreateEntity()
    {
        var (sheet, sheets) = (_bingoMission, _bingoMissionRepository.FindActive());
        var until = sheet.CloseAtText();
        var config =
            new BingoMissionRewardListModalConfig { MasterBingoMissionSheetId = sheet.MasterBingoMissionSheetId };
        return new()
        {
            eventImage = sheet.BannerPath,
            periodLabel = until == "" ? "" : _messageRepository.GetMessage("Other.Until", until),
            rewardLabel = _messageRepository.GetMessage(
                sheet.IsCompleted ? "Mission.BingoCompleteReward" : "Mission.NextBingoReward"),
            rewardThumb = FirstRewardOf(sheet.NextBingoLineRewardGroupId) ?? new(),
            rewardListButton = { onClick = () => OpenWith(bingoMissionRewardListModalState, config) },
            bingoPanelList = [.. sheet.MissionIds.Select(id => CreatePanel(_missionRepository.GetSync(id)))],
            selectedTab = (UIBingoTopView.TabType)sheets.FindIndex(one => one.GroupId == sheet.GroupId),
            beginnerTab = CreateTab(sheets, 0), tabVisible0 = true, tabLabel0 = GetTabMessage(sheets, 0),
            eventTab1 = CreateTab(sheets, 1), tabVisible1 = sheets.Count > 1, tabLabel1 = GetTabMessage(sheets, 1),
            eventTab2 = CreateTab(sheets, 2), tabVisible2 = sheets.Count > 2, tabLabel2 = GetTabMessage(sheets, 2),
        };
    }

    private XIUIBingoTopBingoPanel.Entity CreatePanel(ModelMission? mission) => mission is null ? new() : new()
    {
        rewardAmount = FirstRewardOf(mission.MasterRewardGroupId) ?? new(),
        itemName = mission.Description,
        progressGauge = new() { value = mission.Progress, max = mission.GetProgressMax() },
        progressNum = [mission.Progress, mission.GetProgressMax()],
        stampOverlay = mission.Status == MissionStatus.Received,
        button =
        {
            onClick = mission.Status == MissionStatus.Progress && LeadsOn(mission) ? () => Challenge(mission) : null,
        },
    };

    private XIUITabButton.Entity CreateTab(List<ModelBingoMission> all, int tab) => tab >= all.Count ? new() : new()
    {
        onClick = () => Act(visit => ShowGroup(all[tab].GroupId, visit)),
        badge = new()
        {
            badgeType = XIUIBadge.BadgeType.VALUE,
            badgeValue = _missionRepository.GetClearedBingoMission([all[tab]]).Count,
        },
    };

    /// <summary>Event sheets are numbered where there are several.</summary>
    private string GetTabMessage(List<ModelBingoMission> sheets, int tab)
    {
        var category = sheets.ElementAtOrDefault(tab)?.BingoSheetCategory;
        if (category is null or BingoSheetCategory.None or BingoSheetCategory.Comeback) return "";
        var number = sheets.Count(IsEvent) > 1 ? $"{sheets.Take(tab + 1).Count(IsEvent)}" : "";
        return _messageRepository.GetMessage($"Mission.BingoSheetCategory.{category}", number).TrimEnd();

        static bool IsEvent(ModelBingoMission sheet) => sheet.BingoSheetCategory == BingoSheetCategory.Event;
    }

    /// <summary>Since the tabs were made a sheet may have closed and another opened.</summary>
    private async Task ShowGroup(int groupId, CancellationToken visit)
    {
        if (groupId == _bingoMission.GroupId) return;
        await _missionService.RefreshMissions().During(visit);
        var sheets = _bingoMissionRepository.FindActive();
        var sheet = sheets.Find(one => one.GroupId == groupId) ?? sheets.LastOrDefault();
        if (sheet is not null) await Show(sheet, visit);
    }

    private Task Show(ModelBingoMission sheet, CancellationToken visit)
    {
        _bingoMission = sheet;
        View.Set(CreateEntity());
        return RefreshFrontView(visit);
    }
}
