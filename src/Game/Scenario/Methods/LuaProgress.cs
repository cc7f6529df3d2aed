namespace LuaMethods;

/// <summary>How far the player has come, for villagers whose lines follow the story.</summary>
public static class LuaProgress
{
    public static bool IsCleared(long masterQuestChapterId) =>
        Tarnel.Fadv.FadvHolder.Instance?.UserQuestChapters.GetValueOrDefault(masterQuestChapterId)?.IsCleared == true;

    /// <summary>Where the village is, as it looks at this point of the story.</summary>
    public static string GetSquare() => Tarnel.LuaScriptManager.Instance.SquareAddress;
}
