using Tarnel.Engine.Content;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>
/// Something to look at, and a test of it: steps with names, played in the gallery at a click and without a window in
/// the tests. Its layout is the document of the same name, where there is one. A page is found by its type; it needs no
/// list.
/// </summary>
public abstract class GalleryPage : Component, IDrivenView
{
    private SceneObject? _space;

    /// <summary>Whether it has loaded what it shows.</summary>
    public bool IsShown { get; private set; }

    public PageEntry Entry { get; internal set; } = null!;

    /// <summary>The store that its document came from.</summary>
    public AssetStore Assets { get; internal set; } = null!;

    /// <summary>An object in space that goes with the page, for cameras, figures and canvases of its own.</summary>
    protected SceneObject Space
    {
        get
        {
            if (_space is not null) return _space;
            _space = new SceneObject(Object.Name + "Space");
            Object.Lifetime.Register(_space.DestroyNow);
            return _space;
        }
    }

    /// <summary>What can be tried out, in the order in which the tests play it.</summary>
    public virtual IEnumerable<PageStep> Steps => [];

    internal async Task Load()
    {
        await OnLoadAsync();
        IsShown = true;
    }

    /// <summary>Runs after the page was created; its steps are asked for when this has ended.</summary>
    protected virtual Task OnLoadAsync() => Task.CompletedTask;

    /// <summary>Loads something for as long as the page is there; ends cancelled where that goes first.</summary>
    protected async Task<T> LoadAsync<T>(string address) where T : class
    {
        var loaded = await Assets.Load<T>(address).AddTo(this);
        Object.Lifetime.ThrowIfCancellationRequested();
        return loaded;
    }

    /// <summary>Makes one of the engine's own parts, and writes its label.</summary>
    private protected SceneObject AddPart(string part, SceneObject parent, string label) =>
        Assets.CreatePart(part, parent, label);

    /// <summary>A step written in lines of a drive.</summary>
    protected static PageStep Step(string name, params string[] lines)
    {
        var script = DriveScript.Parse(string.Join('\n', lines), name);
        return new PageStep(name, driver => driver.Play(script));
    }

    /// <summary>A step that does something of its own.</summary>
    protected static PageStep Step(string name, Action action) => new(name, _ =>
    {
        action();
        return Wait.NextFrame();
    });

    /// <summary>A step that takes its time.</summary>
    protected static PageStep Await(string name, Func<Task> work) => new(name, _ => work());

    /// <summary>A step that drags something by a distance in units of layout.</summary>
    protected static PageStep Drag(string name, Func<RectTransform> what, Vector2 distance) => new(name, async driver =>
    {
        var rect = what();
        var from = rect.ToWorld(new Vector3(rect.LocalRect.Center, 0));
        var start = new Vector2(from.X, from.Y);
        await driver.Press(start);
        await driver.Drag(start + distance * (rect.Object.GetAbove<Canvas>()?.ScaleFactor ?? 1));
        await driver.Release();
    });

    /// <summary>A step that waits for a condition and fails where it doesn't come true.</summary>
    protected static PageStep Check(string name, Func<bool> condition, float seconds = Driver.Patience) =>
        new(name, driver => driver.WaitFor(condition, seconds));
}

/// <summary>One thing to try on a page.</summary>
public sealed record PageStep(string Name, Func<Driver, Task> Play)
{
    /// <summary>Plays it; answers what went wrong, or nothing where it held.</summary>
    internal async Task<string?> Try(Driver driver)
    {
        try
        {
            await Play(driver);
            return null;
        }
        catch (Exception e)
        {
            return e is DriveException or OperationCanceledException ? e.Message : e.ToString();
        }
    }
}
