using EventType = VkoUI.UIQuestConstant.EventType;

namespace Tarnel;

// The panels that events and rankings put beside their chapters.
public sealed partial class QuestChapterPhase
{
    [Inject] private readonly RankingService _rankingService = null!;
    [Inject] private readonly RankingScoreRepository _rankingScoreRepository = null!;
    [Inject] private readonly BingoMissionRepository _bingoMissionRepository = null!;
    [Inject] private readonly ExchangeShopRepository _exchangeShopRepository = null!;
    [Inject] private readonly QuestBonusRepository _questBonusRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;

    private Task _standing = Task.CompletedTask;

    private void SetEventPanel()
    {
        if (!Quest.IsEvent || Episode.EventPointId == 0 || Episode.HardEventPointId == 0) return;
        var (entity, episodeId) = (_questSelectionEntity, Episode.MasterQuestEpisodeId);
        var (isBossRush, sheets) = (Quest.IsBossRushEvent, Episode.BingoMissionGroupId);
        var page = isBossRush
            ? AnnouncementService.HowToPlayBossRushEventNoticeUrl
            : AnnouncementService.HowToPlayEventNoticeUrl;
        entity.eventType = isBossRush ? EventType.SCENARIO_EVENT : (EventType)Episode.EventType;
        entity.isMissionButtonEnabled =
            _missionRepository.GetSync(mission => mission.MissionCategory == MissionCategory.Event) is not null;
        entity.isBingoMissionButtonEnabled =
            sheets != 0 && _bingoMissionRepository.GetCurrentActiveByGroupId(sheets) is not null;
        var panel = entity.questEvent = new()
        {
            eventLogo = Episode.MasterQuestLogoPath,
            openAt = _userQuestChapterList[0].PeriodLabel,
            howToPlayButton = { onClick = () => Screen.OpenPage(page) },
            eventDetailsButton = { onClick = OpenEventNotice },
            missionButton = { onClick = GoToEventMissions },
            bingoButton = { onClick = () => GoToBingo(sheets) },
            displayHintButton = isBossRush,
            hintButton = { onClick = () => ShowEnemyHintModalState(_userQuestChapter) },
            displayEpBonusButton = _questBonusRepository.ExistsQuestBonus(episodeId),
            epBonusButton = { onClick = ShowEpBonusCharacters },
        };
        (panel.normalEventPoint, panel.normalEventIcon) = WalletOf(Episode.EventPointId);
        (panel.hardEventPoint, panel.hardEventIcon) = WalletOf(Episode.HardEventPointId);
        if (_exchangeShopRepository.GetByConsumeItemId(Episode.EventPointId) is { } shop)
            panel.exchangeShopButton.onClick = () => GoToExchangeShop(shop.MasterExchangeShopId);
    }

    private void SetRankingPanel()
    {
        if (RankingEvent is not { } ranking) return;
        _questSelectionEntity.eventType = EventType.RANKING_EVENT;
        _questSelectionEntity.isEventFinished = ranking.IsResultActive;
        _questSelectionEntity.rankingEvent = new()
        {
            eventLogo = Episode.MasterQuestLogoPath,
            openAt = _userQuestChapterList[0].PeriodLabel,
            howToPlayButton = { onClick = () => Screen.OpenPage(AnnouncementService.HowToPlayRankingEventNoticeUrl) },
            eventDetailsButton = { onClick = OpenEventNotice },
            missionButton = { onClick = GoToEventMissions },
            eventName = Episode.Name,
            isLockOrganizationButton = !ranking.IsActive,
            organizationButton = { onClick = () => GoTo(Screen.rankingPartyFormationState) },
            rankingButton = { onClick = () => GoTo(Screen.rankingConfirmState) },
        };
        _standing = ShowStandingAsync(ranking, _questSelectionEntity.rankingEvent, Screen.Visit);
        _standing.Forget("The player's place");
    }

    private async Task ShowStandingAsync(
        ModelEvent ranking, XIUIQuestSelectionRankingEvent.Entity panel, CancellationToken visit)
    {
        await _rankingService.GetRankingListAsync(ranking.MasterEventId, isSelfOnly: true, 0).During(visit);
        if (_rankingService.LastResult?.rankingScore is { } last)
            panel.lastRanking = Text("Event.Ranking.LastPlace", last.rank);
        if (_rankingScoreRepository.GetSyncSelfRankingScore(ranking.MasterQuestEpisodeId) is { } own)
            (panel.nowRanking, panel.highScore, panel.character) =
                (own.Rank, own.TotalScore, own.LeaderCharacterCardPath);
        if (panel == _questSelectionEntity.rankingEvent) View.rankingEvent.Set(panel);
    }

    /// <summary>Once after the end of a round: his place in it, between the one before him and the one behind.</summary>
    private async Task TellLastRankingAsync(CancellationToken visit)
    {
        if (RankingEvent is not { } ranking || !await _standing.SucceedsAsync(visit)
            || _rankingService.LastResult is not
                { rankingScore: { } own, aroundRankingScores: [var higher, .. var others] } last
            || !_readStateService.SetAlreadyReadRanking(ranking.MasterEventId, last.round)) return;
        await Screen.OpenWith(Screen.rankingChangeModalState, new RankingChangeModalConfig(
            _rankingScoreRepository.CreateModelRankingScore(own),
            _rankingScoreRepository.CreateModelRankingScore(higher),
            others is [var lower, ..] ? _rankingScoreRepository.CreateModelRankingScore(lower) : null,
            own.rank, ranking.IsRankingHalfParty)).ClosedAsync(visit);
    }

    private (string Amount, string? Icon) WalletOf(long pointId) => _pointRepository.GetSync(pointId) is { } wallet
        ? (Wording.Culture.Number(wallet.CurrentQuantity), wallet.IconPath)
        : ("0", null);

    private void OpenEventNotice() =>
        Screen.OpenPage(AnnouncementService.GetEventNoticeUrl(Episode.MasterQuestEpisodeId));

    private void GoToEventMissions() =>
        GoTo(Screen.missionState, () => userInfo.currentMissionInfo.OpenAt(MissionCategory.Event));

    private void GoToBingo(int groupId) => GoTo(
        Screen.bingoMissionState, () => Screen.HandOn(new BingoMissionStateConfig { SelectedGroupId = groupId }));

    private Task TellWhyNoBingoAsync(CancellationToken visit) => TellAsync(
        "Quest.Bingo",
        Text(_bingoMissionRepository.GetCurrentByGroupId(Episode.BingoMissionGroupId) is null
            ? "Quest.Bingo.None"
            : "Mission.BingoComplete"),
        visit);

    private void ShowEpBonusCharacters() => Screen.OpenWith(
        Screen.epBonusCharacterModal,
        new EpBonusCharacterModalConfig { MasterQuestEpisodeId = Episode.MasterQuestEpisodeId });
}
