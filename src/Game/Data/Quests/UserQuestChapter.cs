/*
 * Joins the server's row for one chapter with its master chapter, episode and season, and with the
 * missions, stages, stories, score and time rank that belong to them. The constructor resolves all
 * of these once, while release periods and the remaining key time are worked out on each read and
 * so change as time passes. Two things come from outside after construction: the unlocked flag,
 * through Unlock and Lock, and QuestEpisode, which must be set before HasEnded is read on an
 * active chapter.
 */
namespace Tarnel.Models;

/// <summary>A chapter and how far the player has come in it. Its repository decides whether it is unlocked.</summary>
public sealed class UserQuestChapter
{
    public readonly MasterQuestChapter masterChapter;
    public readonly MasterQuestEpisode masterEpisode;
    public readonly MasterQuestSeason masterSeason;
    public readonly UserQuestMission? completeUserQuestMission;
    public readonly UserQuestMission[] questMissions;
    public readonly MasterQuestStage[] questStages;
    public readonly MasterQuestStory[] questStories;
    public readonly MasterQuestTimeRank? masterQuestTimeRank;

    /// <summary>Only in episodes of the type Hard.</summary>
    public readonly MasterRewardTowerClear[]? masterRewardTowerClears;

    private readonly MasterQuestScore? _score;
    private readonly ModelQuestChapterMessage[] _messages;
    private readonly ModelRelease _chapterRelease, _episodeRelease, _seasonRelease;

    /// <summary>
    /// Each step feeds the next: the row gives the chapter, the chapter its episode, the episode
    /// its season, and these give the releases and group ids used below. Reordering the assignments
    /// would read fields that are still null.
    /// </summary>
    public UserQuestChapter(
        Struct.QuestChapter row, Masters masters, ReleaseRepository releases, ModelQuestChapterMessage[] messages)
    {
        (questChapter, _messages) = (row, messages);
        masterChapter = masters.QuestChapter.Require(row.masterQuestChapterId);
        masterEpisode = masters.QuestEpisode.Require(masterChapter.MasterQuestEpisodeId);
        masterSeason = masters.QuestSeason.Require(masterEpisode.MasterQuestSeasonId);
        _chapterRelease = releases.Of(masterChapter.ReleaseLabel);
        _episodeRelease = releases.Of(masterEpisode.ReleaseLabel);
        _seasonRelease = releases.Of(masterSeason.ReleaseLabel);

        // MasterQuestChapterId reads masterChapter, so this has to follow its assignment. The
        // first matching row counts; without one the damage ratios are 0 and the ranking isn't
        // boss only.
        _score = masters.QuestScore.DataList.FirstOrDefault(some => some.MasterQuestChapterId == MasterQuestChapterId);
        questStages = [.. masters.QuestStage.MasterQuestStageGroupIdIndexer[masterChapter.MasterQuestStageGroupId]];
        questStories = [.. masters.QuestStory.MasterQuestChapterIdIndexer[MasterQuestChapterId]];
        masterQuestTimeRank = masters.QuestTimeRank.Find(masterChapter.MasterQuestTimeRankId);
        memoryGemImagePath = masters.MemoryGem.Find(masterEpisode.MasterMemoryGemId)?.ImagePath ?? "";

        var missions = UserQuestMission.Creates(
            masters, masterChapter.MasterQuestMissionGroupId, row.clearedMasterQuestMissionIds ?? []);
        // The mission for completing the others is kept apart, so counts over questMissions leave
        // it out. A group of three goals and one complete mission gives three questMissions.
        completeUserQuestMission = Array.Find(missions, mission => mission.isCompleteType);
        questMissions = Array.FindAll(missions, mission => !mission.isCompleteType);

        // For other episode types the field stays null rather than empty, so readers have to check
        // for that.
        var towerClears = masters.RewardTowerClear.MasterRewardTowerClearGroupIdIndexer;
        if (masterEpisode.EpisodeType == QuestEpisodeType.Hard)
            masterRewardTowerClears = [.. towerClears[masterEpisode.MasterRewardTowerClearGroupId]];
    }

    public Struct.QuestChapter questChapter { get; }
    public string memoryGemImagePath { get; }

    /// <summary>As of the repository's last change.</summary>
    public UserQuestEpisode QuestEpisode { get; set; } = null!;

    public long MasterQuestChapterId => masterChapter.MasterQuestChapterId;
    public long MasterQuestEpisodeId => masterChapter.MasterQuestEpisodeId;
    public string QuestTitle => masterChapter.Name;
    public int ChapterNumber => masterChapter.ChapterNum;
    public QuestChapterCellType ChapterCellType => masterChapter.ChapterCellType;
    public long ChapterUnlockValue => masterChapter.ChapterUnlockValue;
    public QuestChapterCategory ChapterCategory => masterEpisode.ChapterCategory;
    public QuestChapterDifficulty Difficulty => masterChapter.Difficulty;

