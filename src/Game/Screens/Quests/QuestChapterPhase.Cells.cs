namespace Tarnel;

// The list of chapters: its tabs, its cells, and which of them is in focus.
public sealed partial class QuestChapterPhase
{
    /// <summary>Where the player has left each tab.</summary>
    private readonly Dictionary<QuestChapterDifficulty, int> _chapterFocusedIndexTable = [];

    private List<UserQuestChapter> _currentUserQuestChapterList = [];
    private QuestChapterDifficulty _questChapterDifficulty;

    /// <summary>The last clear has finished this episode and opened another.</summary>
    private bool _isQuestEpisodeCleared;

    private List<UserQuestChapter> ChaptersOf(QuestChapterDifficulty difficulty) =>
        _userQuestChapterList.FindAll(chapter => chapter.Difficulty == difficulty);

    private XIUITabButton.Entity TabOf(QuestChapterDifficulty difficulty)
    {
        var tab = new XIUITabButton.Entity { onClick = () => Screen.Act(visit => ResetCells(difficulty, visit)) };
        SetBadge(tab, ChaptersOf(difficulty).Exists(chapter => !chapter.IsPlayed));
        return tab;
    }

    /// <summary>An episode without difficulties shows all of its chapters.</summary>
    private void SetChapterCells(QuestChapterDifficulty difficulty)
    {
        var entity = _questSelectionEntity;
        _questChapterDifficulty = difficulty;
        _currentUserQuestChapterList = Episode.ChapterCategory == QuestChapterCategory.Difficulty
            ? ChaptersOf(difficulty)
            : _userQuestChapterList;
        entity.focusedDifficulty = UIConstantConverter.ConvertToDifficulty(difficulty);
        entity.collection.cells = [.. _currentUserQuestChapterList.Select(ToChapterCell)];
        var cleared = TakeClearedChapter();
        entity.isMemoryGemReleased = cleared?.masterChapter.MemoryGemUnlockArea > 0;
        // The gem is first drawn without the piece that is about to open.
        if (entity.isMemoryGemReleased) entity.memoryGem.startIndex--;
        entity.collection.focusedIndex =
            _chapterFocusedIndexTable.TryGetValue(difficulty, out var left) ? left : GetFocusedIndex(cleared);
    }

    private async Task ResetCells(QuestChapterDifficulty difficulty, CancellationToken visit)
    {
        _chapterFocusedIndexTable[_questChapterDifficulty] = View.collection.GetCurrentCellIndex();
        SetChapterCells(difficulty);
        View.Set(_questSelectionEntity);
        OnScrollEnd(_questSelectionEntity.collection.focusedIndex);
        if (_questSelectionEntity.isMemoryGemReleased) await ShowMemoryGemReleaseAnime(visit);
    }

    /// <summary>One whose first clear hasn't been shown yet; the one that was played last is asked first.</summary>
    private UserQuestChapter? TakeClearedChapter()
    {
        // A battle of the opening leaves news that belongs to no chapter here.
        var cleared = _currentUserQuestChapterList.Where(chapter => chapter.IsCleared).OrderByDescending(IsSelected)
            .FirstOrDefault(chapter => Quest.CheckClearedQuestChapter(chapter.MasterQuestChapterId));
        if (cleared is null || !IsSelected(cleared)) return cleared;
        _isQuestEpisodeCleared = ChaptersOf(QuestChapterDifficulty.Normal).Count == cleared.ChapterNumber
            && _questChapterRepository.GetSync(other => other.IsOpenedBy(cleared.MasterQuestChapterId)
                && other.MasterQuestEpisodeId != cleared.MasterQuestEpisodeId) is not null;
        if (_isQuestEpisodeCleared) Quest.ClearQuestEpisode = Episode;
        return cleared;
    }

    /// <summary>The chapter that a clear has opened, else the one that was played, else the last.</summary>
    private int GetFocusedIndex(UserQuestChapter? cleared)
    {
        var chapters = _currentUserQuestChapterList;
        var index = cleared is null ? -1 : chapters.FindIndex(next => next.IsOpenedBy(cleared.MasterQuestChapterId));
        if (index < 0) index = chapters.FindIndex(IsSelected);
        return index < 0 ? Math.Max(0, chapters.Count - 1) : index;
    }

    private XIUIQuestCell.Entity ToChapterCell(UserQuestChapter chapter)
    {
        var master = chapter.masterChapter;
        var cell = new XIUIQuestCell.Entity
        {
            title = chapter.QuestTitle,
            chapterNumber = chapter.GetQuestNumber(),
            chapterType = (UIQuestConstant.ChapterType)chapter.ChapterCellType,
            staminaAmount = ShownCostOf(master),
            staminaIcon = QuestTexts.IconOf(Episode.StaminaType),
            archivedMissionNum = chapter.questMissions.Count(mission => mission.isCleared),
            campaign = campaigns
                .GetQuestCampaign(chapter.MasterQuestEpisodeId, chapter.MasterQuestChapterId)?.Message,
            questState = chapter.IsCleared ? UIQuestConstant.QuestState.CLEAR
                : chapter.IsPlayed ? UIQuestConstant.QuestState.NONE
                : UIQuestConstant.QuestState.NEW,
            clearRank = UIConstantConverter.ConvertToClearRank(chapter.QuestTimeRank),
            isLimited = chapter.ChapterCategory == QuestChapterCategory.Limited,
            isMulti = IsForRooms(chapter),
            closeAt = messages.TimeLeft(chapter),
            recommendCombatPower = chapter.RecommendCombatPower,
            recommendCombatPowerReachedCount = chapter.RecommendCombatPowerReachedCount,
            explorationCellBg =
                chapter.ChapterCellType == QuestChapterCellType.Exploration ? master.PreviewObjectBg : null,
        };
        (cell.isPlayable, cell.requirements) = Plays.CheckPlayable();
        if (!chapter.IsCleared && _rewardLoader.LoadRewards(master.FirstClearMasterRewardGroupId) is [var first, ..])
            first.SetThumbnailEntity(cell.reward);
        return cell;
    }

    public void OnUpdateChapterExpired()
    {
        var hasChanged = false;
        foreach (var (chapter, cell) in _currentUserQuestChapterList.Zip(_questSelectionEntity.collection.cells ?? []))
        {
            var left = messages.TimeLeft(chapter);
            (hasChanged, cell.closeAt) = (hasChanged || left != cell.closeAt, left);
        }

        if (hasChanged) View.collection.cells.Refresh();
    }
}
