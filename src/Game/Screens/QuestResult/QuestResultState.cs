using ResultType = VkoUI.UIQuestResultBase.ResultType;

namespace Tarnel;

/// <summary>Closes a quest: what every result tells, and the views that tell it.</summary>
public abstract class QuestResultState<TView> : OutGameScreenState where TView : UIQuestResultBase
{
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;
    [Field] private readonly GraphTemplate questRewardResultModalState = null!, missionRewardReceiveState = null!;

    [Inject] protected readonly QuestResultRecords _records = null!;
    [Inject] protected readonly RewardLoader _rewardLoader = null!;
    [Inject] protected readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;

    protected readonly ViewModule<TView> _view = new();
    private readonly ViewModule<UIRankUpView> _rankUpView = new();
    private readonly ViewModule<UIMessageBar> _messageBar = new();

    protected QuestInfo Quest => _userInfo.currentQuestInfo;
    protected TView View => _view.View;
    protected bool IsWin => Quest.BattleResultData.IsCleared;

    /// <summary>A result tells it as the player leaves, so no series is held up.</summary>
    protected override bool IsIdle => false;

    protected override IRepository[] Needs => [.. _records.Repositories];
    protected override IStateModule[] Modules => [_view, _rankUpView, _messageBar];

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (World.IsClosing) return;
        _rewardLoader.OnClickThumbnail = null;
        _userInfo.currentMissionInfo.ClearSelectedMission();
        if (IsWin) return;
        SoundManager.Instance.StopSe();
        SoundManager.Instance.StopBGM();
    }

    /// <summary>
    /// Tells what the pages have no place for, before the player leaves: the goals that he has reached, a tower's reward,
    /// and what went to the present box.
    /// </summary>
    protected async Task TellRestAsync(CancellationToken visit)
    {
        if (Quest.HasQuestRewardResult) await Open(questRewardResultModalState).ClosedAsync(visit);
        if (!Quest.HasToldGoals && Quest.finish?.towerClearRewardIds is [_, ..] floor)
        {
            List<RewardInfo> rewards = [.. floor.SelectMany(id => _rewardLoader.LoadRewards(id))];
            await OpenWith(missionRewardReceiveState, new MissionRewardReceiveConfig(rewards)).ClosedAsync(visit);
        }
        Quest.TellGoals();
        if (TellLeftovers() is { } notice) await notice.ClosedAsync(visit);
    }

    /// <summary>Adds what all results have: the quest, how it ended, and how the player has grown.</summary>
    protected TEntity Complete<TEntity>(
        TEntity entity, UserQuestChapter chapter, Response.Quest.Finish finish, BeforeFinish before)
        where TEntity : UIQuestResultBase.Entity
    {
        var (rankUp, proficiency) = (_records.CreateRankUp(before), _records.CreateProficiencyTexts(before));
        entity.resultType = IsWin ? ResultType.WIN : Quest.isTimeOver ? ResultType.TIME_OVER : ResultType.FAILED;
        (entity.questTitle, entity.difficulty) = (chapter.QuestTitle, chapter.DifficultyForUI);
        entity.background = chapter.masterChapter.PreviewObjectBg;
        entity.card = _records.OwnMembers(finish).FirstOrDefault() is { Thumbnail: var leader }
            ? $"{leader}/{(IsWin ? "portrait" : "lost")}"
            : null;
        (entity.isRankUp, entity.isProficiencyUp) = (rankUp is not null, proficiency.Count > 0);
        entity.onRequestRankUpView = () => ShowRankUp(rankUp!);
        entity.onRequestProficiencyUpView =
            () => Tell(UIMessageBar.MessageType.Proficiency, proficiency, View.ResumeStream);
        Quest.TellFirstClear();
        _rewardLoader.OnClickThumbnail = reward =>
            OpenWith(itemDetailsModalState, _rewardLoader.CreateItemDetailsModalEntity(reward, null, showAmount: true));
        return entity;
    }

    /// <summary>Takes the battle items that have run out from all parties.</summary>
    protected Task UpdatePartyBattleItem() => _partyDomainService.RemoveBattleItemsAsync(
    [
        .. _itemRepository.GetsSync(item => item is { ItemCategory: ItemCategory.Battle, Quantity: < 1 })
            .Select(item => item.MasterId),
    ]);

    protected void Tell(UIMessageBar.MessageType type, List<string> texts, Action? finished = null) =>
        _messageBar.View.Initialize(new() { messageType = type, messageList = texts, onFinished = finished });

    /// <summary>Says how the news of a new rank is closed.</summary>
    protected virtual void LetRankUpClose(UIRankUpView view, UIRankUpView.Entity entity) =>
        entity.touchCover.onClick = view.Out;

    private void ShowRankUp(UIRankUpView.Entity entity)
    {
        var view = _rankUpView.View;
        view.AddOutAnimationFinishCallBack(View.ResumeStream);
        LetRankUpClose(view, entity);
        view.Initialize(entity);
    }
}