    /// <summary>
    /// Difficulty has a meaning for the screen only where the episode sorts its chapters by
    /// difficulty; other categories show NONE whatever the master row holds.
    /// </summary>
    public UIQuestConstant.Difficulty DifficultyForUI => ChapterCategory == QuestChapterCategory.Difficulty
        ? UIConstantConverter.ConvertToDifficulty(Difficulty)
        : UIQuestConstant.Difficulty.NONE;

    public bool IsBattleType => masterChapter.ChapterType is QuestChapterType.Battle or QuestChapterType.Exploration;
    public bool IsStoryType => masterChapter.ChapterType == QuestChapterType.Story;
    public PlayModeType PlayModeType => masterChapter.PlayModeType;
    public int TimeLimit => masterChapter.TimeLimit;
    public int RecommendCombatPower => masterChapter.RecommendCombatPower;
    public int RecommendCombatPowerReachedCount => masterChapter.RecommendCombatPowerReachedCount;
    public int SectionNum => masterChapter.SectionNum;
    public int BossRestoreRatio => masterChapter.BossRestoreRatio;
    public int PlayerDamageRatio => _score?.PlayerDamageRatio ?? 0;
    public int EnemyDamageRatio => _score?.EnemyDamageRatio ?? 0;
    [Spare] public bool IsRankingScoreBossOnly => _score?.IsBossOnly ?? false;

    /// <summary>The episode's release only gives <see cref="PeriodLabel"/>.</summary>
    public bool IsActive => _chapterRelease.IsActive() && _seasonRelease.IsActive();

    /// <summary>Its period may be over, or the time of the key that opened it.</summary>
    public bool HasEnded => !IsActive || (QuestEpisode.IsItemUnlockType && GetExpired() <= TimeSpan.Zero);

    public string PeriodLabel => _episodeRelease.PeriodText();
    public bool IsPlayed => questChapter.playCount > 0;
    public bool IsCleared => questChapter.clearCount > 0;
    /// <summary>
    /// Starts false, and nothing in this class sets it from the row or the release, so a new
    /// chapter counts as locked until Unlock is called.
    /// </summary>
    public bool IsUnlocked { get; private set; }

    /// <summary>
    /// Invalid means not cleared yet. A cleared chapter without a time rank row gets the enum's
    /// default value instead, so the two cases can be told apart only if those values differ.
    /// </summary>
    public QuestTimeRank QuestTimeRank =>
        IsCleared ? masterQuestTimeRank?.RankOf(questChapter.clearTime) ?? default : QuestTimeRank.Invalid;

    public void Unlock() => IsUnlocked = true;
    public void Lock() => IsUnlocked = false;

    /// <summary>
    /// True only when this chapter opens by clearing another one. The unlock type is checked first
    /// because ChapterUnlockValue is compared as a chapter id here, and an equal number under
    /// another unlock type mustn't match.
    /// </summary>
    public bool IsOpenedBy(long chapterId) =>
        masterChapter.ChapterUnlockType == QuestChapterUnlockType.ChapterClear && ChapterUnlockValue == chapterId;

    /// <summary>
    /// A Solo chapter allows Solo but not Multi; a SoloAndMulti chapter allows both.
    /// </summary>
    public bool Allows(PlayModeType mode) => PlayModeType == mode || PlayModeType == PlayModeType.SoloAndMulti;

    public string GetQuestNumber() => QuestNumbers.NumberIn(masterEpisode, masterChapter);

    /// <summary>
    /// The Event type alone isn't enough: both point ids must be set, so an event episode with only
    /// one of them gives false.
    /// </summary>
    public bool isEvent() =>
        masterEpisode is { EpisodeType: QuestEpisodeType.Event, EventPointId: not 0, HardEventPointId: not 0 };

    /// <summary>How long the key that opened it still holds.</summary>
    public TimeSpan GetExpired() =>
        TimeSpan.FromSeconds(Math.Max(questChapter.expiredAt - DateTimeService.CurrentUnixTime(), 0));

    /// <summary>
    /// GetExpired never goes below zero: with expiredAt 1000 and a current time of 1060 the
    /// difference of -60 becomes 0. That case gives an empty label and 0 here, and only a positive
    /// rest is formatted.
    /// </summary>
    public (string Label, int Count) GetRemainTimeDisplayData() =>
        GetExpired() is { Ticks: > 0 } left ? DateTimeService.GetLeftTimeDisplayData(left) : ("", 0);

    public string? GetQuestChapterMessageLabel(MessageViewType type) =>
        Array.Find(_messages, message => message.MessageViewType == type)?.MessageViewLabel;

    public override string ToString() => $"{GetQuestNumber()} {QuestTitle}, cleared {questChapter.clearCount} times";
}
