using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

// The second phase: the chapters of the selected episode, and the ways on from one of them.
public sealed partial class QuestState
{
    [Field] private readonly StateLink? storyState = null, multiWaitingRoomState = null, exchangeShopState = null;

    /// <summary>Without it every chapter is played alone.</summary>
    [Field] private readonly GraphTemplate? multiSelectPlayTypeModalState = null;

    [Inject] private readonly EnemyLoader _enemyLoader = null!;

    private readonly Dictionary<string, PrimitiveAssetLoader<Sprite>> _bgLoaders = [];
    private List<UserQuestChapter> _userQuestChapterList = [];
    private UIQuestSelectionView.Entity _questSelectionEntity = null!;

    /// <summary>The one in focus, and then the one that is being prepared.</summary>
    private UserQuestChapter? _userQuestChapter;

    private MasterQuestEpisode Episode => Quest.selectedEpisode!;

    private bool IsSelected(UserQuestChapter chapter) => chapter.MasterQuestChapterId == Quest.masterQuestChapterId;

    /// <summary>False where no episode is selected.</summary>
    private bool QuestSelectionInitialize()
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

    /// <summary>So that scrolling never waits for a background. One that can't be loaded holds nothing up.</summary>
    private Task LoadBg(CancellationToken visit)
    {
        var missing = _userQuestChapterList.Select(chapter => chapter.masterChapter.PreviewObjectBg).OfType<string>()
            .Except(_bgLoaders.Keys).ToList();
        foreach (var address in missing) _bgLoaders[address] = PrimitiveAssetLoader<Sprite>.Instantiate(address);
        var loads = missing.Select(address => _bgLoaders[address].UseAsync());
        return Task.WhenAny(Task.WhenAll(loads)).During(visit);
    }

