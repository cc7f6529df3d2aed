namespace Tarnel;

/// <summary>One logger a category. Players' programs report only errors of the Default category.</summary>
public static class LoggerManager
{
    private static readonly LogCategory[] Verbose =
        [LogCategory.Default, LogCategory.AssetBundle, LogCategory.Web, LogCategory.Tutorial];

    private static readonly CategoryLogger[] Loggers =
        [.. Enum.GetValues<LogCategory>().Select(c => new CategoryLogger(c))];

    static LoggerManager() => Initialize();

    public static CategoryLogger GetLogger(LogCategory category) => Loggers[(int)category];

    public static void Initialize()
    {
        foreach (var logger in Loggers) logger.Enabled = false;
        var general = GetLogger(LogCategory.Default);
        general.Enabled = true;
        general.Filter = LogLevel.Error;
    }

    /// <summary>What developers read.</summary>
    public static void initializeLogEnable()
    {
        Initialize();
        foreach (var category in Verbose) SetEnabled(category, true);
        GetLogger(LogCategory.Default).Filter = LogLevel.Debug;
    }

    /// <summary>Ask before building a costly text.</summary>
    public static bool IsEnabled(LogCategory category) => GetLogger(category).Enabled;

    public static void SetEnabled(LogCategory category, bool enabled) => GetLogger(category).Enabled = enabled;

    /// <summary>Whether plain lines and warnings pass too.</summary>
    public static bool IsVerbose(LogCategory category) => GetLogger(category).Passes(LogLevel.Info);

    /// <summary>Shows all of a category, or as little as players' programs do.</summary>
    public static void SetVerbose(LogCategory category, bool isVerbose)
    {
        var (logger, hasErrors) = (GetLogger(category), category == LogCategory.Default);
        logger.Enabled = isVerbose || hasErrors;
        logger.Filter = hasErrors && !isVerbose ? LogLevel.Error : LogLevel.Debug;
    }
}
