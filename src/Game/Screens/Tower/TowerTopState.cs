using static VkoUI.UITowerQuestConstant;

namespace Tarnel;

/// <summary>The floors of a tower that the player has reached, and the next one.</summary>
public sealed class TowerTopState : FloorsState
{
    [Field] private readonly GraphTemplate questRewardResultModalState = null!, missionRewardReceiveState = null!;
    [Inject] private readonly QuestCampaignRepository _questCampaignRepository = null!;
    [Inject] private readonly TowerFloorRewardRepository _floorRewardRepository = null!;

    private readonly ViewModule<UITowerTopView> _view = new();

    /// <summary>Where the player has left each tab.</summary>
    private readonly Dictionary<QuestChapterDifficulty, int> _focusedIndexTable = [];

    private List<UserQuestChapter> _listed = [];

    /// <summary>None in a tower that isn't split by difficulty.</summary>
    private QuestChapterDifficulty _difficulty;

    private UITowerTopView View => _view.View;

    protected override IRepository[] Needs => [.. base.Needs, _questCampaignRepository, _floorRewardRepository];
    protected override IStateModule[] Modules => [_view];

    protected override void Show()
    {
        _focusedIndexTable.Clear();
        _difficulty = Floors[0].ChapterCategory != QuestChapterCategory.Difficulty ? QuestChapterDifficulty.None
            : Floors.Find(floor => floor.MasterQuestChapterId == Quest.masterQuestChapterId)?.Difficulty
              ?? QuestChapterDifficulty.Normal;
        _view.Handler.FadeIn(0);
        View.Initialize(CreateEntity());
    }

    protected override async Task WelcomeAsync(Response.Quest.Finish? finish, CancellationToken visit)
    {
        var (seen, top) =
            (_readStateService.GetHighestActiveTowerFloor(EpisodeId), Floors.Max(floor => floor.ChapterNumber));
        if (Quest.HasQuestRewardResult) await Open(questRewardResultModalState).ClosedAsync(visit);
        if (!Quest.HasToldGoals && RewardsOf(finish?.towerClearRewardIds) is [_, ..] rewards)
            await OpenWith(missionRewardReceiveState, new MissionRewardReceiveConfig(rewards)).ClosedAsync(visit);
        _readStateService.SetHighestActiveTowerFloor();
        if (top > seen && Floors.Find(floor => floor.ChapterNumber == seen) is { IsCleared: true })
            await TellAsync("General.Notice", _messageRepository.GetMessage("Tower.NewFloorsOpen", top), visit);
    }

    private UITowerTopView.Entity CreateEntity()
    {
        var all =
            Floors.FindAll(floor => _difficulty == QuestChapterDifficulty.None || floor.Difficulty == _difficulty);
        _listed = [.. all.Where(floor => floor.IsUnlocked), .. all.Where(floor => !floor.IsUnlocked).Take(1)];
        var focus = _focusedIndexTable.GetValueOrDefault(
            _difficulty, Math.Max(0, _listed.FindLastIndex(floor => floor.IsUnlocked)));
        return new()
        {
            title = Floors[0].QuestEpisode.EpisodeName,
            period = Floors[0].PeriodLabel,
            exchangeButton = { onClick = () => OpenExchangeShop(ExchangeShopCategory.Tower) },
            rewardInfoButton =
            {
                onClick = () => OpenWith(rewardInformationModalState, _floorRewardRepository.GetByEpisodeId(EpisodeId)),
            },
            focusedDifficulty = UIConstantConverter.ConvertToTowerDifficulty(_difficulty),
            normalTab = { onClick = () => ResetCells(QuestChapterDifficulty.Normal) },
            hardTab = { onClick = () => ResetCells(QuestChapterDifficulty.Hard) },
            veryHardTab = { onClick = () => ResetCells(QuestChapterDifficulty.VeryHard) },
            collection =
            {
                cells = [.. _listed.Select(CreateChapterCell)],
                focusedIndex = focus,
                floorMax = Floors[0].QuestEpisode.TopFloorNumber,
                onClickFocusedCell = index => GoToSortie(_listed[index], QuestViewType.TowerSortie),
                onClickLockedCell = index => TellWhatOpens(_listed[index]),
                onLongTapCell = index => ShowDetails(_listed[index], View.collection),
                onScrollEnd = OnScrollEnd,
            },
        };
    }

    private void TellWhatOpens(UserQuestChapter floor)
    {
        var before = floor.masterChapter.ChapterUnlockValue;
        if (Floors.Find(other => other.MasterQuestChapterId == before) is { ChapterNumber: var number })
            Alert("General.Notice", _messageRepository.GetMessage("Tower.FloorLocked", number), "General.Close");
        else TellOpening(before, "Feature.Tower");
    }

    private void OnScrollEnd(int index)
    {
        if (_listed.ElementAtOrDefault(index) is { IsUnlocked: true } floor) View.enemy.Set(EnemyOf(floor));
    }

    private void ResetCells(QuestChapterDifficulty difficulty)
    {
        _focusedIndexTable[_difficulty] = View.entity.collection.focusedIndex;
        _difficulty = difficulty;
        View.Set(CreateEntity());
        View.collection.SlideIn();
    }

    private XIUITowerQuestCell.Entity CreateChapterCell(UserQuestChapter floor) => new()
    {
        title = floor.QuestTitle,
        floorNumber = floor.ChapterNumber,
        questState = floor.IsCleared ? TowerQuestState.CLEAR
            : floor.IsPlayed || !floor.IsUnlocked ? TowerQuestState.NONE
            : TowerQuestState.NEW,
        staminaIcon = QuestTexts.IconOf(floor.masterEpisode.StaminaType),
        staminaAmount = _questCampaignRepository.GetConsumeStamina(floor.masterChapter),
        reward = PromiseOf(floor),
        clearRank = UIConstantConverter.ConvertToTowerClearRank(floor.QuestTimeRank),
        difficulty = UIConstantConverter.ConvertToTowerDifficulty(floor.Difficulty),
        isPlayable = floor.IsUnlocked,
        archivedMissionNum = floor.questMissions.Count(mission => mission.isCleared),
        recommendCombatPower = floor.RecommendCombatPower,
        recommendCombatPowerReachedCount = floor.RecommendCombatPowerReachedCount,
    };
}
