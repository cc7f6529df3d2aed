/*
 * Lists the states and kinds that views of quests and of the tower work with. Difficulty,
 * QuestChapterCategory and ChapterType take their numbers from the master table, so that a cast
 * converts them; the rest count from 0 by place. UIConstantConverter produces several of these,
 * partly by cast, so their order must not change on its own.
 */
using Table = Tarnel.Master;

namespace VkoUI;

public static class UIQuestConstant
{
    public enum Difficulty
    {
        NONE = (int)Table.QuestChapterDifficulty.None, NORMAL = (int)Table.QuestChapterDifficulty.Normal,
        HARD = (int)Table.QuestChapterDifficulty.Hard, VERY_HARD = (int)Table.QuestChapterDifficulty.VeryHard,
    }

    public enum ClearRank { NONE, S, A, B, C }
    /// <summary>
    /// UIConstantConverter casts most table values straight to this enum, so the places here must
    /// match the table's numbers.
    /// </summary>
    public enum QuestEpisodeType { NONE, MAIN, TRAINING, HARD, EVENT }

    public enum QuestChapterCategory
    {
        NONE = (int)Table.QuestChapterCategory.None, DIFFICULTY = (int)Table.QuestChapterCategory.Difficulty,
        LIMITED = (int)Table.QuestChapterCategory.Limited,
    }

    public enum ChapterType
    {
        NONE = (int)Table.QuestChapterCellType.None, STORY = (int)Table.QuestChapterCellType.Story,
        BATTLE = (int)Table.QuestChapterCellType.Battle, EXPLORATION = (int)Table.QuestChapterCellType.Exploration,
        BOSS = (int)Table.QuestChapterCellType.Boss, SUB_STORY = (int)Table.QuestChapterCellType.SubStory,
    }

    public enum EventType { NONE, SCENARIO_EVENT, BREAK_BATTLE, RANKING_EVENT }
    public enum QuestContentType { NORMAL, ABYSS }
    public enum QuestTrainingDungeonType { MATERIAL, EQUIPMENT }
    public enum QuestMainDungeonType { SEASON1, SEASON2 }
    public enum SupporterType { ADMIN, FRIEND }
    /// <summary>
    /// Named from another side than the table's enum: the table's Default becomes EVENT here, and
    /// its other values become DEFAULT.
    /// </summary>
    public enum QuestHardType { DEFAULT, EVENT }
    public enum EpisodeCondition { UN_SATISFIED, SATISFIED, OPENED, EXPIRED }
    public enum QuestState { NONE, NEW, CLEAR, COMPLETE, CLEAR_EX, COMPLETE_EX }
}

public static class UITowerQuestConstant
{
    public enum TowerQuestState { NONE, NEW, CLEAR, COMPLETE, CLEAR_EX, COMPLETE_EX }

    /// <summary>
    /// Takes its numbers by way of Difficulty, so it follows the table without naming it.
    /// </summary>
    public enum TowerDifficulty
    {
        NONE = UIQuestConstant.Difficulty.NONE, NORMAL = UIQuestConstant.Difficulty.NORMAL,
        HARD = UIQuestConstant.Difficulty.HARD, VERY_HARD = UIQuestConstant.Difficulty.VERY_HARD,
    }

    /// <summary>
    /// Must list the same members in the same order as UIQuestConstant.ClearRank, from which it is
    /// cast.
    /// </summary>
    public enum ClearRank { NONE, S, A, B, C }
}
