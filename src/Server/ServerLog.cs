using Tarnel.Engine;

namespace Tarnel.Server;

/// <summary>
/// The lines of the server's log. What comes from outside can neither forge one nor steer the terminal that shows it, and
/// whoever is refused all the time doesn't fill the disk with it.
/// </summary>
public sealed class ServerLog(Action<string> write, TimeProvider time)
{
    private const int ToldAMinute = 5, LongestLine = 8000;

    private readonly Lock _gate = new();
    private readonly Dictionary<string, int> _refusals = [];
    private DateTimeOffset _minuteEnd;

    public void Write(string line) => write(LogLine.Plain(line.Length > LongestLine ? line[..LongestLine] : line));

    /// <summary>The first ones of a kind in a minute; of the others only the tenth, the hundredth and so on.</summary>
    /// <param name="kind">One of few: never a text from outside.</param>
    public void WriteRefusal(string kind, string line)
    {
        var count = Count(kind);
        if (count <= ToldAMinute) Write(line);
        else if (count is 10 or 100 or 1000 or 10_000 or 100_000 or 1_000_000) Write($"{line} ({count} like it within a minute)");
    }

    private int Count(string kind)
    {
        lock (_gate)
        {
            if (time.GetUtcNow() is var now && now >= _minuteEnd)
            {
                _refusals.Clear();
                _minuteEnd = now.AddMinutes(1);
            }
            return _refusals[kind] = _refusals.GetValueOrDefault(kind) + 1;
        }
    }
}
