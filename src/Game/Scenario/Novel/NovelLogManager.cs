using static VkoUI.XIUIAdvBacklogCell;

namespace Tarnel;

/// <summary>A line of the backlog.</summary>
public sealed record NovelLog(string label, string speakerName, string messageBody, LogType logType, string? voiceLabel)
{
    public bool IsEmpty() => speakerName.Length == 0 && messageBody.Length == 0;
}

/// <summary>What the player has read of a scene, and the whole of it as its script has written it down.</summary>
public sealed class NovelLogManager
{
    private const string RouteA = "CTRL=RA";

    private readonly List<NovelLog> _full = [], _read = [];
    private bool _skipsGender, _skipsRoute;

    public IReadOnlyList<NovelLog> fullNovelLogList => _full;
    public IReadOnlyList<NovelLog> readNovelLogList => _read;
    public string? lastPlayedVoiceLabel { get; set; }

    /// <summary>
    /// For the whole scene. "CTRL=A" or "CTRL=B" up to "CTRL=END_G" is for one of the heroes only; of a choice, what
    /// is marked "CTRL=RA" stays, and "CTRL=RB" up to "CTRL=END_R" is left out.
    /// </summary>
    public void WriteNovelLog(string label, string speakerName, string messageBody, LogType logType)
    {
        var scripts = LuaScriptManager.Instance;
        if (Begins("CTRL=A")) _skipsGender = !scripts.IsSelectMan();
        else if (Begins("CTRL=B")) _skipsGender = scripts.IsSelectMan();
        else if (Begins("CTRL=END_G")) _skipsGender = false;
        else if (_skipsGender) return;
        else if (Begins("CTRL=RB")) _skipsRoute = true;
        else if (Begins("CTRL=END_R")) _skipsRoute = false;
        else if (!_skipsRoute)
        {
            if (Begins(RouteA)) messageBody = messageBody.Replace(RouteA, "");
            if (scripts.IsLocalized)
                (speakerName, messageBody) =
                    (scripts.GetLuaMasterText(speakerName), scripts.GetLuaMasterText(messageBody));
            _full.Add(Line(label, speakerName, messageBody, logType));
        }

        bool Begins(string control) => messageBody.StartsWith(control, StringComparison.Ordinal);
    }

    public void ForwardNovelLog(string label, string speakerName, string messageBody, LogType logType) =>
        _read.Add(Line(label, speakerName, messageBody, logType));

    public void Reset()
    {
        _full.Clear();
        _read.Clear();
    }

    private NovelLog Line(string label, string speakerName, string body, LogType logType) =>
        new(label, speakerName, OperationTagRegex.Replace(body, ""), logType, lastPlayedVoiceLabel);
}
