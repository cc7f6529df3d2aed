/*
 * Groups the chapters of one episode and answers questions about the episode by combining theirs.
 * Facts of the episode itself are read from the first chapter, so the array must not be empty and
 * its chapters should share one episode. Some answers look at all chapters and others only at
 * those active now, a difference that matters when one is changed. Nothing is cached: each read
 * goes through the chapters again and sees their current lock and release state.
 */
using EpisodeCondition = VkoUI.UIQuestConstant.EpisodeCondition;
using EpisodeState = VkoUI.UIQuestConstant.QuestState;

namespace Tarnel.Models;

/// <summary>An episode with its chapters, at least one. Each list of episodes makes new ones.</summary>
public sealed class UserQuestEpisode(UserQuestChapter[] chapters)
{
    public UserQuestChapter[] questChapters => chapters;
    public MasterQuestEpisode masterEpisode => chapters[0].masterEpisode;
    [Spare] public MasterRewardTowerClear[]? masterRewardTowerClears => chapters[0].masterRewardTowerClears;

    public long MasterQuestEpisodeId => masterEpisode.MasterQuestEpisodeId;
    public long MasterQuestSeasonId => masterEpisode.MasterQuestSeasonId;
    public long EpisodeNumber => masterEpisode.EpisodeNumber;
    public QuestEpisodeType EpisodeType => masterEpisode.EpisodeType;
    public string EpisodeName => masterEpisode.Name;
    public string FruitsImagePath => masterEpisode.FruitsImagePath ?? "";
    public int Priority => masterEpisode.Priority;
    public long MasterExchangeShopId => masterEpisode.MasterExchangeShopId;
    public bool ShouldDisplayExchangeShopButton => MasterExchangeShopId > 0;

    public QuestHardType HardType => masterEpisode.HardType;
    public bool IsTower => EpisodeType == QuestEpisodeType.Hard && HardType == QuestHardType.Tower;
    public bool IsAbyss => EpisodeType == QuestEpisodeType.Hard && HardType == QuestHardType.Abyss;
    public int TopFloorNumber => masterEpisode.TopFloorNumber;

    public bool IsItemUnlockType => masterEpisode.EpisodeUnlockType == QuestEpisodeUnlockType.Item;
    public bool IsUnlocked => chapters.Any(chapter => chapter.IsUnlocked);
    /// <summary>
    /// One chapter without time left is enough. GetExpired gives zero for an expiredAt of 0 too, so
    /// such a chapter also makes this true.
    /// </summary>
    public bool IsExpired => chapters.Any(chapter => chapter.GetExpired() <= TimeSpan.Zero);
    public bool HasActiveChapter => Active.Any();
    /// <summary>
    /// The same chapter must be both active and unlocked; an unlocked chapter whose release is over
    /// doesn't count, though it still makes IsUnlocked true.
    /// </summary>
    public bool IsEnableOpenQuestChapter => Active.Any(chapter => chapter.IsUnlocked);

    public bool IsEnableOpenMultiQuestChapter =>
        Active.Any(chapter => chapter.IsUnlocked && chapter.Allows(PlayModeType.Multi));

    /// <summary>
    /// Both mission counts cover active chapters only and leave out the complete mission. Two
    /// active chapters with three goals each give a total of 6, and a third, inactive one adds
    /// nothing.
    /// </summary>
    public int TotalMissionCount => Active.Sum(chapter => chapter.questMissions.Length);
    public int ClearedMissionCount => Active.Sum(chapter => chapter.questMissions.Count(mission => mission.isCleared));

    public string MemoryGemImagePath => chapters[0].memoryGemImagePath;
    public string MemoryGemEffectPath => masterEpisode.MemoryGemEffectPath ?? "";
    public int UnlockedMemoryGemCount => WithPieceOfGem.Count(chapter => chapter.IsCleared);
    /// <summary>
    /// At least 1, even when no chapter holds a piece, so it can serve as a divisor. With four such
    /// chapters of which three are cleared, the pair reads 3 of 4; with none it reads 0 of 1.
    /// </summary>
    public int MemoryGemDivisionCount => Math.Max(WithPieceOfGem.Count(), 1);

    /// <summary>
    /// The lock is tested before play, so an episode that was played and then locked again is
    /// EXPIRED if an item opens it, and UN_SATISFIED otherwise. Once unlocked, a single played
    /// chapter makes it OPENED.
    /// </summary>
    public EpisodeCondition EpisodeCondition
    {
        get
        {
            if (!IsUnlocked) return IsItemUnlockType ? EpisodeCondition.EXPIRED : EpisodeCondition.UN_SATISFIED;
            return chapters.Any(chapter => chapter.IsPlayed) ? EpisodeCondition.OPENED : EpisodeCondition.SATISFIED;
        }
    }

    public EpisodeState QuestState => GetQuestState(static _ => true);

    /// <summary>
    /// Evaluated anew at each use, so a release that starts or ends between two reads changes the
    /// result.
    /// </summary>
    private IEnumerable<UserQuestChapter> Active => chapters.Where(chapter => chapter.IsActive);

    private IEnumerable<UserQuestChapter> WithPieceOfGem =>
        chapters.Where(chapter => chapter.masterChapter.MemoryGemUnlockArea > 0);

    /// <param name="isListed">A chapter that the player won't find behind the episode is no news there.</param>
    public EpisodeState GetQuestState(Func<UserQuestChapter, bool> isListed)
    {
        // NEW is tested first and so wins over the other states. The filter applies only here; the
        // checks below look at all chapters, listed or not.
        if (chapters.Any(chapter => chapter.IsUnlocked && !chapter.IsPlayed && isListed(chapter)))
            return EpisodeState.NEW;
        // One uncleared chapter is enough for NONE, even when it is locked or inactive. With all
        // cleared, one open goal gives CLEAR and none gives COMPLETE; chapters without any goals
        // also give COMPLETE, since All holds for an empty sequence.
        if (!chapters.All(chapter => chapter.IsCleared)) return EpisodeState.NONE;
        var missions = chapters.SelectMany(chapter => chapter.questMissions);
        return missions.All(mission => mission.isCleared) ? EpisodeState.COMPLETE : EpisodeState.CLEAR;
    }

    public bool HasChapterId(long chapterId) => chapters.Any(chapter => chapter.MasterQuestChapterId == chapterId);
}
