namespace Tarnel.Models;

// The run: what is played, how far it has come, and how it has ended. Only the methods here move it.
public sealed partial class QuestInfo
{
    public UIBattleConstant.GameMode gameMode { get; private set; }
    public MultiPlayType multiPlayType { get; private set; }

    /// <summary>In the order of play.</summary>
    public MasterQuestStage[]? stages { get; private set; }

    public List<MasterQuestStory>? stories { get; private set; }
    public bool isSkippedScenario { get; private set; }

    /// <summary>The chapter's missions as they stood before the run, so that the result can tell what is new.</summary>
    public UserQuestMission[]? startUserQuestMissions { get; private set; }

    public UserQuestMission? completeUserQuestMission { get; private set; }

    /// <summary>Above 0 where a climb of the abyss is taken up again.</summary>
    public int firstStageIndex { get; private set; }

    /// <summary>What the boss of the abyss has already suffered.</summary>
    public int bossDamage { get; private set; }

    /// <summary>After the last stage is won, the number of stages.</summary>
    public int currentStageIndex { get; private set; }

    public int spawnPointNumber { get; private set; }
    public int continuableNumber { get; private set; }
    public bool questStarted { get; private set; }
    public bool isFirstBattleStageStartEventExecution { get; private set; }
    public bool isTimeOver { get; private set; }
    public bool isRetryRequested { get; private set; }

    /// <summary>Whether the run that is taken up again was won, and only lacks its result.</summary>
    public bool isWonAlready { get; private set; }

    public UIBattleConstant.CommandType BattleUIRingCmdType { get; set; } = UIBattleConstant.CommandType.SKILL;

    /// <summary>What has become of the gimmicks and chests of the field.</summary>
    public List<ObstacleInfo> obstacles { get; } = [];

    /// <summary>Of the run that is being fought, as far as the last stage that has ended.</summary>
    public BattleResultData BattleResultData { get; private set; } = new();

    /// <summary>Kept until a screen has shown its rewards.</summary>
    public Response.Quest.Finish? finish { get; private set; }

    public MasterQuestStage? currentStage => stages?.ElementAtOrDefault(currentStageIndex);
    [Spare] public MasterQuestStage? nextStage => stages?.ElementAtOrDefault(nextStageIndex);
    public int nextStageIndex => currentStageIndex + 1;
    public bool isFirstStage => currentStageIndex == 0 && !questStarted;

    /// <summary>True on the last stage too: the index moves on once more after it.</summary>
    [Spare] public bool isExistsNextStageIndex => nextStageIndex <= StageCount;

    public string nextScenePath =>
        selectedChapter?.ChapterType == QuestChapterType.Story ? "" : chosenScene ?? currentStage?.SceneName ?? "";

    public bool IsFakeBossStageInBossRushEvent => IsBossRushEvent && nextStageIndex < StageCount;

    /// <summary>A boss on an earlier stage makes none.</summary>
    public bool isBossStage => nextStageIndex == StageCount && EnemyHolder.Instance?.IsBossContainStage() == true;

    public bool isNextBossStage => nextStageIndex + 1 == StageCount && EnemyHolder.Instance?.IsNextStageBoss() == true;

    /// <summary>Asked when the index has moved on from the stage that was won.</summary>
    public bool IsChapterCleared => selectedChapter?.ChapterClearCondition == ChapterClearCondition.KillAllEnemy
        ? AllEnemies.All(enemy => enemy.IsNotAppearAtStart() || enemy.IsDefeated)
        : currentStageIndex >= StageCount;

    private int StageCount => stages?.Length ?? 0;

    /// <summary>Makes ready for a run of the chapter from its first stage.</summary>
    /// <param name="climb">How far the player is in an abyss.</param>
    public void SetUp(UserQuestChapter chapter, UserAbyss? climb, bool skipsScenes)
    {
        Select(chapter);
        SetStages(chapter.questStages, [.. chapter.questStories]);
        completeUserQuestMission = chapter.completeUserQuestMission;
        startUserQuestMissions = chapter.questMissions;
        bossDamage = climb?.BossDamage ?? 0;
        firstStageIndex = climb is { IsChallenging: true } ? Math.Max(climb.QuestStage - 1, 0) : 0;
        currentStageIndex = firstStageIndex;
        multiPlayType =
            chapter.masterChapter.RoomSize() == 6 ? MultiPlayType.SIX_MULTI_PLAY : MultiPlayType.THREE_MULTI_PLAY;
        isSkippedScenario = skipsScenes;
        Reset();
        foreach (var chest in chapter.questChapter.masterTreasureChestIds ?? [])
            FindOrCreateObstacleData($"TreasureChest_{chest}", ObstacleStatus.Dead);
    }

    public void SetStages(MasterQuestStage[] stages, List<MasterQuestStory> stories) =>
        (this.stages, this.stories) = (stages, stories);

    /// <summary>Makes ready for a run of the selected chapter.</summary>
    public void Reset()
    {
        spawnPointNumber = 0;
        isRetryRequested = isWonAlready = isTimeOver = questStarted = isFirstBattleStageStartEventExecution = false;
        continuableNumber = selectedChapter is { CanContinue: 1 } chapter ? chapter.MaxContinueCount : 0;
        obstacles.Clear();
    }

    /// <summary>For the shared record, which logs it.</summary>
    internal void Change(UIBattleConstant.GameMode mode) => gameMode = mode;

    public void SkipScenes(bool isSkipped) => isSkippedScenario = isSkipped;

    /// <summary>Has the next stage to load be the first one again.</summary>
    public void RequestRetry() => isRetryRequested = true;

    /// <summary>Answers a request for a retry, if there is one.</summary>
    public void TakeRetry()
    {
        if (isRetryRequested) GoToStage(firstStageIndex);
        isRetryRequested = false;
    }

    /// <param name="spawnPoint">Where the party stands; 0 for the stage's usual place.</param>
    public void GoToStage(int index, int spawnPoint = 0) => (currentStageIndex, spawnPointNumber) = (index, spawnPoint);

    /// <summary>From now on a battle takes up what the one before has left.</summary>
    public void Start() => questStarted = true;

    public void StartFirstStage() => isFirstBattleStageStartEventExecution = true;
    public void SetContinues(int left) => continuableNumber = left;
    public void Keep(BattleResultData result) => BattleResultData = result;
    public void EndStage(bool isTimeOver) => this.isTimeOver = isTimeOver;

    /// <summary>For a quest that is won: only the scenes after its last stage, and the result, are still to come.</summary>
    public void TakeUp(BattleResultData won)
    {
        (BattleResultData, isWonAlready) = (won, true);
        currentStageIndex = StageCount;
    }

    /// <summary>Answers <see cref="isWonAlready"/>, once: from then on it is a quest like any other.</summary>
    public bool TakeWin()
    {
        var isWon = isWonAlready;
        isWonAlready = false;
        return isWon;
    }

    public void ClearFinish() => finish = null;

    public ObstacleInfo FindOrCreateObstacleData(string uniqueId, ObstacleStatus defaultStatus)
    {
        var obstacle = obstacles.Find(known => known.uniqueId == uniqueId);
        if (obstacle is null) obstacles.Add(obstacle = new() { uniqueId = uniqueId, status = defaultStatus });
        return obstacle;
    }
}
