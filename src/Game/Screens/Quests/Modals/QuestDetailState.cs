namespace Tarnel;

/// <summary>Tells all about the selected chapter.</summary>
public sealed class QuestDetailState : ModalState<UIQuestDetailsModal>
{
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly EnemyLoader _enemyLoader = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    private UserQuestChapter _chapter = null!;
    private StageEnemyData[] _enemies = [];

    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(LoadAsync)];

    protected override void Show()
    {
        var (master, isAbyss) = (_chapter.masterChapter, _chapter.QuestEpisode.IsAbyss);
        var drops = _enemies.Select(enemy => enemy.questDropGroupId).Distinct()
            .SelectMany(group => _rewardLoader.LoadQuestDrops(group))
            .DistinctBy(drop => drop.CreateLongNameWithoutQuantity());
        view.Initialize(new UIQuestDetailsModal.Entity
        {
            heading = XIUIQuestHeading.EntityOf(_chapter),
            questMode = isAbyss ? UIQuestConstant.QuestContentType.ABYSS : UIQuestConstant.QuestContentType.NORMAL,
            missions = isAbyss ? [] : Array.ConvertAll(_chapter.questMissions, CellOf),
            clearTime = ClearTimes(),
            firstRewards = CellsOf(
                _rewardLoader.LoadRewards(master.FirstClearMasterRewardGroupId).Take(1), _chapter.IsCleared),
            clearRewards = CellsOf(_rewardLoader.LoadRewards(master.ClearMasterRewardGroupId)),
            enemies = [.. _enemies.Select(enemy => enemy.enemyId).Distinct().Select(_enemyLoader.CellOf)],
            dropItems = CellsOf(drops),
            closeButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    private static XIUIQuestDetailsMission.Entity CellOf(UserQuestMission mission) =>
        new() { achieveIcon = mission.isCleared ? 1 : 0, description = mission.description };

    private async Task LoadAsync()
    {
        await _rewardLoader.LoadMasterData();
        _chapter = await _questChapterRepository.Get(_userInfo.currentQuestInfo.masterQuestChapterId)
                   ?? throw new InvalidOperationException("No chapter is selected");
        _enemies = [.. (await _enemyLoader.LoadStageEnemies(_chapter)).SelectMany(stage => stage.stageEnemyDatas)];
    }

    private XIUIQuestDetailsClearTime.Entity ClearTimes()
    {
        return _chapter.masterQuestTimeRank is not { } times ? new() : new()
        {
            conditionS = Within(times.RankSTime),
            conditionA = Within(times.RankATime),
            conditionB = Within(times.RankBTime),
            conditionC = _messageRepository.GetMessage("Quest.ClearRankConditionTimeOver", times.RankBTime),
        };

        string Within(int seconds) => _messageRepository.GetMessage("Quest.ClearRankConditionTimeLeft", seconds);
    }

    private XIUIQuestDetailsReward.Entity[] CellsOf(IEnumerable<RewardInfo> rewards, bool isCleared = false) =>
    [
        .. rewards.Select(reward => new XIUIQuestDetailsReward.Entity
        {
            thumbnail = reward.ToThumbnailEntity(() => ShowDetails(reward)),
            name = reward.CreateLongName(),
            isCleared = isCleared,
        }),
    ];

    private void ShowDetails(RewardInfo reward) => OpenWith(
        itemDetailsModalState,
        _rewardLoader.CreateItemDetailsModalEntity(reward, null, showAmount: true));
}
