namespace Tarnel;

/// <summary>A front that also takes warnings, errors and exceptions.</summary>
public abstract class LeveledLog<T> : CategoryLog<T> where T : ILogCategory
{
    public static void LogWarning(object? message) => GetLogger().Log(LogLevel.Warning, message);
    public static void LogError(object? message) => GetLogger().Log(LogLevel.Error, message);
    public static void LogError(object? message, object context) => LogError($"{message} ({context})");
    public static void LogException(Exception exception) => GetLogger().LogException(exception);
}
