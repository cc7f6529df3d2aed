namespace Tarnel.Engine.Graphics;

/// <summary>
/// One pass over a picture. Cameras draw by depth, lowest first, into the window or a texture; canvases that belong to
/// one are drawn with it, after the scene.
/// </summary>
public sealed class Camera : Component
{
    [Field] public float Depth { get; set; }

    /// <summary>What the picture is filled with first; without, it keeps what earlier cameras drew.</summary>
    [Field] public Color? Background { get; set; }

    /// <summary>Draws into this texture in place of the window.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Draws the scene that it sees, before its canvases.</summary>
    public event Action<Camera>? Drawing;

    /// <summary>Works on the finished picture of this camera.</summary>
    public event Action<Camera>? Drawn;

    protected override void OnEnable() => World.Cameras.Add(this);
    protected override void OnDisable() => World.Cameras.Remove(this);

    internal void Begin(IGraphics graphics)
    {
        graphics.SetTarget(Target);
        graphics.Clear(Background);
        Drawing?.Invoke(this);
    }

    internal void End() => Drawn?.Invoke(this);
}
