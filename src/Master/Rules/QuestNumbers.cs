namespace Tarnel.Master;

public static class QuestNumbers
{
    /// <summary>As the map shows it, such as "2-3"; empty for a chapter that doesn't exist.</summary>
    public static string QuestNumberOf(this Masters masters, long masterQuestChapterId) =>
        masters.QuestChapter.Find(masterQuestChapterId) is { } chapter
            ? NumberIn(masters.QuestEpisode.Require(chapter.MasterQuestEpisodeId), chapter)
            : "";

    /// <summary>The chapter's alone where the episode has none.</summary>
    public static string NumberIn(MasterQuestEpisode episode, MasterQuestChapter chapter) =>
        episode.EpisodeNumber < 1 ? $"{chapter.ChapterNum}" : $"{episode.EpisodeNumber}-{chapter.ChapterNum}";

    /// <summary>How many can play it together: there are rooms for six and for three.</summary>
    public static int RoomSize(this MasterQuestChapter chapter) => chapter.MultiPlayerCount == 6 ? 6 : 3;
}
