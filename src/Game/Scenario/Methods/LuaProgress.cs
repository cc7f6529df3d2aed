namespace LuaMethods;

/// <summary>How far the player has come, for villagers whose lines follow the story.</summary>
public static class LuaProgress
{
    public static bool IsCleared(long masterQuestChapterId) =>
        Tarnel.Fadv.FadvHolder.Instance?.UserQuestChapters.GetValueOrDefault(masterQuestChapterId)?.IsCleared == true;
}
