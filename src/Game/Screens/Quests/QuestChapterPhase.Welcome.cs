namespace Tarnel;

// What the chapters tell after a quest: its rewards, a piece of the episode's gem, and what has opened.
public sealed partial class QuestChapterPhase
{
    private const double RewardModalWaitTime = 0.5;

    public async Task WelcomeToChaptersAsync(CancellationToken visit)
    {
        await ShowRewardsAsync(visit);
        if (_locks.GetQuestChapterMessageLabelClearOnce() is [_, ..] label)
            await TellOfFirstClearAsync(label, visit);
        int? released = null;
        if (_questSelectionEntity.isMemoryGemReleased)
        {
            await ShowMemoryGemReleaseAnime(visit);
            if (_isQuestEpisodeCleared) released = Screen.GetEpisodeReleaseAnimeIndex();
        }

        if (_isQuestEpisodeCleared && released is not < 0) await Screen.BackToQuestEpisode(visit, released);
        else await TellNewsAsync(visit);
        if (Phase == QuestViewType.QuestChapterSelect && Quest.IsEvent && EventTips is { } tips)
            await container!.Resolve<UITutorialModalPresenter>().ShowIfNeedAsync(tips, Screen).During(visit);
        if (Phase == QuestViewType.QuestChapterSelect) await TellLastRankingAsync(visit);
    }

    /// <summary>
    /// Who joins with a first clear is seen with what is told of it, also where the player comes only later, by way of
    /// another chapter.
    /// </summary>
    private Task TellOfFirstClearAsync(string label, CancellationToken visit)
    {
        var chapter = _questChapterRepository.GetsSync(
            chapter => chapter.GetQuestChapterMessageLabel(MessageViewType.ClearOnce) == label).FirstOrDefault();
        var rewards = _rewardLoader.LoadRewards(chapter?.masterChapter.FirstClearMasterRewardGroupId ?? 0);
        if (rewards.Find(static reward => reward.RewardType == RewardType.Character) is not { } friend)
            return TellAsync("General.Notice", Text(label), visit);
        return Screen.OpenWith(Screen.rewardObtainModalState, new UIRewardObtainModal.Entity
        {
            titleTerm = "Quest.Joins.Title",
            rewardName = friend.Name,
            reward = friend.ToThumbnailEntity(),
            card = friend.Thumb,
            text = Text(label),
        }).ClosedAsync(visit);
    }

    private Task TellNewsAsync(CancellationToken visit)
    {
        var news = new QuestNews(_locks, messages);
        var text = news.OfAbyss() + news.OfDifficulties() + news.OfDungeons() + news.OfHome();

        // Who has come to the end of the story is shown where it goes on.
        return _isQuestEpisodeCleared && OpenerOf(QuestChapterDifficulty.Hard) is not null
            ? LeadToAsync(QuestChapterDifficulty.Hard, text, visit)
            : TellAsync("General.Notice", text, visit);
    }

    private MasterTutorialIds? EventTips => Episode.EventType switch
    {
        QuestEventType.Scenario => MasterTutorialIds.DoneTutorialEventScenario,
        QuestEventType.Break => MasterTutorialIds.DoneTutorialEventBreak,
        QuestEventType.Ranking => MasterTutorialIds.DoneTutorialEventRanking,
        QuestEventType.BossRush => MasterTutorialIds.DoneTutorialEventBossRush,
        _ => null,
    };

    private async Task ShowRewardsAsync(CancellationToken visit)
    {
        if (Quest.HasQuestRewardResult)
        {
            await Screen.Open(Screen.questRewardResultModalState).ClosedAsync(visit);
        }
        else if (!Quest.HasToldFirstClear
                 && Quest is { finish: { isFirstCleared: true } finish, selectedChapter: { } chapter }
                 && _rewardLoader.LoadRewards(chapter.FirstClearMasterRewardGroupId, finish.reward) is [var first, ..])
        {
            await HoldAsync(Wait.RealSeconds(RewardModalWaitTime), visit);
            await ShowRewardObtainModal(first, "Quest.ReceivedFirstClearReward", visit);
        }
    }

    /// <summary>Keeps the list still meanwhile.</summary>
    private async Task HoldAsync(Task wait, CancellationToken visit)
    {
        View.SetTouchEnable(false);
        await wait.During(visit);
        View.SetTouchEnable(true);
    }

    private Task ShowRewardObtainModal(RewardInfo reward, string message, CancellationToken visit) => Screen.OpenWith(
        Screen.rewardObtainModalState,
        new UIRewardObtainModal.Entity
        {
            rewardName = reward.CreateLongName(),
            reward = reward.ToThumbnailEntity(),
            text = Text(message),
        }).ClosedAsync(visit);

    private async Task ShowMemoryGemReleaseAnime(CancellationToken visit)
    {
        var (view, gem) = (View, _questSelectionEntity.memoryGem);
        await HoldAsync(Wait.RealSeconds(RewardModalWaitTime), visit);
        await HoldAsync(VisitWaits.Until(Release, visit), visit);
        if (gem.startIndex >= gem.divisionNumber
            && _rewardLoader.CreateReward(RewardType.MemoryGem, Episode.MasterMemoryGemId, 1) is { } whole)
        {
            await ShowRewardObtainModal(whole, "Quest.ReceivedMemory", visit);
        }

        _questSelectionEntity.isMemoryGemReleased = false;
        view.ShowPreview();

        void Release(Action done)
        {
            gem.onReleased = done;
            view.memoryGem.Release();
        }
    }
}
