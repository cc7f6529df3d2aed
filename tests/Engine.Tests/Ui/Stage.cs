using System.Numerics;
using Tarnel.Engine.Input;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

/// <summary>A canvas over a screen of 1920 x 1080, and pointers and keys that follow a script.</summary>
internal sealed class Stage : IDisposable
{
    public Stage()
    {
        World.Input.Sources.Add(Input);
        Root = SceneObject.CreateRect("canvas");
        Root.Add<Canvas>();
    }

    public World World { get; } = new();
    public ScriptedInput Input { get; } = new();
    public SceneObject Root { get; }

    /// <summary>An image at a place counted from its parent's lower left.</summary>
    public SceneObject Box(string name, float x, float y, float width, float height, SceneObject? parent = null)
    {
        var box = SceneObject.CreateRect(name, parent ?? Root);
        (box.Rect.AnchorMin, box.Rect.AnchorMax, box.Rect.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        (box.Rect.AnchoredPosition, box.Rect.Size) = (new Vector2(x, y), new Vector2(width, height));
        box.Add<Image>();
        return box;
    }

    /// <summary>Steps until everything that is scripted has happened.</summary>
    public void Play()
    {
        do World.Step();
        while (!Input.IsIdle);
    }

    /// <summary>Presses at the first point and moves through the others, a frame each.</summary>
    public void Drag(params ReadOnlySpan<Vector2> points)
    {
        Input.Down(points[0]);
        foreach (var point in points[1..]) Input.Move(point);
        Play();
    }

    public void Dispose() => World.Dispose();
}
