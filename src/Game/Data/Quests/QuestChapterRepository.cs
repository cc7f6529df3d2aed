/*
 * Merges the table of chapters with the player's progress, so that chapters he never played have a
 * model too. After each update of the models, Fetch groups them into episodes, ties every chapter
 * to its episode and locks or unlocks it. The queries for tabs, latest chapter and playable
 * episodes rest on that state.
 */
using EpisodeCondition = VkoUI.UIQuestConstant.EpisodeCondition;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel.Repositories;

/// <summary>Every chapter of the game, played or not, in the order of the table.</summary>
public sealed class QuestChapterRepository : UserRepository<long, Struct.QuestChapter, UserQuestChapter>
{
    private readonly QuestChapterMessageRepository _messages;

    public QuestChapterRepository(QuestChapterMessageRepository messages)
    {
        _messages = messages;
        // One cleared chapter can open others that the answer doesn't mention, so every update
        // goes through all of them.
        OnModelsUpdate += (_, _) => Fetch();
    }

    protected override IEnumerable<IRepository> Needs => [_messages];

    [Spare]
    public async Task<UserQuestEpisode[]?> GetQuestEpisodes() => await LoadAsync() ? GetQuestEpisodesSync() : null;

    /// <summary>
    /// Each call makes new episode objects around the same chapter objects.
    /// </summary>
    public UserQuestEpisode[] GetQuestEpisodesSync() =>
        [.. Models.Values.GroupBy(chapter => chapter.MasterQuestEpisodeId, (_, all) => new UserQuestEpisode([.. all]))];

    /// <summary>The tabs of the quest screen: a list for every type, highest priority first.</summary>
    public Dictionary<QuestEpisodeType, List<UserQuestEpisode>> GetQuestEpisodeTableSync(GameMode gameMode)
    {
        var listed = GetQuestEpisodesSync()
            .Where(episode => IsListed(episode, gameMode))
            .OrderByDescending(episode => episode.Priority)
            .ToLookup(episode => episode.EpisodeType);
        // A lookup gives an empty sequence for an absent key, so a type without episodes still
        // gets its list. Episodes of equal priority keep the order of the table.
        return Enum.GetValues<QuestEpisodeType>().ToDictionary(type => type, type => listed[type].ToList());
    }

    /// <summary>The last that is unlocked; 0 when there is none.</summary>
    [Spare] public long GetLatestChapterId(long targetEpisodeId, QuestChapterDifficulty difficulty) => Models.Values
        .Where(chapter => chapter.MasterQuestEpisodeId == targetEpisodeId && chapter.Difficulty == difficulty)
        .LastOrDefault(chapter => chapter.IsUnlocked)?.MasterQuestChapterId ?? 0;

    [Spare] public List<UserQuestChapter> GetUserQuestChaptersForSection(long masterQuestEpisodeId, int sectionNum) =>
        [.. ActiveIn(masterQuestEpisodeId).Where(chapter => chapter.SectionNum == sectionNum)];

    public bool IsClearedChapter(long chapterId) => Models.GetValueOrDefault(chapterId)?.IsCleared ?? false;

    /// <summary>Whether the player has begun it and can play some of it in that mode.</summary>
    public bool IsEnabledEpisode(UserQuestEpisode? episode, PlayModeType playModeType) =>
        episode is { IsEnableOpenQuestChapter: true, EpisodeCondition: EpisodeCondition.OPENED }
        && ActiveIn(episode.MasterQuestEpisodeId)
            .Any(chapter => chapter.masterChapter.Isvisible != 0 && chapter.IsUnlocked && chapter.Allows(playModeType));

    /// <summary>
    /// Yields one row for each chapter of the table: the server's if there is one, else a blank
    /// one. GetLatestChapterId takes the last match and so depends on the order made here.
    /// </summary>
    protected override IEnumerable<Struct.QuestChapter> Rows(Response.User.Gets payload)
    {
        // No progress at all is fine, but two rows for the same chapter would throw.
        var played = (payload.questChapters ?? []).ToDictionary(row => row.masterQuestChapterId);
        // A chapter that was added between two others has a later id than they.
        return Masters.QuestChapter.DataList
            .OrderBy(master => master.MasterQuestEpisodeId).ThenBy(master => master.Difficulty)
            .ThenBy(master => master.ChapterNum)
            .Select(master => played.GetValueOrDefault(master.MasterQuestChapterId) ?? Unplayed(master));

        static Struct.QuestChapter Unplayed(MasterQuestChapter master) => new()
        {
            masterQuestChapterId = master.MasterQuestChapterId,
            masterQuestEpisodeId = master.MasterQuestEpisodeId,
            clearedMasterQuestMissionIds = [],
        };
    }

    /// <summary>
    /// The notices are picked now: one that comes into force later is missing until the chapter is
    /// built again.
    /// </summary>
    protected override UserQuestChapter Build(Struct.QuestChapter row) =>
        new(row, Masters, Releases, _messages.GetQuestChapterMessage(row.masterQuestChapterId));

    protected override long KeyOf(UserQuestChapter model) => model.MasterQuestChapterId;

    private IEnumerable<UserQuestChapter> ActiveIn(long episodeId) =>
        GetsSync(chapter => chapter.MasterQuestEpisodeId == episodeId && chapter.IsActive);

    private static bool IsListed(UserQuestEpisode episode, GameMode mode)
    {
        var chapters = episode.questChapters;
        // A story episode stays hidden in every mode until one of its normal chapters is unlocked.
        var isStoryAhead = episode.EpisodeType == QuestEpisodeType.Main
            && !chapters.Any(chapter => chapter is { Difficulty: QuestChapterDifficulty.Normal, IsUnlocked: true });
        if (isStoryAhead) return false;
        if (mode == GameMode.MULTI) return episode.IsEnableOpenMultiQuestChapter;
        if (mode == GameMode.SINGLE && !chapters.Any(chapter => chapter.Allows(PlayModeType.Solo))) return false;
        // An expired episode stays on the list, except in multiplayer, though IsEnabledEpisode
        // refuses it.
        return episode.IsEnableOpenQuestChapter || episode.EpisodeCondition == EpisodeCondition.EXPIRED;
    }

    /// <summary>Decides, after every change, what may be entered.</summary>
    private void Fetch()
    {
        foreach (var episode in GetQuestEpisodesSync())
        {
            foreach (var chapter in episode.questChapters)
            {
                // Has to come before IsOpen, which reads the episode.
                chapter.QuestEpisode = episode;
                if (IsOpen(chapter)) chapter.Unlock();
                else chapter.Lock();
            }
        }
    }

    /// <summary>
    /// A cleared chapter stays open whatever its condition. One that waits for chapter 11 opens
    /// when 11 is cleared, and also if no chapter has the id 11. Without a condition it is open,
    /// unless its episode is unlocked by an item: then time must be left. Other unlock types stay
    /// shut.
    /// </summary>
    private bool IsOpen(UserQuestChapter chapter) => chapter.IsCleared || chapter.masterChapter.ChapterUnlockType switch
    {
        QuestChapterUnlockType.None => !chapter.QuestEpisode.IsItemUnlockType || chapter.GetExpired() > TimeSpan.Zero,
        QuestChapterUnlockType.ChapterClear => Models.GetValueOrDefault(chapter.ChapterUnlockValue)?.IsCleared ?? true,
        _ => false,
    };
}
