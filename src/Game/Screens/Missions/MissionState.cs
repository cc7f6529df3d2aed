using Tarnel.ApiSchema.Struct.Enum;
using static VkoUI.UIMissionView;
using static VkoUI.XIUIBadge;

namespace Tarnel;

/// <summary>Daily, standing and event missions, and the level that their points lead to.</summary>
public sealed class MissionState : MissionBaseState
{
    private const double PauseBeforeGauge = 0.5;

    [Field] private readonly StateLink bingoMissionState = null!;

    [Inject] private readonly ReadStateService _readStateService = null!;

    private readonly FieldScript _field = FieldScript.Mission();
    private readonly ViewModule<UIMissionView> _view = new();

    private UIMissionView View => _view.View;

    /// <summary>The mission that the player left for, unless it is the events that he now comes for.</summary>
    private ModelMission? Left => _userInfo.currentMissionInfo is
        { MissionCategory: not MissionCategory.Event, SelectedMission: { IsActive: true } mission } ? mission : null;

    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => View.missionList;

    protected override async Task RunAsync(CancellationToken visit)
    {
        await Initialize(visit);
        visit.Register(World.Messages.Subscribe<ErrorHandlerEvent>(OnReceiveError).Dispose);
        View.Initialize(CreateEntity());
        if (Left is not null) View.missionList.scrollPositionY = _userInfo.currentMissionInfo.ScrollPosition;
        GoBackToPlace();

        Host.PushBackgroundUI(CommonBackground);
        await _field.OpenAsync(Host, visit);
        Host.SetFrontUI(onBack: () => Leave(backState, () =>
        {
            _userInfo.currentMissionInfo.ClearSelectedMission();
            ForgetPlace();
        }));
        await uiFade.FadeInAsync(visit);
        SoundManager.Instance.PlayMissionTopVoice();
    }

    protected override void OnStateEnd()
    {
        _field.Close();
        base.OnStateEnd();
    }

    private static MissionCategory GetMissionCategory(TabType tab) => tab switch
    {
        TabType.Daily => MissionCategory.Daily,
        TabType.Normal => MissionCategory.Normal,
        _ => MissionCategory.Event,
    };

    private static TabType GetMissionTabType(MissionCategory category) => category switch
    {
        MissionCategory.Daily => TabType.Daily,
        MissionCategory.Event => TabType.Limited,
        _ => TabType.Normal,
    };

    private IReadOnlyList<ModelMission> MissionsOf(TabType tab) =>
        _missionRepository.FindByCategory(GetMissionCategory(tab));

    private List<ModelMission> DueOf(TabType tab) =>
        [.. MissionsOf(tab).Where(mission => mission.Status == MissionStatus.Clear)];

    private UIMissionView.Entity CreateEntity()
    {
        var entity = new UIMissionView.Entity
        {
            selectedTab = GetMissionTabType(Left?.MissionCategory ?? _userInfo.currentMissionInfo.MissionCategory),
            btnGetAll = { onClick = () => Receive(DueOf(View.entity.selectedTab)) },
            btnBingo = { onClick = () => Leave(bingoMissionState, KeepTab) },
            IsBtnBingoLocked = !_bingoMissionRepository.IsBingoMissionExist(),
        };
        SetMissionAchievementEntity(MissionPoint, entity);
        UpdateEntity(entity);
        return entity;
    }

    private void UpdateEntity(UIMissionView.Entity entity)
    {
        if (entity.selectedTab == TabType.Limited && _readStateService.ExistsNewMission())
            _readStateService.SetAlreadyReadAllMission(MissionCategory.Event);
        (entity.tabDaily, entity.tabNormal, entity.tabLimited) =
            (CreateTab(TabType.Daily), CreateTab(TabType.Normal), CreateTab(TabType.Limited));
        entity.missionList = [.. MissionsOf(entity.selectedTab).Select(CreateRow)];
        entity.isBtnGetAllLocked = DueOf(entity.selectedTab).Count == 0;
        var cells = _missionRepository.GetClearedBingoMission(_bingoMissionRepository.FindActive()).Count;
        entity.bingoBadge = new() { badgeType = BadgeType.VALUE, badgeValue = cells };
    }

