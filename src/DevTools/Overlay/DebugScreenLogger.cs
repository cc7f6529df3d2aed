using EngineLog = Tarnel.Engine.Log;

namespace Brelix;

/// <summary>Short messages stacked at the bottom right, each for its own time. Logged errors show there too.</summary>
public sealed class DebugScreenLogger : SystemInstanceBase<DebugScreenLogger>, IUpdate
{
    private const float ErrorSeconds = 3;

    private readonly List<LogEntry> _activeLogs = [];

    [Field] public int _fontSize = 12;
    [Field] public float guiHeight = 420;

    /// <summary>While it is off, messages count down unseen.</summary>
    public static bool displayScreenLogger
    {
        get => World.Current.Only<MasterSwitch>().IsOn;
        set => World.Current.Only<MasterSwitch>().IsOn = value;
    }

    /// <summary>Does nothing until a developer has asked for this log.</summary>
    public static void Log(string text, float time, Color? color = null) => Instance?.Add(text, time, color);

    public static DebugScreenLogger CreateInstance() => CreateInstanceWithoutTemplate(nameof(DebugScreenLogger));

    /// <param name="time">Seconds; with 0 or less it stays until <see cref="Clear"/>.</param>
    public void Add(string text, float time, Color? color = null)
    {
        DefaultLogger.Log(text);
        _activeLogs.Insert(0, new LogEntry(text, time, color ?? Color.White));
    }

    public void Clear() => _activeLogs.Clear();

    void IUpdate.Update()
    {
        for (var i = _activeLogs.Count - 1; i >= 0; i--)
        {
            if (!_activeLogs[i].Update(Object.Clock.Delta)) _activeLogs.RemoveAt(i);
        }
    }

    protected override void InitializeSystem()
    {
        EngineLog.Written += OnLogMessage;
        GuiLayer.Create(this, Draw);
    }

    protected override void OnDestroy() => EngineLog.Written -= OnLogMessage;

    // Lines come from any thread; those of another world are not ours.
    private void OnLogMessage(LogLine line)
    {
        if (line is not { Level: LogLevel.Error, Text.Length: > 0 } || (World.HasCurrent && World.Current != World))
            return;
        World.Post(() => Add(line.Text, ErrorSeconds, new Color(1, 0, 0)));
    }

    private void Draw(Gui gui)
    {
        if (!displayScreenLogger) return;
        var (width, height) = DebugGUIUtil.SetGUIScreenHeight(gui, guiHeight);
        gui.FontSize = _fontSize;
        using var area = gui.Area(new Rect(0, 0, width, height));
        gui.Space();
        foreach (var entry in _activeLogs)
        {
            using var row = gui.Row();
            gui.Space();
            using var box = gui.Box();
            gui.Label(entry.Text, entry.Color);
        }
    }

    private sealed class LogEntry(string text, float time, Color color)
    {
        public string Text => text;
        public Color Color => color;

        /// <summary>False when this makes it expire.</summary>
        public bool Update(float deltaTime) => time <= 0 || (time -= deltaTime) > 0;
    }

    private sealed class MasterSwitch
    {
        public bool IsOn = true;
    }
}
