namespace Tarnel.Engine.Ui;

/// <summary>
/// Something that a canvas draws. It writes its corners once and again only when it has moved or says that it has
/// changed.
/// </summary>
public abstract class Graphic : Component, IMoved
{
    private Color _color = Color.White;
    private float _rendererAlpha = 1;
    private Material? _material;

    [Field] public Color Color { get => _color; set => Set(ref _color, value); }

    /// <summary>An opacity beside the colour's own, which survives every rebuild.</summary>
    public float RendererAlpha { get => _rendererAlpha; set => Set(ref _rendererAlpha, value); }

    /// <summary>How its pixels are coloured, where that is more than picture times colour.</summary>
    public Material? Material { get => _material; set => Set(ref _material, value); }

    /// <summary>Its material as the modifiers on its object make it.</summary>
    public Material? DrawnMaterial
    {
        get
        {
            var material = _material;
            for (var i = 0; material is not null && i < Object.Components.Count; i++)
            {
                if (Object.Components[i] is IMaterialModifier next) material = next.GetModifiedMaterial(material);
            }
            return material;
        }
    }

    /// <summary>
    /// Whether pointers hit it. What takes no touches leaves them to what lies below, unless it is a part of a control:
    /// then it presses that, wherever it can be seen.
    /// </summary>
    [Field] public bool TakesTouches { get; set; } = true;

    /// <summary>Whether it is a part of the control that it is drawn in; light and shade around one are not.</summary>
    [Field] public bool PressesControl { get; set; } = true;

    /// <summary>The canvas that draws it at present.</summary>
    public Canvas? Canvas { get; internal set; }

    internal float Opacity => _color.A * _rendererAlpha;
    internal bool HasChanged { get; set; } = true;
    internal DrawnSpan Drawn;

    /// <summary>Its number in the canvas's drawing order.</summary>
    internal int Place { get; set; }

    /// <summary>Has its corners written anew before the next picture.</summary>
    public void MarkChanged()
    {
        if (HasChanged) return;
        HasChanged = true;
        Canvas?.NoteChange(this);
    }

    /// <summary>
    /// Whether a point in its own space lies on it; its rectangle unless a kind of graphic knows better.
    /// </summary>
    public virtual bool Hits(Vector2 local) => Object.Rect.LocalRect.Contains(local);

    /// <summary>Whether it has something to see at a point that it <see cref="Hits"/>.</summary>
    public virtual bool ShowsAt(Vector2 local) => true;

    /// <summary>Writes its corners, in its own space.</summary>
    public abstract void Build(MeshBuilder mesh);

    protected override void OnEnable() => CanvasAbove()?.NoteOrder();
    protected override void OnDisable() => CanvasAbove()?.NoteOrder();

    /// <summary>Changes something that its corners depend on.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    void IMoved.OnMoved() => MarkChanged();

    private Canvas? CanvasAbove() => Object.GetAbove<Canvas>();
}
