using System.Globalization;

namespace Tarnel;

/// <summary>A front whose lines begin with the time of day.</summary>
public abstract class TimedLog<T> where T : ILogCategory
{
    private static string Now =>
        TimeProvider.System.GetLocalNow().ToString("[HH:mm:ss] ", CultureInfo.InvariantCulture);

    public static CategoryLogger GetLogger() => LoggerManager.GetLogger(T.Category);

    public static void Log(object? message)
    {
        if (GetLogger().Enabled) GetLogger().Log(LogLevel.Info, Now + message);
    }

    [Spare] public static void LogFormat(string format, params ReadOnlySpan<object?> args)
    {
        if (GetLogger().Enabled) GetLogger().LogFormat(LogLevel.Info, Now + format, args);
    }
}
