using System.Globalization;
using System.Text;

namespace Tarnel.Engine;

public enum LogLevel { Debug, Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text, Exception? Exception = null)
{
    public override string ToString() =>
        Plain(Exception is null ? $"{Level}: {Text}" : $"{Level}: {Text}\n{Exception}");

    /// <summary>
    /// What other players wrote may be part of it: it can neither steer a terminal nor forge a line, for only the first
    /// one begins at the edge.
    /// </summary>
    public static string Plain(string lines)
    {
        var text = new StringBuilder(lines.Length);
        foreach (var character in lines)
        {
            if (character == '\n') text.Append("\n    ");
            else if (char.GetUnicodeCategory(character) is not (UnicodeCategory.Control or UnicodeCategory.Format
                or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator)) text.Append(character);
            else if (character != '\r') text.Append('�');
        }
        return text.ToString();
    }
}

/// <summary>Where the engine and the game say what happened. Lines go to every listener, from any thread.</summary>
public static class Log
{
    [ThreadStatic] private static List<LogLine>? _captured;

    public static event Action<LogLine>? Written;

    public static void Debug(string text) => Write(new LogLine(LogLevel.Debug, text));
    public static void Info(string text) => Write(new LogLine(LogLevel.Info, text));
    public static void Warning(string text) => Write(new LogLine(LogLevel.Warning, text));
    public static void Error(string text, Exception? exception = null) =>
        Write(new LogLine(LogLevel.Error, text, exception));

    public static void Write(LogLine line)
    {
        _captured?.Add(line);
        Written?.Invoke(line);
    }

    /// <summary>
    /// Collects what this thread logs until disposed, for tests and for tools that report at their end.
    /// </summary>
    /// <param name="passesOn">Whoever captured before gets the lines too, at the end.</param>
    public static LogCapture Capture(bool passesOn = false) => new(passesOn);

    public sealed class LogCapture : IDisposable
    {
        private readonly List<LogLine>? _outer = _captured;
        private readonly bool _passesOn;

        internal LogCapture(bool passesOn) => (_passesOn, _captured) = (passesOn, Lines);

        public List<LogLine> Lines { get; } = [];
        public IEnumerable<string> Errors => Lines.Where(l => l.Level == LogLevel.Error).Select(l => l.Text);

        public void Dispose()
        {
            _captured = _outer;
            if (_passesOn) _outer?.AddRange(Lines);
        }
    }
}
