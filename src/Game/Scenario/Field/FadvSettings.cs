namespace Tarnel.Fadv;

/// <summary>Which script stands behind each of the screens whose field follows the story.</summary>
public sealed class FadvSettings
{
    public const string Address = LuaText.Folder + "FadvSettings";

    [Field] public FadvScreenSetting homeSetting { get; set; } = new();
    [Field] public FadvScreenSetting formationSetting { get; set; } = new();
    [Field] public FadvScreenSetting refineSetting { get; set; } = new();
    [Field] public FadvScreenSetting missionSetting { get; set; } = new();
}

public sealed class FadvScreenSetting
{
    [Field] public List<FadvUserProgressTrigger> triggers { get; set; } = [];

    /// <summary>The highest of those that hold; of equal ones, the first.</summary>
    public FadvUserProgressTrigger? Choose(Func<long, bool> isSeasonOpen, Func<long, bool> isChapterCleared) =>
        triggers.OrderByDescending(trigger => trigger.priority).FirstOrDefault(trigger =>
            trigger.luaFileName.Length > 0
            && (trigger.targetQuestSeasonId < 1 || isSeasonOpen(trigger.targetQuestSeasonId))
            && (trigger.targetQuestChapterId < 1 || isChapterCleared(trigger.targetQuestChapterId)));
}

/// <param name="targetQuestSeasonId">A season that must be open; 0 for none.</param>
/// <param name="targetQuestChapterId">A chapter that must have been cleared; 0 for none.</param>
/// <param name="bgmName">Empty for the screen's own music.</param>
/// <param name="map">In the home's setting: the village as it looks then, behind all screens that show it.</param>
public sealed record FadvUserProgressTrigger(
    string luaFileName = "", int priority = 0, long targetQuestSeasonId = 0, long targetQuestChapterId = 0,
    string bgmName = "", string memo = "", string map = "");
