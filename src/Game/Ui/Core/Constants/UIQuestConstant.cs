namespace VkoUI;

public static class UIQuestConstant
{
    public enum Difficulty { NONE, NORMAL, HARD, VERY_HARD }
    public enum ClearRank { NONE, S, A, B, C }
    public enum QuestEpisodeType { NONE, MAIN, TRAINING, HARD, EVENT }
    public enum QuestChapterCategory { NONE, DIFFICULTY, LIMITED }
    public enum ChapterType { NONE, STORY, BATTLE, EXPLORATION, BOSS, SUB_STORY }
    public enum EventType { NONE, SCENARIO_EVENT, BREAK_BATTLE, RANKING_EVENT }
    public enum QuestContentType { NORMAL, ABYSS }
    public enum QuestTrainingDungeonType { MATERIAL, EQUIPMENT }
    public enum QuestMainDungeonType { SEASON1, SEASON2 }
    public enum SupporterType { ADMIN, FRIEND }
    public enum QuestHardType { DEFAULT, EVENT }
    public enum EpisodeCondition { UN_SATISFIED, SATISFIED, OPENED, EXPIRED }
    public enum QuestState { NONE, NEW, CLEAR, COMPLETE, CLEAR_EX, COMPLETE_EX }
}

public static class UITowerQuestConstant
{
    public enum TowerQuestState { NONE, NEW, CLEAR, COMPLETE, CLEAR_EX, COMPLETE_EX }
    public enum TowerDifficulty { NONE, NORMAL, HARD, VERY_HARD }
    public enum ClearRank { NONE, S, A, B, C }
}
