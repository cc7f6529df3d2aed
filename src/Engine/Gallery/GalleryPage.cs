using System.Numerics;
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
    public bool IsShown => true;

    /// <summary>What can be tried out, in the order in which the tests play it.</summary>
    public virtual IEnumerable<PageStep> Steps => [];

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
    protected static PageStep Check(string name, Func<bool> condition) => new(name, driver => driver.WaitFor(condition));
}

/// <summary>One thing to try on a page.</summary>
public sealed record PageStep(string Name, Func<Driver, Task> Play);

/// <summary>Where a page stands in the gallery's list, and in a sentence or two what there is to see.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PageAttribute(string chapter, string title, string about) : Attribute
{
    public string Chapter => chapter;
    public string Title => title;
    public string About => about;
}
