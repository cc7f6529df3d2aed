using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

/// <summary>The second phase: the chapters of the selected episode, and the ways on from one of them.</summary>
public sealed partial class QuestChapterPhase : QuestPhase<UIQuestSelectionView>
{
    [Inject] private readonly UserQuestEpisodeTicketRepository _userQuestEpisodeTicketRepository = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly MissionRepository _missionRepository = null!;
    [Inject] private readonly FeatureLockService _locks = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly EnemyLoader _enemyLoader = null!;

    private readonly Dictionary<string, PrimitiveAssetLoader<Sprite>> _bgLoaders = [];
    private List<UserQuestChapter> _userQuestChapterList = [];
    private UIQuestSelectionView.Entity _questSelectionEntity = null!;

    /// <summary>The one in focus.</summary>
    private UserQuestChapter? _userQuestChapter;

    private LimitedPlays Plays => field ??= container!.Create<LimitedPlays>(this);

    public override IEnumerable<IRepository> Repositories =>
    [
        .. base.Repositories, _questChapterRepository, _itemRepository, _pointRepository, _missionRepository,
        _userQuestEpisodeTicketRepository, _bingoMissionRepository, _exchangeShopRepository,
    ];

    public IReadOnlyList<UserQuestChapter> All => _userQuestChapterList;

    /// <summary>False where no episode is selected.</summary>
    public bool QuestSelectionInitialize()
    {
        if (Quest.selectedEpisode is not { MasterQuestEpisodeId: var episodeId }) return false;
        _userQuestChapterList =
        [
            .. _questChapterRepository.GetsSync(chapter =>
                chapter.MasterQuestEpisodeId == episodeId && chapter.masterChapter.Isvisible != 0
                && chapter.IsUnlocked && !chapter.HasEnded && CheckPlayMode(chapter)),
        ];
        Quest.SetConfirmedQuestEpisode(episodeId, _questDomainService.GetConfirmQuestChapters(episodeId).Count());
        return true;
    }

    private bool CheckPlayMode(UserQuestChapter chapter) => Quest.gameMode switch
    {
        GameMode.SINGLE => chapter.Allows(PlayModeType.Solo),
        GameMode.MULTI => chapter.Allows(PlayModeType.Multi),
        _ => true,
    };

    private bool IsForRooms(UserQuestChapter chapter) =>
        Quest.gameMode == GameMode.MULTI || (chapter.Allows(PlayModeType.Multi) && !_locks.IsMultiLocked());

    /// <summary>So that scrolling never waits for a background. One that can't be loaded holds nothing up.</summary>
    public Task LoadBg(CancellationToken visit)
    {
        var missing = _userQuestChapterList.Select(chapter => chapter.masterChapter.PreviewObjectBg).OfType<string>()
            .Except(_bgLoaders.Keys).ToList();
        foreach (var address in missing) _bgLoaders[address] = PrimitiveAssetLoader<Sprite>.Instantiate(address);
        var loads = missing.Select(address => _bgLoaders[address].UseAsync());
        return Task.WhenAny(Task.WhenAll(loads)).During(visit);
    }

    public void QuestSelectionIn()
    {
        Phase = QuestViewType.QuestChapterSelect;
        SetSelection();
        var view = Show();
        view.Initialize(_questSelectionEntity);
        LockTab(view.hardTab, QuestChapterDifficulty.Hard);
        LockTab(view.veryHardTab, QuestChapterDifficulty.VeryHard);
        view.questEvent.bingoButton.uiButton?.onRefusedClick = () => Screen.Act(TellWhyNoBingoAsync);
        OnScrollEnd(_questSelectionEntity.collection.focusedIndex);
    }

    private void SetSelection()
    {
        var episode = _userQuestChapterList[0].QuestEpisode;
        _questSelectionEntity = new()
        {
            title = episode.EpisodeName,
            questChapterCategory = UIConstantConverter.ConvertToQuestChapterCategory(Episode.ChapterCategory),
            memoryGem =
            {
                divisionNumber = episode.MemoryGemDivisionCount,
                startIndex = episode.UnlockedMemoryGemCount,
                memoryGemCard = episode.MemoryGemImagePath,
                memoryGemEffect = episode.MemoryGemEffectPath,
            },
            collection =
            {
                onClickFocusedCell = index => Screen.Act(visit => OnClickChapterAsync(index, visit)),
                onLongTapCell = OnLongTapChapter,
                onScrollStart = View.HideEnemyPreviewObjects,
                onScrollEnd = OnScrollEnd,
            },
            normalTab = TabOf(QuestChapterDifficulty.Normal),
            hardTab = TabOf(QuestChapterDifficulty.Hard),
            veryHardTab = TabOf(QuestChapterDifficulty.VeryHard),
            isAumraBoardCoinButtonActive = episode.ShouldDisplayExchangeShopButton,
            aumraBoardCoinButton = { onClick = () => GoToExchangeShop(episode.MasterExchangeShopId) },
            chargePlayCountButton = { onPress = () => Screen.Act(visit => Plays.ChargePlayCount(_questSelectionEntity, visit)) },
        };
        _chapterFocusedIndexTable.Clear();
        _isQuestEpisodeCleared = false;
        SetChapterCells(Quest.selectedChapter is { Difficulty: not 0 } last
            ? last.Difficulty
            : QuestChapterDifficulty.Normal);
        Plays.SetPlayCount(_questSelectionEntity);
        SetEventPanel();
        SetRankingPanel();
    }

