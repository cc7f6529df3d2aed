namespace Tarnel;

/// <summary>All that the window shows while the answers are recorded: what is going on, and how it has ended.</summary>
public sealed class RecorderPanel : Component
{
    private const int MostLines = 200;

    private static readonly Color Red = new(1, 0.2f, 0.2f), Orange = new(1, 0.65f, 0);

    private readonly List<LogLine> _lines = [];
    private Container _game = null!;
    private CancellationTokenSource? _cancel;

    /// <summary>Ends with the first recording.</summary>
    public static Task ShowAsync(Container game)
    {
        var panel = new SceneObject(nameof(RecorderPanel)).Add<RecorderPanel>();
        panel._game = game;
        LoggerManager.initializeLogEnable();
        GuiLayer.Create(panel, panel.Draw);
        return panel.RecordAsync();
    }

    protected override void OnCreate() => Log.Written += OnLogMessage;

    protected override void OnDestroy()
    {
        Log.Written -= OnLogMessage;
        _cancel?.Dispose();
    }

    private async Task RecordAsync()
    {
        using var cancel = _cancel = new CancellationTokenSource();
        var content = _game.Resolve<GameHost>().Content.Paths[0];
        try
        {
            var routes = await _game.Create<DummyResponseUpdater>().RecordAsync(content, cancel.Token);
            Log.Info($"Written to {content}:\n{string.Join('\n', routes)}");
        }
        catch (Exception e) when (!World.IsClosing)
        {
            Log.Error($"The recording has failed: {e.Message}");
        }
        finally
        {
            _cancel = null;
        }
    }

    // Lines come from any thread. What travels is told in debug lines, by the dozen.
    private void OnLogMessage(LogLine line)
    {
        if (line.Level == LogLevel.Debug || (World.HasCurrent && World.Current != World)) return;
        World.Post(() =>
        {
            _lines.Add(line);
            if (_lines.Count > MostLines) _lines.RemoveAt(0);
        });
    }

    private void Draw(Gui gui)
    {
        using var box = gui.Box();
        gui.Heading("Answers without a server");
        gui.Label(_cancel is null ? "" : ServerRequest.CurrentStatus.CurrentValue.routing);
        using (gui.Row("buttons"))
        {
            if (_cancel is null && gui.Button("Update"))
            {
                _lines.Clear();
                TitleOverlayPage.ClearUserData();
                _game.Resolve<DataReset>().Reset();
                RecordAsync().Forget("The recording");
            }
            if (_cancel is { } running && gui.Button("Cancel")) running.Cancel();
            if (gui.Button("Clear")) _lines.Clear();
        }
        using var scroll = gui.Scroll();
        // The newest first, so that nobody has to follow it.
        for (var i = _lines.Count - 1; i >= 0; i--)
        {
            var (level, text, _) = _lines[i];
            gui.Label(text, level switch { LogLevel.Error => Red, LogLevel.Warning => Orange, _ => null });
        }
    }
}
