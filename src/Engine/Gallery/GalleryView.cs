using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>Lists pages, shows one of them and plays its steps.</summary>
public sealed class GalleryView : Component, IDrivenView, IUpdate
{
    private const string LastPage = "Gallery.Page";

    // Over the canvases that pages make for themselves, under the overlay.
    private const int ListsOrder = 20_000;

    private static readonly (int Width, int Height)[] WindowSizes = [(1920, 1080), (1280, 720), (1024, 768)];
    internal static readonly Vector4 SheetMargins = new(408, 40, 400, 196);

    private readonly List<StepRow> _stepRows = [];
    private PageHost _host = null!;
    private AssetStore _parts = null!;
    private PreferenceStore? _memory;
    private IReadOnlyList<PageEntry> _entries = [];
    private PageEntry? _shown;
    private Task _opening = Task.CompletedTask;

    [Field] private readonly SceneObject _paper = null!;
    [Field] private readonly SceneObject _page = null!;
    [Field] private readonly Canvas _lists = null!;
    [Field] private readonly PageList _shelf = null!;
    [Field] private readonly SceneObject _steps = null!;
    [Field] private readonly SceneObject _sizes = null!;
    [Field] private readonly SceneObject _trial = null!;
    [Field] private readonly TextLabel _title = null!;
    [Field] private readonly TextLabel _about = null!;
    [Field] private readonly TextLabel _fault = null!;
    [Field] private readonly Button _playAll = null!;

    public bool IsShown => true;

    /// <summary>Whether the page has the window to itself.</summary>
    public bool IsAlone
    {
        get;
        set
        {
            field = value;
            var isWindow = _shown?.Frame == PageFrame.Window;
            _lists.Object.ActiveSelf = !value;
            _paper.ActiveSelf = !isWindow;
            _page.Rect.Fill(value || isWindow ? default : SheetMargins);
        }
    }

    /// <summary>Opens the gallery on a canvas of its own.</summary>
    /// <param name="page">The name of the first page; without one, that which was open last.</param>
    /// <param name="memory">Remembers the open page.</param>
    /// <param name="resize">Gives the window another size, where there is one.</param>
    /// <param name="sources">Where pages are, beside the engine's own.</param>
    public static GalleryView Open(
        string? page = null, PreferenceStore? memory = null, Action<int, int>? resize = null,
        params PageSource[] sources)
    {
        var canvas = SceneObject.CreateRect("Gallery");
        canvas.MoveTo(canvas.World.Scenes.Lasting);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        var engine = PageSource.OfEngine();
        var view = engine.Assets.CreatePart("GalleryView", canvas).Get<GalleryView>()!;
        view.Begin([engine, .. sources], memory, resize);
        if (page is null) view.ShowLast();
        else view.Show(page).Forget($"The page {page}");
        return view;
    }

    /// <summary>Takes it and its page away, as where the game itself is to begin.</summary>
    public void Close() => Object.Parent!.DestroyNow();

    /// <summary>
    /// Opens a page by its name and ends when it is ready. One that is more than a sheet opens alone.
    /// </summary>
    public Task Show(string name)
    {
        var entry = _entries.FirstOrDefault(entry => entry.Name == name)
            ?? throw new DriveException(
                $"There is no page \"{name}\"{NearMiss.Hint(name, _entries.Select(e => e.Name))}");
        return Show(entry, alone: entry.Frame != PageFrame.Sheet);
    }

    /// <summary>Plays the steps of the open page in their order; fails with the first that doesn't hold.</summary>
    public async Task PlaySteps()
    {
        await _opening;
        foreach (var row in _stepRows.ToArray())
        {
            // Another page may have been opened meanwhile.
            if (!row.Exists()) return;
            if (await row.Play(_host.Driver) is { } failure) throw new DriveException($"{row.Step.Name}: {failure}");
        }
    }

    void IUpdate.Update()
    {
        if (World.Input.Actions.WasPressed("GalleryAlone")) IsAlone = !IsAlone;
        // Whatever the window's shape, a page has no less room than it was made for.
        var (scaler, window) = (Object.GetAbove<CanvasScaler>()!, World.Screen.Size);
        var match = window.X / window.Y < scaler.ReferenceSize.X / scaler.ReferenceSize.Y ? 0 : 1;
        if (scaler.Match != match) scaler.Match = match;
    }

    protected override void OnDestroy() => _host.Dispose();

    private void Begin(PageSource[] sources, PreferenceStore? memory, Action<int, int>? resize)
    {
        (_parts, _memory) = (sources[0].Assets, memory);
        (_lists.HasOwnOrder, _lists.Order) = (true, ListsOrder);
        _entries = PageCatalog.Find(sources.Select(source => source.Assembly));
        _host = new PageHost(_page, sources);
        _shelf.Fill(_entries, _parts);
        _shelf.Chosen += Choose;
        _playAll.Clicked += () => PlayAnew().Forget("The steps of a page");
        foreach (var source in sources)
        {
            source.Assets.Reloaded += _ =>
            {
                if (this.Exists()) Show(_shown!, IsAlone).Forget("The page");
            };
        }
        if (resize is null) return;
        foreach (var (width, height) in WindowSizes)
        {
            var button = _parts.CreatePart("SizeButton", _sizes, $"{width} × {height}");
            button.Name = $"{width}x{height}";
            button.Get<Button>()!.Clicked += () => resize(width, height);
        }
    }

    private void ShowLast()
    {
        var last = _memory?.GetString(LastPage);
        Choose(_entries.FirstOrDefault(entry => entry.Name == last)
            ?? _entries.First(entry => entry.Name == "ControlsPage"));
    }

    private void Choose(PageEntry entry) => Show(entry, alone: false).Forget($"The page {entry.Name}");

    private Task Show(PageEntry entry, bool alone)
    {
        _shown = entry;
        _memory?.SetString(LastPage, entry.Name);
        (_title.Text, _about.Text, _fault.Text) = (entry.Title, entry.About, "");
        _shelf.Mark(entry);
        IsAlone = alone;
        return _opening = Open(entry);
    }

    private async Task Open(PageEntry entry)
    {
        foreach (var row in _stepRows) row.Object.DestroyNow();
        _stepRows.Clear();
        _trial.ActiveSelf = false;
        try
        {
            foreach (var step in (await _host.Open(entry)).Steps) AddRow(step);
        }
        catch (Exception e) when (e is not OperationCanceledException && _shown == entry)
        {
            _fault.Text = e.Message;
            IsAlone = false;
            throw;
        }
        _trial.ActiveSelf = _stepRows.Count > 0;
    }

    private void AddRow(PageStep step)
    {
        var row = _parts.CreatePart("StepRow", _steps).Get<StepRow>()!;
        row.Step = step;
        row.Clicked += () => row.Play(_host.Driver).Forget(step.Name);
        _stepRows.Add(row);
    }

    private async Task PlayAnew()
    {
        await Show(_shown!, IsAlone);
        try
        {
            await PlaySteps();
        }
        catch (DriveException)
        {
            // The step's row says what went wrong.
        }
    }
}
