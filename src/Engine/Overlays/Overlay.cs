using Tarnel.Engine.Driving;

namespace Tarnel.Engine.Overlays;

/// <summary>The developers' overlay: pages of tools at the right of the window, over whatever the game shows.</summary>
public sealed class Overlay
{
    private const float Width = 680;

    private readonly World _world;
    private readonly OrderedDictionary<string, Action<Gui>> _pages = [];
    private readonly LogPage _log = new();
    private GuiLayer? _layer;
    private bool _isListening;

    internal Overlay(World world)
    {
        _world = world;
        AddPage("Frames", new FramesPage(world).Draw);
        AddPage("Objects", new ObjectsPage(world).Draw);
        AddPage("Log", _log.Draw);
    }

    /// <summary>The title of the page that it shows when it is open.</summary>
    public string Page { get; set; } = "Frames";

    public bool IsOpen
    {
        get => _layer.Exists();
        set
        {
            if (value == IsOpen) return;
            _world.Stats.MeasuresPhases = value;
            if (value) (_layer = GuiLayer.Create("Overlay", Draw)).Object.Add<View>();
            else _layer!.Object.DestroyNow();
        }
    }

    /// <summary>Adds a page, or replaces that of the same title, until the answer is disposed.</summary>
    /// <param name="draw">Called each frame while the page is shown.</param>
    public IDisposable AddPage(string title, Action<Gui> draw)
    {
        _pages[title] = draw;
        return R3.Disposable.Create(() =>
        {
            if (_pages.GetValueOrDefault(title) == draw) _pages.Remove(title);
        });
    }

    /// <summary>From now on its key opens and closes it, and it keeps what is logged.</summary>
    public void Listen()
    {
        if (_isListening) return;
        _isListening = true;
        Log.Written += _log.Add;
        _world.App.Quitting += () => Log.Written -= _log.Add;
        _world.On(FramePhase.Input, () =>
        {
            if (_world.Input.Actions.WasPressed("Overlay")) IsOpen = !IsOpen;
        });
    }

    private void Draw(Gui gui)
    {
        var screen = _layer!.Size;
        using var area = gui.Area(new Rect(screen.X - Width - 12, 12, Width, screen.Y - 24), fills: true);
        using var box = gui.Box();
        Page = gui.Choice("", Page, _pages.Keys, perRow: 5);
        using var scroll = gui.Scroll("page");
        if (_pages.TryGetValue(Page, out var draw)) draw(gui);
    }

    private sealed class View : Component, IDrivenView
    {
        public bool IsShown => true;

        // Over the other layers.
        protected override void OnCreate() => Get<Ui.Canvas>()!.Order++;
    }
}
