using System.Reflection;
using Tarnel.Engine.Content;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>Lists pages, shows one of them and plays its steps.</summary>
public sealed class GalleryView : Component, IDrivenView
{
    private const string LastPage = "Gallery.Page";
    private static readonly (int Width, int Height)[] WindowSizes = [(1920, 1080), (1280, 720), (1024, 768)];

    private readonly List<StepRow> _stepRows = [];
    private PageHost _host = null!;
    private AssetStore _assets = null!;
    private PreferenceStore? _memory;
    private IReadOnlyList<PageEntry> _entries = [];
    private PageEntry? _shown;

    [Field] private readonly SceneObject _rows = null!;
    [Field] private readonly SceneObject _page = null!;
    [Field] private readonly SceneObject _steps = null!;
    [Field] private readonly SceneObject _sizes = null!;
    [Field] private readonly SceneObject _trial = null!;
    [Field] private readonly TextLabel _title = null!;
    [Field] private readonly TextLabel _about = null!;
    [Field] private readonly Button _playAll = null!;

    public bool IsShown => true;

    /// <summary>Opens the gallery on a canvas of its own, with the page that was open last.</summary>
    /// <param name="memory">Remembers the open page.</param>
    /// <param name="resize">Gives the window another size, where there is one.</param>
    /// <param name="assemblies">Where the pages are, beside the engine's own.</param>
    public static GalleryView Open(
        PreferenceStore? memory = null, Action<int, int>? resize = null, params IEnumerable<Assembly> assemblies)
    {
        Assembly[] all = [typeof(GalleryView).Assembly, .. assemblies];
        var canvas = SceneObject.CreateRect("Gallery");
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>(scaler => scaler.Match = 0.5f);
        var assets = PageHost.LoadFrom(all);
        var view = PageHost.Create(assets, "GalleryView", canvas).Get<GalleryView>()!;
        view.Begin(PageCatalog.Find(all), assets, memory, resize);
        return view;
    }

    public void Show(PageEntry entry)
    {
        _shown = entry;
        _memory?.SetString(LastPage, entry.Name);
        _title.Text = entry.Title;
        _about.Text = entry.About;
        MarkShown();
        Restart();
    }

    private void Begin(IReadOnlyList<PageEntry> entries, AssetStore assets, PreferenceStore? memory, Action<int, int>? resize)
    {
        (_entries, _assets, _memory) = (entries, assets, memory);
        _host = new PageHost(assets, _page);
        _playAll.Clicked += () => PlayAll().Forget("The steps of a page");
        foreach (var (width, height) in WindowSizes)
        {
            if (resize is null) break;
            var button = PageHost.Create(_assets, "SizeButton", _sizes);
            button.Name = $"{width}x{height}";
            button.Find("label")!.Get<TextLabel>()!.Text = $"{width} × {height}";
            button.Get<Button>()!.Clicked += () => resize(width, height);
        }
        List("");
        var last = memory?.GetString(LastPage);
        Show(entries.FirstOrDefault(e => e.Name == last) ?? entries[0]);
    }

    /// <summary>Makes the page anew, as it is before any step.</summary>
    private void Restart()
    {
        var page = _host.Open(_shown!);
        foreach (var row in _stepRows) row.Object.DestroyNow();
        _stepRows.Clear();
        foreach (var step in page.Steps)
        {
            var row = PageHost.Create(_assets, "StepRow", _steps).Get<StepRow>()!;
            row.Step = step;
            row.Clicked += () => row.Play(_host.Driver).Forget(step.Name);
            _stepRows.Add(row);
        }
        _trial.ActiveSelf = _stepRows.Count > 0;
    }

    private async Task PlayAll()
    {
        Restart();
        foreach (var row in _stepRows.ToArray())
        {
            // Another page may have been opened meanwhile.
            if (!row.Exists() || !await row.Play(_host.Driver)) return;
        }
    }

    private void List(string search)
    {
        foreach (var row in _rows.Children.ToArray()) row.DestroyNow();
        foreach (var chapter in _entries.Where(e => e.Matches(search)).GroupBy(e => e.Chapter))
        {
            PageHost.Create(_assets, "ChapterRow", _rows).Find("label")!.Get<TextLabel>()!.Text = chapter.Key.ToUpperInvariant();
            foreach (var entry in chapter)
            {
                var row = PageHost.Create(_assets, "PageRow", _rows);
                row.Name = entry.Name;
                row.Find("label")!.Get<TextLabel>()!.Text = entry.Title;
                row.Get<Button>()!.Clicked += () => Show(entry);
            }
        }
        MarkShown();
    }

    private void MarkShown()
    {
        foreach (var row in _rows.Children)
        {
            if (row.Get<Button>() is { } button) button.Selected = row.Name == _shown?.Name;
        }
    }
}
