using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>What a pointer did, as its handlers get it. Ids: -1 for the mouse, 0 and up for touches.</summary>
public readonly record struct PointerEvent(int Id, Vector2 Position)
{
    /// <summary>How far it has moved since the last frame, while it drags.</summary>
    public Vector2 Delta { get; init; }

    /// <summary>Where and with which camera it went down last.</summary>
    public Vector2 PressPosition { get; init; }
    public Camera? PressCamera { get; init; }

    /// <summary>The topmost object under it.</summary>
    public SceneObject? Over { get; init; }

    /// <summary>What lay under it when it went down.</summary>
    public SceneObject? Pressed { get; init; }

    /// <summary>2 for the second of two quick clicks, and so on.</summary>
    public int ClickCount { get; init; }

    /// <summary>
    /// Whether it has clicked there before, and has since neither moved away nor paused over what came up there.
    /// </summary>
    public bool ClicksOn { get; init; }
    public bool IsDragging { get; init; }

    /// <summary>Turns of the wheel, up and right above 0.</summary>
    public Vector2 Scroll { get; init; }

    /// <summary>Whether the press ends without having been meant: something else took it over.</summary>
    public bool IsCancelled { get; init; }

    /// <summary>The position as seen by an object on a canvas.</summary>
    public Vector2 In(RectTransform rect) => rect.FromPicture(Position);

    public Vector2 PressIn(RectTransform rect) => rect.FromPicture(PressPosition);
}
