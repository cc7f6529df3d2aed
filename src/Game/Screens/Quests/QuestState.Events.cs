/*
 * Builds the panels that an event or a ranking adds to the chapter list. SetEventPanel and
 * SetRankingPanel read the selected episode and write into the shared _questSelectionEntity, and
 * each returns early, leaving it alone, where its kind doesn't apply. The buttons get handlers
 * that leave for another screen or open a page or modal over this one. A ranking panel is complete
 * except for the player's own place, which ShowStandingAsync fetches and adds afterwards.
 */
using EventType = VkoUI.UIQuestConstant.EventType;

namespace Tarnel;

// The panels that events and rankings put beside their chapters.
public sealed partial class QuestState
{
    [Field] private readonly StateLink? missionState = null, bingoMissionState = null;
    [Field] private readonly StateLink? rankingConfirmState = null, rankingPartyFormationState = null;
    [Field] private readonly GraphTemplate enemyHintModalState = null!, epBonusCharacterModal = null!;

    [Inject] private readonly EventRepository _eventRepository = null!;
    [Inject] private readonly RankingService _rankingService = null!;
    [Inject] private readonly RankingScoreRepository _rankingScoreRepository = null!;
    [Inject] private readonly BingoMissionRepository _bingoMissionRepository = null!;
    [Inject] private readonly ExchangeShopRepository _exchangeShopRepository = null!;
    [Inject] private readonly QuestBonusRepository _questBonusRepository = null!;

    /// <summary>
    /// Looked up again on each read, so it follows the selected episode. An event that isn't a
    /// ranking gives null, just like no event; the sortie relies on that to choose between ranking
    /// parties and ordinary ones.
    /// </summary>
    private ModelEvent? RankingEvent =>
        _eventRepository.GetEventByQuestEpisodeId(Quest.SelectedMasterEpisodeId) is { IsRanking: true } some
            ? some
            : null;

    private void SetEventPanel()
    {
        // Both point ids must be set, because the panel shows a normal and a hard wallet; if
        // either is 0, the whole panel is left out.
        if (!Quest.IsEvent || Episode.EventPointId == 0 || Episode.HardEventPointId == 0) return;
        var (entity, episodeId) = (_questSelectionEntity, Episode.MasterQuestEpisodeId);
        var (isBossRush, sheets) = (Quest.IsBossRushEvent, Episode.BingoMissionGroupId);
        var page = isBossRush
            ? AnnouncementService.HowToPlayBossRushEventNoticeUrl
            : AnnouncementService.HowToPlayEventNoticeUrl;
        // The cast keeps the number as it is, so the episode's event types and the view's must
        // agree in their values. A boss rush bypasses it.
        entity.eventType = isBossRush ? EventType.SCENARIO_EVENT : (EventType)Episode.EventType;
        // One mission of the event category is enough; it need not belong to this event.
        entity.isMissionButtonEnabled =
            _missionRepository.GetSync(mission => mission.MissionCategory == MissionCategory.Event) is not null;
        // A group id of 0 means no bingo, and the repository isn't asked.
        entity.isBingoMissionButtonEnabled =
            sheets != 0 && _bingoMissionRepository.GetCurrentActiveByGroupId(sheets) is not null;
        // The wallets and the shop handler are set through panel further down, so it has to stay
        // the object that entity.questEvent holds. The period comes from the first chapter, so the
        // chapter list must not be empty here.
        var panel = entity.questEvent = new()
        {
            eventLogo = Episode.MasterQuestLogoPath,
            openAt = _userQuestChapterList[0].PeriodLabel,
            howToPlayButton = { onClick = () => OpenPage(page) },
            eventDetailsButton = { onClick = OpenEventNotice },
            missionButton = { onClick = GoToEventMissions },
            bingoButton = { onClick = () => GoToBingo(sheets) },
            displayHintButton = isBossRush,
            hintButton = { onClick = ShowEnemyHintModalState },
            displayEpBonusButton = _questBonusRepository.ExistsQuestBonus(episodeId),
            epBonusButton = { onClick = ShowEpBonusCharacters },
        };
        (panel.normalEventPoint, panel.normalEventIcon) = WalletOf(Episode.EventPointId);
        (panel.hardEventPoint, panel.hardEventIcon) = WalletOf(Episode.HardEventPointId);
        // Only a shop that takes the normal points is looked for; without one the button gets no
        // handler.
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
            howToPlayButton = { onClick = () => OpenPage(AnnouncementService.HowToPlayRankingEventNoticeUrl) },
            eventDetailsButton = { onClick = OpenEventNotice },
            missionButton = { onClick = GoToEventMissions },
            eventName = Episode.Name,
            isLockOrganizationButton = !ranking.IsActive,
            organizationButton = { onClick = () => Leave(rankingPartyFormationState) },
            rankingButton = { onClick = () => Leave(rankingConfirmState) },
        };
        // Not awaited, so the panel doesn't wait for the server. The panel is passed along so that
        // a late answer can tell whether it is still the current one.
        ShowStandingAsync(ranking, _questSelectionEntity.rankingEvent, token).Forget("The player's place");
    }

    private async Task ShowStandingAsync(
        ModelEvent ranking, XIUIQuestSelectionRankingEvent.Entity panel, CancellationToken visit)
    {
        // The request's own result isn't used: the score is read from the repository afterwards,
        // so this must have ended first.
        await _rankingService.GetRankingListAsync(ranking.MasterEventId, isSelfOnly: true, 0).During(visit);
        // A player without a score keeps the panel as it was built.
        if (_rankingScoreRepository.GetSyncSelfRankingScore(ranking.MasterQuestEpisodeId) is not { } own) return;
        (panel.nowRanking, panel.highScore, panel.character) = (own.Rank, own.TotalScore, own.LeaderCharacterCardPath);
        // If another panel was built during the request, only the old entity has been changed and
        // the view is left alone.
        if (panel == _questSelectionEntity.rankingEvent) _chapters.View.rankingEvent.Set(panel);
    }

    /// <summary>
    /// A missing wallet reads "0" without an icon. The format groups thousands by the culture's
    /// separator, so 12345 becomes "12,345" where that is a comma, and an empty wallet still shows
    /// "0".
    /// </summary>
    private (string Amount, string? Icon) WalletOf(long pointId) => _pointRepository.GetSync(pointId) is { } wallet
        ? (wallet.CurrentQuantity.ToString("#,0", Wording.Culture), wallet.IconPath)
        : ("0", null);

    private void OpenEventNotice() => OpenPage(AnnouncementService.GetEventNoticeUrl(Episode.MasterQuestEpisodeId));

    private void GoToEventMissions() =>
        Leave(missionState, () => _userInfo.currentMissionInfo.MissionCategory = MissionCategory.Event);

    private void GoToBingo(int groupId) =>
        Leave(bingoMissionState, () => HandOn(new BingoMissionStateConfig { SelectedGroupId = groupId }));

    private void ShowEpBonusCharacters() => OpenWith(
        epBonusCharacterModal, new EpBonusCharacterModalConfig { MasterQuestEpisodeId = Episode.MasterQuestEpisodeId });

    private void ShowEnemyHintModalState()
    {
        // The pattern fails for a missing chapter as well as for one without a battle, and then
        // the button does nothing.
        if (_userQuestChapter is { IsBattleType: true, MasterQuestChapterId: var id })
            OpenWith(enemyHintModalState, new EnemyHintModalConfig { MasterQuestChapterId = id });
    }
}
