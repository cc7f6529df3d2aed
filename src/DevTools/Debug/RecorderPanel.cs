using Tarnel.Engine.Overlays;

namespace Tarnel;

/// <summary>All that the window shows while the answers are recorded: how far it is, and how it has ended.</summary>
public sealed class RecorderPanel : Component
{
    private readonly CancellationTokenSource _cancel = new();
    private string? _outcome;

    /// <summary>Ends with the recording.</summary>
    public static Task ShowAsync(Container game)
    {
        var panel = new SceneObject(nameof(RecorderPanel)).Add<RecorderPanel>();
        GuiLayer.Create(panel, panel.Draw);
        return panel.RecordAsync(game);
    }

    protected override void OnDestroy() => _cancel.Dispose();

    private async Task RecordAsync(Container game)
    {
        var content = game.Resolve<GameHost>().Content.Paths[0];
        try
        {
            var routes = await game.Create<DummyResponseUpdater>().RecordAsync(content, _cancel.Token);
            _outcome = $"Written to {content}:\n{string.Join('\n', routes)}";
        }
        catch (Exception e) when (!World.IsClosing)
        {
            Log.Error(_outcome = $"The recording has failed: {e.Message}");
        }
    }

    private void Draw(Gui gui)
    {
        using var box = gui.Box();
        gui.Heading("Answers without a server");
        gui.Label(_outcome ?? ServerRequest.CurrentStatus.CurrentValue.routing);
        if (_outcome is null && gui.Button("Cancel")) _cancel.Cancel();
    }
}
