namespace Tarnel;

public interface ILogCategory
{
    static abstract LogCategory Category { get; }
}

/// <summary>What the static front of every category offers.</summary>
public abstract class CategoryLog<T> where T : ILogCategory
{
    public static CategoryLogger GetLogger() => LoggerManager.GetLogger(T.Category);

    public static void Log(object? message) => GetLogger().Log(LogLevel.Info, message);

    public static void Log(string? message) => GetLogger().Log(LogLevel.Info, message);

    public static void Log(ref LogText<T> message)
    {
        if (message.IsWanted) Log(message.ToString());
    }

    public static void LogFormat(string format, params ReadOnlySpan<object?> args) =>
        GetLogger().LogFormat(LogLevel.Info, format, args);
}