    /// <summary>New ones are marked also while none is due: home's "!" means them.</summary>
    private XIUIMissionTab.Entity CreateTab(TabType tab)
    {
        var due = DueOf(tab).Count;
        var type = tab == TabType.Limited && _readStateService.ExistsNewMission() ? BadgeType.EXCLAMATION_MARK
            : due > 0 ? BadgeType.VALUE
            : BadgeType.NONE;
        return new()
        {
            isLocked = MissionsOf(tab).Count == 0,
            button = { onClick = () => SelectTab(tab), badge = new() { badgeValue = due, badgeType = type } },
        };
    }

    private XIUIMission.Entity CreateRow(ModelMission mission)
    {
        var (unit, count) = mission.GetRemainTimeDisplayData();
        var reward = FirstRewardOf(mission.MasterRewardGroupId) ?? new();
        return new()
        {
            description = mission.Description,
            left = count < 1 ? ""
                : _messageRepository.GetMessage("Other.LeftTime", _messageRepository.GetMessage(unit, count)),
            progress = [mission.Progress, mission.GetProgressMax()],
            gauge = new() { value = mission.Progress, max = mission.GetProgressMax() },
            reward = reward.reward,
            amount = reward.amount,
            buttonType = mission.Status switch
            {
                MissionStatus.Clear => XIUIMission.ButtonType.Get,
                MissionStatus.Received => XIUIMission.ButtonType.Complete,
                _ => XIUIMission.ButtonType.Challenge,
            },
            challengeButtonVisible = LeadsOn(mission),
            btnChallenge = { onClick = () => Go(mission) },
            btnGet = { onClick = () => Receive([mission]) },
        };
    }

    private void Go(ModelMission mission)
    {
        var info = _userInfo.currentMissionInfo;
        (info.SelectedMission, info.ScrollPosition) = (mission, View.missionList.scrollPositionY);
        Challenge(mission);
    }

    /// <summary>For the way back from the bingo.</summary>
    private void KeepTab()
    {
        _userInfo.currentMissionInfo.ClearSelectedMission();
        _userInfo.currentMissionInfo.OpenAt(GetMissionCategory(View.entity.selectedTab));
    }

    private void SelectTab(TabType tab)
    {
        if (tab == View.entity.selectedTab) return;
        View.entity.selectedTab = tab;
        Refresh();
        View.missionList.SetFocus(0);
    }

    private void Refresh()
    {
        UpdateEntity(View.entity);
        View.UpdateTabAndList();
    }

    private void OnReceiveError(ErrorHandlerEvent error)
    {
        if (error.ErrorCode == ErrorCode.MissionExpired) Refresh();
    }

    private void Receive(List<ModelMission> missions) => Act(async visit =>
    {
        var before = MissionPoint;
        if (missions.Count == 0) return;
        long[] ids = [.. missions.Select(mission => mission.MasterMissionId)];
        if (await _missionService.ReceiveAsync(ids).During(visit) is null) return;
        Refresh();

        List<RewardInfo> rewards = [];
        var received =
            missions.Where(one => _missionRepository.GetSync(one.MasterMissionId)?.Status == MissionStatus.Received);
        RewardsOf(received.Select(mission => mission.MasterRewardGroupId))
            .ForEach(one => RewardLoader.Merge(rewards, one));
        await ShowRewardReceiveModal(rewards, visit);
        if (MissionPoint <= before) return;
        await Wait.Seconds(PauseBeforeGauge, visit);
        await PlayGauge(before, MissionPoint, visit);
        await ShowRewardReceiveModal(GetMissionAchievementLevelUpRewards(before, MissionPoint), visit);
    });

    /// <summary>A leg for each level that is filled; what is left over for the next one is just shown.</summary>
    private async Task PlayGauge(int from, int to, CancellationToken visit)
    {
        while (NextLevel(from) is var (_, total, row))
        {
            var (target, start) = (Math.Min(to, total), total - row.RequiredPoint);
            var goesOn = NextLevel(total)?.TotalPoint <= to;
            await View.PlayGauge(
                new(from - start, target - start, total - from, total - target, isLvUp: goesOn), visit);
            SetMissionAchievementEntity(goesOn ? target : to, View.entity);
            View.UpdateMissionLv();
            if (!goesOn) return;
            from = target;
        }
    }
}
