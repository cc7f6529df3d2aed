namespace Tarnel.Models;

/// <summary>How much of a battle the game plays for the player.</summary>
public enum BattleAutoMode { MANUAL, SEMI_AUTO, AUTO }

// What is kept on the device: news that is still to be told, and the mode of battles. A check takes the news away.
public sealed partial class QuestInfo
{
    public const long FirstSeasonId = 280001000001;

    public const string AutoModeKey = "AutoMode";

    public BattleAutoMode AutoMode
    {
        get => (BattleAutoMode)GetInt(AutoModeKey, (int)BattleAutoMode.SEMI_AUTO);
        set => SetInt(AutoModeKey, (int)value);
    }

    /// <summary>The episode whose release is still to be announced.</summary>
    public MasterQuestEpisode? ClearQuestEpisode { get; set; }

    public bool isNewSeasonReleased { get; set; }

    /// <summary>Makes the next check of any episode answer yes.</summary>
    public bool isQuestEpisodeCleared { get; set; }

    /// <summary>Makes the next check of any chapter answer yes.</summary>
    public bool isQuestChapterCleared { get; set; }

    public static string GetQuestChapterKey(long chapterId) => $"QuestChapter_{chapterId}_Cleared";
    public static string GetQuestEpisodeKey(long episodeId) => $"QuestEpisode_{episodeId}_Released";
    public static string GetNewSeasonQuestEpisodeKey(long episodeId) => $"QuestEpisode_{episodeId}_NewSeason";
    public static string GetConfirmedQuestEpisodeKey(long episodeId) => $"QuestEpisode_{episodeId}_Confirmed";

    public void SetClearedQuestChapter(long chapterId) => SetBool(GetQuestChapterKey(chapterId), true);

    public bool CheckClearedQuestChapter(long chapterId)
    {
        var isNews = TakeKey(GetQuestChapterKey(chapterId)) || isQuestChapterCleared;
        isQuestChapterCleared = false;
        return isNews;
    }

    public void SetReleasedQuestEpisode(long episodeId) => SetBool(GetQuestEpisodeKey(episodeId), true);

    /// <summary>An episode of a later season is news when it is first looked at, unless it has been played.</summary>
    public bool CheckReleasedQuestEpisode(MasterQuestEpisode episode, bool hasClearedChapter)
    {
        var isForced = isQuestEpisodeCleared;
        isQuestEpisodeCleared = false;
        if (episode.EpisodeType != QuestEpisodeType.Main) return isForced;

        var id = episode.MasterQuestEpisodeId;
        if (episode.MasterQuestSeasonId == FirstSeasonId) return TakeKey(GetQuestEpisodeKey(id)) || isForced;
        if (HasKey(GetNewSeasonQuestEpisodeKey(id))) return isForced;
        SetBool(GetNewSeasonQuestEpisodeKey(id), true);
        return !hasClearedChapter;
    }

    /// <param name="confirmCount">How many chapters could be played when the player last looked.</param>
    public void SetConfirmedQuestEpisode(long episodeId, int confirmCount) =>
        SetInt(GetConfirmedQuestEpisodeKey(episodeId), confirmCount);

    public int GetConfirmedQuestCount(long episodeId) => GetInt(GetConfirmedQuestEpisodeKey(episodeId));
}
