using static VkoUI.UIRankingConfirmView;

namespace Tarnel;

/// <summary>The ranking of the selected episode. It opens around the player, and grows at both ends.</summary>
public sealed class RankingConfirmState : OutGameScreenState
{
    private const int PageSize = 20, RewardsInCell = 6;

    [Field] private readonly StateLink? backState = null, missionState = null;
    [Field] private readonly GraphTemplate rankingRewardConfirmModalState = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly EventRepository _eventRepository = null!;
    [Inject] private readonly RankingRewardRepository _rankingRewardRepository = null!;
    [Inject] private readonly RankingScoreRepository _rankingScoreRepository = null!;
    [Inject] private readonly RankingService _rankingService = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    private readonly ViewModule<UIRankingConfirmView> _view = new();
    private readonly ViewModule<UIRankingScoreResultView> _detail = new();
    private ModelEvent _modelEvent = null!;
    private Struct.EventReport? _eventReport;
    private ModelRankingScore[] _listed = [];
    private bool _hasLastPlace;

    private long EpisodeId => _userInfo.currentQuestInfo.SelectedMasterEpisodeId;
    private ModelRankingScore? Own => _rankingScoreRepository.GetSyncSelfRankingScore(EpisodeId);

    protected override IRepository[] Needs =>
        [_defineValueRepository, _eventRepository, _rankingRewardRepository, _rankingScoreRepository];

    protected override IStateModule[] Modules => [_view, _detail];

    protected override async Task RunAsync(CancellationToken visit)
    {
        _modelEvent = _eventRepository.GetEventByQuestEpisodeId(EpisodeId)!;
        await _rewardLoader.LoadMasterData().During(visit);
        if (!await FetchAsync().SucceedsAsync(visit))
        {
            Follow(backState);
            return;
        }
        (_listed, _hasLastPlace) = (_rankingScoreRepository.GetsSyncSortedByRank(EpisodeId), false);
        _view.Handler.FadeIn(0);
        _view.View.Initialize(new()
        {
            playerRank = Own?.Rank ?? 0,
            highScore = Own?.TotalScore ?? 0,
            rankingPartyCells = CreateEntity(_listed),
            focusedRankingPartyIndex = Math.Max(0, Array.IndexOf(_listed, Own)),
            rewardCells =
                [.. _rankingRewardRepository.FindByEventId(_modelEvent.MasterEventId).Select(CreateRewardCell)],
            onRankingScrollBounced = end => Act(visit => LoadPageAsync(end, visit)),
            missionButton =
            {
                onClick = () =>
                    Leave(missionState, () => _userInfo.currentMissionInfo.OpenAt(MissionCategory.Event)),
            },
        });
        await UncoverAsync(Back, visit);
    }

    private void Back()
    {
        if (_detail.HasView && _detail.View.canvasGroup.BlocksTouches) _detail.View.Out();
        else Leave(backState);
    }

    private async Task FetchAsync()
    {
        await _rankingService.GetRankingListAsync(_modelEvent.MasterEventId, isSelfOnly: true, 0);
        _eventReport = await _rankingService.GetRankingListAsync(_modelEvent.MasterEventId, isSelfOnly: false, 0);
    }

    private XIUIRankingPartyCell.Entity[] CreateEntity(ModelRankingScore[] scores) => Array.ConvertAll(scores, score =>
    {
        var cell = score.ToCell(_modelEvent.IsRankingHalfParty, score.UserId == Own?.UserId);
        cell.button.onClick = () => ShowDetail(score);
        return cell;
    });

    private XIUIRankingRewardCell.Entity CreateRewardCell(ModelRankingReward band, int index)
    {
        var rewards = _rewardLoader.LoadRewards(band.MasterRewardGroupId);
        var isOne = band.MinRank == band.MaxRank;
        var range = isOne ? $"{band.MinRank}" : $"{band.MaxRank}-{band.MinRank}";
        var config = new RankingRewardConfirmModalConfig { RewardInfos = [.. rewards], RankRange = range };
        return new()
        {
            ranking = isOne ? UIRankingScoreRanking.LabelOf(band.MaxRank) : range,
            medal = index + 1,
            rewards =
            [
                .. rewards.Take(RewardsInCell).Select(reward => new XIUIRankingRewardItem.Entity
                {
                    reward = reward.ToThumbnailEntity(), possessionNum = reward.Quantity,
                }),
            ],
            helpButton = { onClick = () => OpenWith(rankingRewardConfirmModalState, config) },
        };
    }

    private async Task LoadPageAsync(ScrollBounce end, CancellationToken visit)
    {
        var isTop = end == ScrollBounce.TOP;
        if (_listed is [] || (isTop ? _listed[0].Rank == 1 : _hasLastPlace)) return;
        var offset = isTop ? Math.Max(_listed[0].Rank - PageSize, 1) : _listed[^1].Rank + 1;
        await _rankingService.GetRankingListAsync(_modelEvent.MasterEventId, isSelfOnly: false, offset).During(visit);
        ModelRankingScore[] added =
        [
            .. _rankingScoreRepository.GetsSyncSortedByRank(EpisodeId)
                .ExceptBy(_listed.Select(score => score.UserId), score => score.UserId)
                .Where(score => isTop ? score.Rank < _listed[0].Rank : score.Rank >= offset),
        ];
        _listed = isTop ? [.. added, .. _listed] : [.. _listed, .. added];
        _hasLastPlace |= !isTop && added is [];
        if (isTop) _view.View.InsertRankingParties(CreateEntity(added));
        else _view.View.AddRankingParties(CreateEntity(added));
    }

    private void ShowDetail(ModelRankingScore score)
    {
        var logo = _userInfo.currentQuestInfo.selectedEpisode!.MasterQuestLogoPath;
        var entity = score.ToDetail(_modelEvent, logo, score.UserId == Own?.UserId);
        entity.showsOverlay = true;
        entity.tapScreen.onClick = () => _detail.View.Out();
        entity.reportButton.onClick = () => ShowEventReportModal(score);
        _detail.Handler.FadeIn(0);
        _detail.View.Object.SiblingIndex = int.MaxValue;
        _detail.View.Initialize(entity);
        _detail.View.reportButton.isLock = IsReported(score);
    }

    private bool IsReported(ModelRankingScore score) => _eventReport?.reportUserIds?.Contains(score.UserId) == true;

    private bool CanRequestEventReport(ModelRankingScore score)
    {
        var pause = _defineValueRepository.GetInt("RANKING_EVENT_REPORT_AGAIN_REQUEST_TIME", 5) * 60;
        return _eventReport is { lastReportedAt: var last } && !IsReported(score)
            && (last < 1 || DateTimeService.CurrentUnixTime() - last >= pause);
    }

    private void ShowEventReportModal(ModelRankingScore score)
    {
        if (CanRequestEventReport(score))
            Ask("Event.RankingUserReportTitle", "Event.RankingUserReportConfirmMessage", () => Act(ReportAsync));
        else
            Alert("Event.RankingUserReportFailedTitle", "Event.RankingUserReportFailedConfirmMessage", "General.Close");

        async Task ReportAsync(CancellationToken visit)
        {
            _eventReport =
                await _rankingService.RequestRankingEventReportAsync(_modelEvent.MasterEventId, score.UserId)
                    .During(visit);
            _detail.View.reportButton.isLock = true;
            Alert("Event.RankingUserReportedTitle", "Event.RankingUserReportedConfirmMessage", "General.Close");
        }
    }
}
