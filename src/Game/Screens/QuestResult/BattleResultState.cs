using static VkoUI.UIQuestResultView;

namespace Tarnel;

/// <summary>
/// Closes a quest that was played alone: reports it to the server, tells what it has brought, and leads to the
/// chapters, home, or into the same quest again. It is entered under a black cover.
/// </summary>
public sealed partial class BattleResultState : QuestResultState<UIQuestResultView>, IBackKeyScreen
{
    private const double RankUpSecondsInAutoRepeat = 2;

    [Inject] private readonly AutoRepeatSeries _series = null!;
    [Inject] private readonly RewardSale _sale = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly EventRepository _eventRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;

    private ModelEvent? RankingEvent =>
        _eventRepository.GetEventByQuestEpisodeId(Quest.SelectedMasterEpisodeId) is { IsRanking: true } ranked
            ? ranked
            : null;

    BackKeyAnswer IBackKeyScreen.BackKeyAnswer => BackKeyAnswer.NotSupported;

    protected override IRepository[] Needs => [.. base.Needs, .. _series.Repositories, _eventRepository];
    protected override IStateModule[] Modules => [.. base.Modules, _rankingView];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _tutorialFlagManager.SaveFlag11().During(visit);
        if (Quest.selectedEpisode?.EpisodeType == QuestEpisodeType.Tutorial)
        {
            await LeaveTutorialAsync(visit);
            return;
        }
        _userInfo.SetLastPlayed(Quest.masterQuestChapterId);
        _userInfo.SelectStamina(Quest.selectedEpisode!.StaminaType);
        await _rewardLoader.LoadMasterData().During(visit);

        var before = _records.TakeStock(Quest.masterQuestChapterId);
        var usedSupporter = _userInfo.currentPartyInfo.questFriendSupporterInfo.isSupportUserId;
        var finish = await FinishAsync(visit);
        var entity = await CreateEntityAsync(finish, before).During(visit);
        SetCallback(entity, visit);
        // Who has left the fight to the others doesn't lack levels.
        if (Quest.BattleResultData.HasStoodBack) entity.onRequestFailedHintModal = null;
        View.Set(entity);
        var whyNotAgain = usedSupporter ? "Quest.Result.SupporterOnce" : _series.UsedUpLabel;
        View.retryButton.isLock = whyNotAgain is not null;
        View.retryButton.uiButton.onRefusedClick =
            whyNotAgain is null ? null : () => Alert("General.Notice", whyNotAgain, "General.Close");
        if (entity.isAutoRepeat) ShowAutoRepeatProgress();
        Root.CloseLoading();
        uiFade.FadeOutToBlack(UIConstant.FADE_DURATION);
        PlayMusic(finish);
        await ShowRankingAsync(finish.ranking, visit);
        // A series would else pay for its next run, unseen.
        visit.Register(new WatchedTime().Dispose);
        View.In();
    }

    protected override void LetRankUpClose(UIRankUpView view, UIRankUpView.Entity entity)
    {
        if (View.entity.isAutoRepeat) Guard(CloseByItselfAsync);
        else base.LetRankUpClose(view, entity);

        async Task CloseByItselfAsync(CancellationToken visit)
        {
            await Wait.Seconds(RankUpSecondsInAutoRepeat, visit);
            view.Out();
        }
    }

    private async Task<Response.Quest.Finish> FinishAsync(CancellationToken visit)
    {
        var result = Quest.BattleResultData;
        result.Stories = [.. result.Stories.Union(_userInfo.questStoryLogList)];
        RankingEvent?.CompleteScore(Quest.masterQuestChapterId, result);
        var finish =
            await _questDomainService.RequestQuestFinishAsync(Quest.masterQuestChapterId, result).During(visit);

        // Only now: until the server has answered, the run can still be taken up again.
        BattleDataStore.ClearDataStore();
        UnreportedWin.Forget();
        _userInfo.questStoryLogList.Clear();
        _userInfo.currentPartyInfo.questFriendSupporterInfo.Clear();
        return Quest.Finish(finish);
    }

    private async Task<Entity> CreateEntityAsync(Response.Quest.Finish finish, BeforeFinish before)
    {
        var chapter = _questChapterRepository.Require(Quest.masterQuestChapterId);
        var entity = Complete(new Entity(), chapter, finish, before);
        if (entity.isRankUp) AdjustSDKManager.RankTrackEvent(_userStatusRepository.GetUserStatus().Level);
        entity.contentType =
            Quest.IsAbyss ? UIQuestConstant.QuestContentType.ABYSS : UIQuestConstant.QuestContentType.NORMAL;
        entity.playerStats = _records.CreatePlayerStats(chapter, finish, before, Quest.BattleResultData.ClearTime);
        entity.hint = RankingEvent is not null ? _messageRepository.GetMessage("Event.Ranking.NoScore")
            : Quest.BattleResultData.HasStoodBack ? _messageRepository.GetMessage("Quest.Result.StoodBack")
            : chapter.masterChapter.Tips ?? "";
        entity.isBoostItemOn = _userInfo.currentPartyInfo.EnabledBoostItem;
        entity.isAutoRepeat = Quest.AutoRepeatPlay != AutoRepeatPlayCondition.None;
        var run = new AutoRepeatRun(IsWin, Quest.BattleResultData.ClearTime);
        if (IsWin)
        {
            (entity.reward, var bonusNormal, var bonusHard) = await _records.CreateRewardAsync(chapter, finish, before);
            run = run with
            {
                Gold = finish.lucre,
                ClearRewards = _rewardLoader.LoadQuestClearRewards(finish.clearRewardIds, finish.reward),
                Drops = _records.LoadOtherRewards(chapter, finish, before),
                BonusNormalEventPoint = bonusNormal,
                BonusHardEventPoint = bonusHard,
            };
        }
        if (run.ClearRewards is [var reward, ..]) OfferSale(reward, entity.reward.clearReward.rewardItem);
        if (entity.isAutoRepeat) _series.Count(run, _records.HasAnyReachedLevelMax(finish, before));
        return entity;
    }

    private void OfferSale(RewardInfo reward, XIUIQuestResultClearRewardItem.Entity entity)
    {
        _sale.Offer(reward, entity, this);
        var gold = Gold();
        token.Register(World.Messages.Subscribe<SoldRewardItemEvent>(sold =>
        {
            entity.isSold |= sold.RewardInfo == reward;
            View.reward.clearReward.rewardItem.UpdateRewardItem();
            View.reward.goldReward.CountPossession(gold, gold = Gold());
        }).Dispose);

        int Gold() => _pointRepository.GetGoldSync()?.CurrentQuantity ?? 0;
    }

    private void PlayMusic(Response.Quest.Finish finish)
    {
        if (!IsWin) return;
        SoundManager.Instance.PlayBattleResultBGM();
        if (_records.OwnMembers(finish).FirstOrDefault() is { } leader)
            SoundManager.Instance.PlayClearResultVoice(leader.SoundId);
    }
}