    private void QuestSelectionIn()
    {
        Phase = QuestViewType.QuestChapterSelect;
        SetSelection();
        var view = Show(_chapters);
        view.Initialize(_questSelectionEntity);
        view.hardTab.isLock = ChaptersOf(QuestChapterDifficulty.Hard) is [];
        view.veryHardTab.isLock = ChaptersOf(QuestChapterDifficulty.VeryHard) is [];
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
                onClickFocusedCell = index => Act(visit => OnClickChapterAsync(index, visit)),
                onLongTapCell = OnLongTapChapter,
                onScrollStart = _chapters.View.HideEnemyPreviewObjects,
                onScrollEnd = OnScrollEnd,
            },
            normalTab = TabOf(QuestChapterDifficulty.Normal),
            hardTab = TabOf(QuestChapterDifficulty.Hard),
            veryHardTab = TabOf(QuestChapterDifficulty.VeryHard),
            isAumraBoardCoinButtonActive = episode.ShouldDisplayExchangeShopButton,
            aumraBoardCoinButton = { onClick = () => GoToExchangeShop(episode.MasterExchangeShopId) },
            chargePlayCountButton = { onPress = () => Act(ChargePlayCount) },
        };
        _chapterFocusedIndexTable.Clear();
        _isQuestEpisodeCleared = false;
        SetChapterCells(Quest.selectedChapter is { Difficulty: not 0 } last
            ? last.Difficulty
            : QuestChapterDifficulty.Normal);
        SetPlayCount();
        SetEventPanel();
        SetRankingPanel();
    }

    private void GoToExchangeShop(long shopId) =>
        Leave(exchangeShopState, () => _userInfo.SelectedExchangeShopId = shopId);

    private void OnScrollEnd(int index)
    {
        if (_currentUserQuestChapterList.ElementAtOrDefault(index) is not { } chapter) return;
        _userQuestChapter = chapter;
        Host.PushBackgroundUI(chapter.masterChapter.PreviewObjectBg ?? CommonEpisodeBgName);
        if (chapter.IsBattleType) ShowEnemyPreview(chapter, token).Forget("The preview of enemies");
        else _chapters.View.SetEnemyPreviewObjects([]);
    }

    private async Task ShowEnemyPreview(UserQuestChapter chapter, CancellationToken visit)
    {
        var stages = await _enemyLoader.LoadStageEnemies(chapter).During(visit);
        if (chapter != _userQuestChapter || Phase != QuestViewType.QuestChapterSelect) return;
        var info = _questSelectionEntity.enemyInfo;
        (info.attributeNumList, info.weaponTypeNumList, info.hasMagicWeakness) = _enemyLoader.LoadQuestEnemyAttribute(
            stages.SelectMany(stage => stage.stageEnemyDatas).Select(enemy => enemy.enemyId));
        _chapters.View.enemyInfo.Set(info);
        var (paths, isBoss) = _enemyLoader.GetPreview(stages);
        var scale = chapter.masterChapter.PreviewObjectScaleFactor;
        _chapters.View.SetEnemyPreviewObjects(paths, !isBoss ? null : scale > 0 ? scale : 1);
    }

    private void OnLongTapChapter(int index)
    {
        if (IsActing || _currentUserQuestChapterList[index] is not { IsBattleType: true } chapter) return;
        Quest.Select(chapter);
        _chapters.View.collection.AbortDrag();
        Open(questDetailModalState);
    }

    private async Task OnClickChapterAsync(int index, CancellationToken visit)
    {
        var chapter = _userQuestChapter = _currentUserQuestChapterList[index];
        if (chapter.HasEnded)
        {
            await ReturnFromEndedQuestAsync(visit);
            return;
        }

        await _questDomainService.SetupQuestInfo(chapter.MasterQuestChapterId).During(visit);
        Root.nextScenePath = Quest.nextScenePath;
        if (multiSelectPlayTypeModalState is null || !(IsMultiMode || chapter.Allows(PlayModeType.Multi)))
            await QuestSelectionNextSolo(visit);
        else if (!IsOverEquipmentLimit()) ShowMultiSelectPlayTypeModel(multiSelectPlayTypeModalState, chapter);
    }

    private async Task QuestSelectionNextSolo(CancellationToken visit)
    {
        // A room that was left open would hold up one who fights alone.
        Roomnet.Disconnect();
        Quest.gameMode = GameMode.SINGLE;
        Quest.ClearFinish();
        if (!_userQuestChapter!.IsBattleType)
        {
            await ShowLoadingAsync(visit);
            Follow(storyState);
            return;
        }

        _chapters.View.Out();
        await Task.WhenAll(FetchPartiesAsync(visit), _chapters.View.WaitOutAnimation()).During(visit);
        Hide(_chapters);
        Phase = QuestViewType.Sortie;
        QuestSortieIn();
    }

    private void ShowMultiSelectPlayTypeModel(GraphTemplate modal, UserQuestChapter chapter) => OpenWith(
        modal,
        new MultiSelectPlayTypeModelConfig
        {
            PlayModeType = chapter.PlayModeType,
            OnClickSolo = () => Act(QuestSelectionNextSolo),
            OnClickCreate = () => QuestSelectionNextMulti(MultiRoomEntryMode.Create),
            OnClickJoin = () => QuestSelectionNextMulti(MultiRoomEntryMode.Join),
            OnReleaseExpired = () => Act(ReturnFromEndedQuestAsync),
        });

    private void QuestSelectionNextMulti(MultiRoomEntryMode mode) => Leave(
        multiWaitingRoomState,
        () => _userInfo.currentMultiInfo.roomEntryMode = mode);

    private async Task ReturnFromEndedQuestAsync(CancellationToken visit)
    {
        await ShowQuestExpiredReleaseModal(visit);
        if (IsInSortie) QuestSortieOut();
        await BackToQuestEpisode(visit);
    }

    private async Task BackToQuestEpisode(CancellationToken visit, int? released = null)
    {
        Quest.ClearFinish();
        Quest.ClearSelectedChapter();
        _chapters.View.SetTouchEnable(false);
        await WipeAsync(Task.CompletedTask, Change, visit);
        await WelcomeToEpisodesAsync(released!.Value, visit);

        void Change()
        {
            Hide(_chapters);
            Hide(_sortie);
            CreateTabTables();
            SetEpisodeCells(_questDungeonType);
            released = QuestEpisodeIn(released);
        }
    }

    private void QuestSelectionStateEnd()
    {
        Quest.ClearFinish();
        _userQuestChapter = null;
        foreach (var loader in _bgLoaders.Values) loader.Unload();
        _bgLoaders.Clear();
    }
}