    private void GoToExchangeShop(long shopId) =>
        GoTo(Screen.exchangeShopState, () => userInfo.SelectExchangeShop(shopId));

    /// <summary>The player comes back to the chapter that is in focus now.</summary>
    private void GoTo(StateLink screen, Action? prepare = null) => Screen.Leave(screen, () =>
    {
        if (_userQuestChapter is { } chapter) Quest.Select(chapter);
        prepare?.Invoke();
    });

    private void OnScrollEnd(int index)
    {
        if (_currentUserQuestChapterList.ElementAtOrDefault(index) is not { } chapter) return;
        _userQuestChapter = chapter;
        Screen.Host.PushBackgroundUI(chapter.masterChapter.PreviewObjectBg ?? CommonEpisodeBgName);
        if (chapter.IsBattleType) ShowEnemyPreview(chapter, Screen.Visit).Forget("The preview of enemies");
        else View.SetEnemyPreviewObjects([]);
    }

    private async Task ShowEnemyPreview(UserQuestChapter chapter, CancellationToken visit)
    {
        var stages = await _enemyLoader.LoadStageEnemies(chapter).During(visit);
        if (chapter != _userQuestChapter || Phase != QuestViewType.QuestChapterSelect) return;
        var info = _questSelectionEntity.enemyInfo;
        (info.attributeNumList, info.weaponTypeNumList, info.hasMagicWeakness) = _enemyLoader.LoadQuestEnemyAttribute(
            stages.SelectMany(stage => stage.stageEnemyDatas).Select(enemy => enemy.enemyId));
        var chief = _enemyLoader.GetChiefWeaknesses(stages);
        info.chief = [.. UIEnemyWeaknessSetting.KindsOf(chief.Attributes, chief.Weapons, chief.HasMagicWeakness)];
        View.enemyInfo.Set(info);
        var (paths, isBoss) = _enemyLoader.GetPreview(stages);
        var scale = chapter.masterChapter.PreviewObjectScaleFactor;
        View.SetEnemyPreviewObjects(paths, !isBoss ? null : scale > 0 ? scale : 1);
    }

    private void OnLongTapChapter(int index)
    {
        if (Screen.IsActing || _currentUserQuestChapterList[index] is not { IsBattleType: true } chapter) return;
        Quest.Select(chapter);
        View.collection.AbortDrag();
        Screen.Open(Screen.questDetailModalState);
    }

    private async Task OnClickChapterAsync(int index, CancellationToken visit)
    {
        var chapter = _userQuestChapter = _currentUserQuestChapterList[index];
        if (chapter.HasEnded)
        {
            await Screen.ReturnFromEndedQuestAsync(visit);
            return;
        }

        await _questDomainService.SetupQuestInfo(chapter.MasterQuestChapterId).During(visit);
        Screen.Root.nextScenePath = Quest.nextScenePath;
        if (!IsForRooms(chapter) || Screen.multiSelectPlayTypeModalState is not { } choice)
            await QuestSelectionNextSolo(visit);
        else if (!Screen.IsOverEquipmentLimit())
        {
            // As the lobby does: it may follow what has been trained, and its leader opens or shuts rooms.
            await _partyDomainService.RequestMultiPartyGetsAsync().During(visit);
            ShowMultiSelectPlayTypeModel(choice, chapter);
        }
    }

    private async Task QuestSelectionNextSolo(CancellationToken visit)
    {
        // A room that was left open would hold up one who fights alone.
        Roomnet.Disconnect();
        userInfo.ChangeQuestMode(GameMode.SINGLE);
        Quest.ClearFinish();
        if (!_userQuestChapter!.IsBattleType)
        {
            await Screen.ShowLoadingAsync(visit);
            Screen.Follow(Screen.storyState);
            return;
        }

        await Screen.ShowSortieAsync(visit);
    }

    private void ShowMultiSelectPlayTypeModel(GraphTemplate modal, UserQuestChapter chapter) => Screen.OpenWith(
        modal,
        new MultiSelectPlayTypeModelConfig
        {
            PlayModeType = chapter.PlayModeType,
            OnClickSolo = () => Screen.Act(QuestSelectionNextSolo),
            OnClickCreate = () => QuestSelectionNextMulti(MultiRoomEntryMode.Create),
            OnClickJoin = () => QuestSelectionNextMulti(MultiRoomEntryMode.Join),
            OnReleaseExpired = () => Screen.Act(Screen.ReturnFromEndedQuestAsync),
        });

    private void QuestSelectionNextMulti(MultiRoomEntryMode mode) => Screen.Leave(
        Screen.multiWaitingRoomState,
        () => userInfo.currentMultiInfo.roomEntryMode = mode);

    public override void OnStateEnd()
    {
        base.OnStateEnd();
        Quest.ClearFinish();
        _userQuestChapter = null;
        foreach (var loader in _bgLoaders.Values) loader.Unload();
        _bgLoaders.Clear();
    }
}
