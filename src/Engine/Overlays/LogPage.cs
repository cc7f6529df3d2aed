using System.Collections.Concurrent;

namespace Tarnel.Engine.Overlays;

/// <summary>What was logged last, the newest first.</summary>
internal sealed class LogPage
{
    private const int MostKept = 500;
    private const int MostShown = 50;
    private const int LongestLine = 400;

    private readonly ConcurrentQueue<LogLine> _lines = [];
    private LogLevel _least = LogLevel.Info;
    private string _search = "";

    public void Add(LogLine line)
    {
        _lines.Enqueue(line);
        if (_lines.Count > MostKept) _lines.TryDequeue(out _);
    }

    public void Draw(Gui gui)
    {
        _least = gui.Choice("", _least);
        using (gui.Row())
        {
            _search = gui.TextField("Find", _search);
            if (gui.Button("Clear")) _lines.Clear();
        }
        var lines = _lines.Where(
            line => line.Level >= _least && line.Text.Contains(_search, StringComparison.OrdinalIgnoreCase));
        foreach (var line in lines.Reverse().Take(MostShown))
        {
            gui.Label(line.Text.Length > LongestLine ? line.Text[..LongestLine] + "…" : line.Text, ColorOf(line.Level));
        }
    }

    private static Color ColorOf(LogLevel level) => level switch
    {
        LogLevel.Error => GuiColors.Bad,
        LogLevel.Warning => GuiColors.Accent,
        LogLevel.Info => GuiColors.Text,
        _ => GuiColors.Faint,
    };
}
