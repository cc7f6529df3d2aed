namespace Tarnel;

/// <summary>A page that shows a place in space, with its controls beside it.</summary>
public abstract class StudioPage : GamePage
{
    public const string Chapter = "In space";

    [Inject] private readonly GameHost _host = null!;
    [Field] private readonly GuiPanel _panel = null!;
    private readonly Dictionary<string, SceneObject> _shown = [];
    private readonly Dictionary<string, string> _asked = [];

    [Field] protected SceneView View { get; private set; } = null!;
    [Field] protected TimeStrip Strip { get; private set; } = null!;

    protected Exhibits Exhibits => new(_host.Content);

    protected Orbit Orbit { get => View.Get<OrbitControl>()!.Orbit; set => View.Get<OrbitControl>()!.Orbit = value; }

    protected abstract Task OnOpenAsync();

    protected abstract void DrawControls(Gui gui);

    protected sealed override async Task OnLoadAsync()
    {
        await OnOpenAsync();
        _panel.Draw = gui =>
        {
            using var scroll = gui.Scroll();
            DrawControls(gui);
        };
    }

    /// <summary>
    /// Shows a document in place of the last one in that role; cancelled if another is asked for meanwhile.
    /// </summary>
    protected async Task<SceneObject> ShowAsync(string role, string address)
    {
        _asked[role] = address;
        var template = await LoadAsync<Template>(address);
        if (_asked[role] != address) throw new OperationCanceledException();
        _shown.GetValueOrDefault(role)?.DestroyNow();
        return _shown[role] = template.Create(View.Stage, Container.InjectTree);
    }

    /// <summary>A button for each document; answers the one that was clicked.</summary>
    protected string? Choose(Gui gui, string role, IEnumerable<string> addresses, string? chosen = null)
    {
        gui.Heading(role);
        using var column = gui.Column(role);
        string? clicked = null;
        foreach (var address in addresses)
        {
            if (gui.Button(Exhibits.NameOf(address), address == (chosen ?? _asked.GetValueOrDefault(role))))
            {
                clicked = address;
            }
        }
        return clicked;
    }
}
