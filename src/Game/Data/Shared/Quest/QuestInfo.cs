namespace Tarnel.Models;

public enum MultiPlayType { THREE_MULTI_PLAY, SIX_MULTI_PLAY }

/// <summary>Which view the quest screens show when the player comes back to them.</summary>
public enum QuestViewType { EpisodeSelect, QuestChapterSelect, Sortie, Tower, TowerSortie, Abyss, AbyssSortie }

public enum AutoRepeatPlayCondition { None, Ongoing, Cancel }

/// <summary>One quest on its way from being chosen through the battle to its result.</summary>
public sealed partial class QuestInfo : PrefsRepository
{
    public UIBattleConstant.GameMode gameMode { get; set; }
    public MultiPlayType multiPlayType { get; set; }
    public QuestViewType CurrentQuestViewType { get; set; }

    public MasterQuestEpisode? selectedEpisode { get; private set; }

    /// <summary>One of the selected episode's, if any.</summary>
    public MasterQuestChapter? selectedChapter { get; private set; }

    /// <summary>In the order of play.</summary>
    public MasterQuestStage[]? stages { get; set; }

    public List<MasterQuestStory>? stories { get; set; }
    public bool isSkippedScenario { get; set; }

    /// <summary>The chapter's missions as they stood before the run, so that the result can tell what is new.</summary>
    public UserQuestMission[]? startUserQuestMissions { get; set; }

    public UserQuestMission? completeUserQuestMission { get; set; }

    /// <summary>Above 0 where a climb of the abyss is taken up again.</summary>
    public int firstStageIndex { get; set; }

    /// <summary>What the boss of the abyss has already suffered.</summary>
    public int bossDamage { get; set; }

    /// <summary>After the last stage is won, the number of stages.</summary>
    public int currentStageIndex { get; set; }

    public int spawnPointNumber { get; set; }
    public int continuableNumber { get; set; }
    public bool questStarted { get; set; }
    public bool isFirstBattleStageStartEventExecution { get; set; }
    public bool isTimeOver { get; set; }
    public bool isRetryRequested { get; set; }

    /// <summary>Taken up again, it only lacks its result.</summary>
    public bool isWonAlready { get; set; }
    public UIBattleConstant.CommandType BattleUIRingCmdType { get; set; } = UIBattleConstant.CommandType.SKILL;

    /// <summary>What has become of the gimmicks and chests of the field.</summary>
    public List<ObstacleInfo> obstacles { get; } = [];

    /// <summary>Of the run that is being fought, as far as the last stage that has ended.</summary>
    public BattleResultData BattleResultData { get; set; } = new();

    /// <summary>Kept until a screen has shown its rewards.</summary>
    public Response.Quest.Finish? finish { get; set; }

    /// <summary>The episode whose release is still to be announced.</summary>
    public MasterQuestEpisode? ClearQuestEpisode { get; set; }

    public bool isNewSeasonReleased { get; set; }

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

    public long SelectedMasterEpisodeId => selectedEpisode?.MasterQuestEpisodeId ?? 0;
    public long masterQuestChapterId => selectedChapter?.MasterQuestChapterId ?? 0;
    public MasterQuestStage? currentStage => stages?.ElementAtOrDefault(currentStageIndex);
    [Spare] public MasterQuestStage? nextStage => stages?.ElementAtOrDefault(nextStageIndex);
    public int nextStageIndex => currentStageIndex + 1;
    public bool isFirstStage => currentStageIndex == 0 && !questStarted;

    /// <summary>True on the last stage too: the index moves on once more after it.</summary>
    [Spare] public bool isExistsNextStageIndex => nextStageIndex <= StageCount;

    public string nextScenePath =>
        selectedChapter?.ChapterType == QuestChapterType.Story ? "" : chosenScene ?? currentStage?.SceneName ?? "";

    /// <summary>Where a developer wants to fight, whatever the stage says.</summary>
    public string? chosenScene { get; set; }

    public bool IsQuestTower => IsHard(QuestHardType.Tower);
    public bool IsAbyss => IsHard(QuestHardType.Abyss);
    public bool IsEvent => selectedEpisode?.EpisodeType == QuestEpisodeType.Event || IsHard(QuestHardType.Default);
    public bool IsBossRushEvent => IsEvent && selectedEpisode!.EventType == QuestEventType.BossRush;
    public bool IsFakeBossStageInBossRushEvent => IsBossRushEvent && nextStageIndex < StageCount;

    /// <summary>A boss on an earlier stage makes none.</summary>
    public bool isBossStage => nextStageIndex == StageCount && EnemyHolder.Instance?.IsBossContainStage() == true;

    public bool isNextBossStage => nextStageIndex + 1 == StageCount && EnemyHolder.Instance?.IsNextStageBoss() == true;

    /// <summary>Asked when the index has moved on from the stage that was won.</summary>
    public bool IsChapterCleared => selectedChapter?.ChapterClearCondition == ChapterClearCondition.KillAllEnemy
        ? AllEnemies.All(enemy => enemy.IsNotAppearAtStart() || enemy.IsDefeated)
        : currentStageIndex >= StageCount;

    private int StageCount => stages?.Length ?? 0;

    public static bool CanShowEpisode(MasterQuestEpisode? master) => master?.EpisodeType
        is not (null or QuestEpisodeType.None or QuestEpisodeType.Tutorial or QuestEpisodeType.LotteryTrial);

    public bool IsSelectedEpisode(long masterQuestEpisodeId) =>
        selectedEpisode?.MasterQuestEpisodeId == masterQuestEpisodeId;

    public bool IsSelectedEpisode(UserQuestEpisode episode) => IsSelectedEpisode(episode.MasterQuestEpisodeId);

    /// <summary>Makes ready for a run of the selected chapter.</summary>
    public void Reset()
    {
        spawnPointNumber = 0;
        isRetryRequested = isWonAlready = isTimeOver = questStarted = isFirstBattleStageStartEventExecution = false;
        continuableNumber = selectedChapter is { CanContinue: 1 } chapter ? chapter.MaxContinueCount : 0;
        obstacles.Clear();
    }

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
    public void ClearFinish() => finish = null;

    /// <summary>For a quest that is won: only the scenes after its last stage, and the result, are still to come.</summary>
    public void TakeUp(BattleResultData won)
    {
        (BattleResultData, isWonAlready) = (won, true);
        currentStageIndex = stages?.Length ?? 0;
    }

    public void AutoRepeatResultClear() => AutoRepeatRuns.Clear();

    public ObstacleInfo FindOrCreateObstacleData(string uniqueId, ObstacleStatus defaultStatus)
    {
        var obstacle = obstacles.Find(known => known.uniqueId == uniqueId);
        if (obstacle is null) obstacles.Add(obstacle = new() { uniqueId = uniqueId, status = defaultStatus });
        return obstacle;
    }

    private bool IsHard(QuestHardType type) =>
        selectedEpisode is { EpisodeType: QuestEpisodeType.Hard } episode && episode.HardType == type;
}
