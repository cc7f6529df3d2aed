namespace Tarnel;

/// <summary>What the screens of tower and abyss share: the floors and their enemies, and the ways on.</summary>
public abstract class FloorsState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!, nextState = null!, exchangeShopState = null!;
    [Field] private readonly GraphTemplate questDetailModalState = null!;
    [Field] protected readonly GraphTemplate rewardInformationModalState = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly ExchangeShopRepository _exchangeShopRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] protected readonly ReadStateService _readStateService = null!;
    [Inject] protected readonly EnemyLoader _enemyLoader = null!;
    [Inject] protected readonly RewardLoader _rewardLoader = null!;

    private Dictionary<UserQuestChapter, List<StageEnemies>> _enemies = [];

    /// <summary>Those that are released, in the order of the table.</summary>
    protected List<UserQuestChapter> Floors { get; private set; } = [];

    protected QuestInfo Quest => _userInfo.currentQuestInfo;
    protected long EpisodeId => Quest.SelectedMasterEpisodeId;
    protected virtual bool IsOpen => Floors.Exists(floor => floor.IsActive);

    private RootState Root => field ??= Object.GetAbove<RootState>()!;

    protected abstract void Show();

    /// <summary>Tells the news, when the screen is uncovered.</summary>
    /// <param name="finish">Of the floor that has just been played.</param>
    protected abstract Task WelcomeAsync(Response.Quest.Finish? finish, CancellationToken visit);

    protected override IRepository[] Needs => [_questChapterRepository, _exchangeShopRepository, _messageRepository];

    protected sealed override async Task RunAsync(CancellationToken visit)
    {
        await Task.WhenAll(_rewardLoader.LoadMasterData(), _readStateService.Prepare()).During(visit);
        Floors =
            [.. _questChapterRepository.GetsSync(floor => floor.MasterQuestEpisodeId == EpisodeId && floor.IsActive)];
        // The quest screen knows the way to the sale.
        if (!IsOpen || _userInfo.IsBattleResultEquipmentSell)
        {
            ForgetTheFloor();
            Follow(backState);
            return;
        }
        SoundManager.Instance.PlayQuestBGM((int)Quest.gameMode);
        Quest.SetConfirmedQuestEpisode(EpisodeId, _questDomainService.GetConfirmQuestChapters(EpisodeId).Count());
        await LoadFloorsAsync(visit);
        Show();
        if (Root.IsShowingLoading()) Root.CloseLoading();
        await UncoverAsync(() => Leave(backState, ForgetTheFloor), visit);
        Act(TellNewsAsync);
    }

    protected StageEnemyData? BossOf(UserQuestChapter floor) =>
        _enemies[floor].LastOrDefault()?.stageEnemyDatas.Find(enemy => _enemyLoader.IsBoss(enemy.enemyId));

    protected XIUIFloorEnemy.Entity EnemyOf(UserQuestChapter floor)
    {
        var (paths, isBoss) = _enemyLoader.GetPreview(_enemies[floor]);
        var all = _enemies[floor].SelectMany(stage => stage.stageEnemyDatas).Select(enemy => enemy.enemyId);
        return new()
        {
            unitPreview = paths.FirstOrDefault(),
            isBoss = isBoss,
            scaleFactor = floor.masterChapter.PreviewObjectScaleFactor,
            enemyBackground = floor.masterChapter.PreviewObjectBg,
            enemyAttributeType = { attributeNumList = _enemyLoader.LoadQuestEnemyAttribute(all).Attributes },
        };
    }

    protected List<RewardInfo> FirstRewardsOf(UserQuestChapter floor, Struct.Reward? given = null) =>
        _rewardLoader.LoadRewards(floor.masterChapter.FirstClearMasterRewardGroupId, given);

    protected XIUIThumbnail.Entity PromiseOf(UserQuestChapter floor) =>
        !floor.IsCleared && FirstRewardsOf(floor) is [var first, ..] ? first.ToThumbnailEntity() : new();

    protected List<RewardInfo> RewardsOf(long[]? groupIds) =>
        [.. (groupIds ?? []).SelectMany(id => _rewardLoader.LoadRewards(id))];

    protected void GoToSortie(UserQuestChapter floor, QuestViewType sortie) => Act(async visit =>
    {
        if (!floor.IsUnlocked) return;
        if (!floor.IsActive || !IsOpen)
        {
            await TellAsync("General.Notice", _messageRepository.GetMessage("Quest.ExpiredRelease"), visit);
            await LeaveAsync(backState, visit, ForgetTheFloor);
            return;
        }
        await _questDomainService.SetupQuestInfo(floor.MasterQuestChapterId).During(visit);
        _userInfo.ChangeQuestMode(UIBattleConstant.GameMode.SINGLE);
        Root.nextScenePath = Quest.nextScenePath;
        await LeaveAsync(nextState, visit, () => Quest.Show(sortie));
    });

    protected void ShowDetails(UserQuestChapter floor, FloorList list)
    {
        if (IsActing) return;
        list.AbortDrag();
        Quest.Select(floor);
        Open(questDetailModalState);
    }

    protected void OpenExchangeShop(ExchangeShopCategory category)
    {
        if (_exchangeShopRepository.GetSync(some => some.Category == category && some.IsActive) is { } shop)
            Leave(exchangeShopState, () => _userInfo.SelectExchangeShop(shop.MasterExchangeShopId));
        else Alert("General.Notice", "Error.ExchangeExpired", "General.Close");
    }

    protected Task TellAsync(string title, string message, CancellationToken visit) =>
        Alert(title, message).ClosedAsync(visit);

    /// <summary>So that scrolling waits for nothing. A background that can't be loaded holds nothing up.</summary>
    private async Task LoadFloorsAsync(CancellationToken visit)
    {
        var backgrounds = Floors.Select(floor => floor.masterChapter.PreviewObjectBg!).Distinct()
            .Select(address => PrimitiveAssetLoader<Sprite>.Instantiate(address)).ToList();
        visit.Register(() => backgrounds.ForEach(loader => loader.Unload()));
        var pictures = Task.WhenAll(backgrounds.Select(loader => loader.UseAsync()));
        var enemies = await Task.WhenAll(Floors.Select(_enemyLoader.LoadStageEnemies)).During(visit);
        _enemies = Floors.Zip(enemies).ToDictionary();
        await Task.WhenAny(pictures).During(visit);
    }

    private async Task TellNewsAsync(CancellationToken visit)
    {
        // The result's way home leaves the finish of any quest behind.
        if (Quest.finish?.questChapter?.masterQuestEpisodeId != EpisodeId) Quest.ClearFinish();
        try
        {
            await WelcomeAsync(Quest.finish, visit);
        }
        finally
        {
            Quest.ClearFinish();
        }
    }

    private void ForgetTheFloor()
    {
        Quest.ClearSelectedChapter();
        Quest.Show(QuestViewType.EpisodeSelect);
    }
}
