using System.Numerics;

namespace Tarnel.Engine.Ui;

/// <summary>
/// Something that a canvas draws. It writes its corners once and again only when it says that it has changed.
/// </summary>
public abstract class Graphic : Component, IMoved
{
    private Color _color = Color.White;
    private float _rendererAlpha = 1;

    [Field]
    public Color Color
    {
        get => _color;
        set
        {
            if (_color == value) return;
            _color = value;
            MarkChanged();
        }
    }

    /// <summary>An opacity beside the colour's own, which survives every rebuild.</summary>
    public float RendererAlpha
    {
        get => _rendererAlpha;
        set
        {
            if (_rendererAlpha == value) return;
            _rendererAlpha = value;
            MarkChanged();
        }
    }

    /// <summary>Whether pointers hit it.</summary>
    [Field]
    public bool TakesTouches { get; set; } = true;

    internal bool HasChanged { get; set; } = true;

    /// <summary>Has its corners written anew before the next picture.</summary>
    public void MarkChanged() => HasChanged = true;

    /// <summary>Whether a point in its own space lies on it; its rectangle unless a kind of graphic knows better.</summary>
    public virtual bool Hits(Vector2 local) => Object.Rect.LocalRect.Contains(local);

    /// <summary>Writes its corners, in its own space.</summary>
    public abstract void Build(MeshBuilder mesh);

    void IMoved.OnMoved() => MarkChanged();
}
