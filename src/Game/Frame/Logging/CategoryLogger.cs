using System.Globalization;

namespace Tarnel;

/// <summary>Logs for one category; texts are only put together when they pass.</summary>
public sealed class CategoryLogger(LogCategory category)
{
    public bool Enabled { get; set; }

    /// <summary>The least that passes.</summary>
    public LogLevel Filter { get; set; }

    public void Log(LogLevel level, object? message)
    {
        if (Passes(level)) Write(level, message?.ToString());
    }

    public void LogFormat(LogLevel level, string format, params ReadOnlySpan<object?> args)
    {
        if (!Passes(level)) return;
        try
        {
            Write(level, string.Format(CultureInfo.InvariantCulture, format, args));
        }
        catch (FormatException)
        {
            Write(level, $"{format} [{string.Join(", ", args.ToArray())}]");
        }
    }

    public void LogException(Exception exception)
    {
        // One that was never thrown has nothing to tell but its message.
        var detail = exception.StackTrace is null ? exception.InnerException : exception;
        if (Enabled) Engine.Log.Write(new LogLine(LogLevel.Error, Mark(exception.Message), detail));
    }

    public bool Passes(LogLevel level) => Enabled && level >= Filter;

    private void Write(LogLevel level, string? text) => Engine.Log.Write(new LogLine(level, Mark(text)));

    private string Mark(string? text) => category == LogCategory.Default ? text ?? "" : $"[{category}] {text}";
}
