namespace Tarnel.Models;

public enum MultiPlayType { THREE_MULTI_PLAY, SIX_MULTI_PLAY }

/// <summary>Which view the quest screens show when the player comes back to them.</summary>
public enum QuestViewType { EpisodeSelect, QuestChapterSelect, Sortie, Tower, TowerSortie, Abyss, AbyssSortie }

public enum AutoRepeatPlayCondition { None, Ongoing, Cancel }

/// <summary>
/// One quest on its way from being chosen through the battle to its result. Here is the choice; the run is in
/// <c>QuestInfo.Run.cs</c>.
/// </summary>
public sealed partial class QuestInfo : PrefsRepository
{
    public QuestViewType CurrentQuestViewType { get; private set; }
    public MasterQuestEpisode? selectedEpisode { get; private set; }

    /// <summary>One of the selected episode's, if any.</summary>
    public MasterQuestChapter? selectedChapter { get; private set; }

    /// <summary>The screen stays awake while a series goes on.</summary>
    public AutoRepeatPlayCondition AutoRepeatPlay
    {
        get;
        set
        {
            field = value;
            DeviceSetting.SetSleepTimeout(isNeverSleep: value == AutoRepeatPlayCondition.Ongoing);
        }
    }

    public List<AutoRepeatRun> AutoRepeatRuns { get; } = [];

    /// <summary>Where a developer wants to fight, whatever the stage says.</summary>
    public string? chosenScene { get; set; }

    public long SelectedMasterEpisodeId => selectedEpisode?.MasterQuestEpisodeId ?? 0;
    public long masterQuestChapterId => selectedChapter?.MasterQuestChapterId ?? 0;

    public bool IsQuestTower => IsHard(QuestHardType.Tower);
    public bool IsAbyss => IsHard(QuestHardType.Abyss);
    public bool IsEvent => selectedEpisode?.EpisodeType == QuestEpisodeType.Event || IsHard(QuestHardType.Default);
    public bool IsBossRushEvent => IsEvent && selectedEpisode!.EventType == QuestEventType.BossRush;

    public static bool CanShowEpisode(MasterQuestEpisode? master) => master?.EpisodeType
        is not (null or QuestEpisodeType.None or QuestEpisodeType.Tutorial or QuestEpisodeType.LotteryTrial);

    public bool IsSelectedEpisode(long masterQuestEpisodeId) =>
        selectedEpisode?.MasterQuestEpisodeId == masterQuestEpisodeId;

    public bool IsSelectedEpisode(UserQuestEpisode episode) => IsSelectedEpisode(episode.MasterQuestEpisodeId);

    /// <summary>Chooses what the quest screens show next.</summary>
    public void Show(QuestViewType view) => CurrentQuestViewType = view;

    /// <summary>A chapter that was chosen in another episode is forgotten.</summary>
    public void Select(MasterQuestEpisode? episode)
    {
        if (selectedChapter?.MasterQuestEpisodeId != episode?.MasterQuestEpisodeId) ClearSelectedChapter();
        selectedEpisode = episode;
    }

    public void Select(UserQuestChapter chapter) =>
        (selectedEpisode, selectedChapter) = (chapter.masterEpisode, chapter.masterChapter);

    public void ClearSelectedEpisode()
    {
        selectedEpisode = null;
        CurrentQuestViewType = QuestViewType.EpisodeSelect;
        isNewSeasonReleased = false;
    }

    public void ClearSelectedChapter() => selectedChapter = null;
    public void AutoRepeatResultClear() => AutoRepeatRuns.Clear();

    private bool IsHard(QuestHardType type) =>
        selectedEpisode is { EpisodeType: QuestEpisodeType.Hard } episode && episode.HardType == type;
}
