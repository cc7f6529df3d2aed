namespace Tarnel.Engine.Ui;

public enum ImageKind
{
    /// <summary>Stretched over the rectangle.</summary>
    Plain,
    /// <summary>Corners keep their size, sides and middle stretch.</summary>
    Sliced,
    /// <summary>Corners keep their size, sides and middle repeat.</summary>
    Tiled,
    /// <summary>Only a fraction shows.</summary>
    Filled,
}

/// <summary>A picture, one of a list of pictures, or without any a coloured area.</summary>
public class Image : Graphic, IPreferredSize
{
    private static readonly Rect Whole = new(0, 0, 1, 1);

    private Sprite? _sprite;
    private IReadOnlyList<Sprite> _frames = [];
    private int _frame;
    private ImageKind _kind;
    private bool _keepsAspect;
    private float _borderScale = 1;
    private FillWay _fillWay = FillWay.Around;
    private FillFrom _fillFrom;
    private float _fill = 1;

    [Field]
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value) return;
            Set(ref _sprite, value);
            if (Object?.Transform is RectTransform rect) rect.MarkLayout();
        }
    }

    /// <summary>The pictures that <see cref="Frame"/> chooses from.</summary>
    [Field]
    public IReadOnlyList<Sprite> Frames
    {
        get => _frames;
        set
        {
            // A document sets nothing until the sheet is loaded.
            _frames = value ?? [];
            Frame = _frame;
        }
    }

    [Field]
    public int Frame
    {
        get => _frame;
        set
        {
            _frame = value;
            if (_frames.Count > 0) Sprite = _frames[Math.Clamp(value, 0, _frames.Count - 1)];
        }
    }

    [Field] public ImageKind Kind { get => _kind; set => Set(ref _kind, value); }

    /// <summary>Shrinks the picture in its rectangle rather than distorting it.</summary>
    [Field] public bool KeepsAspect { get => _keepsAspect; set => Set(ref _keepsAspect, value); }

    /// <summary>Makes the borders of a sliced picture, or the tiles of a tiled one, larger.</summary>
    [Field] public float BorderScale { get => _borderScale; set => Set(ref _borderScale, value); }

    [Field] public FillWay FillWay { get => _fillWay; set => Set(ref _fillWay, value); }
    [Field] public FillFrom FillFrom { get => _fillFrom; set => Set(ref _fillFrom, value); }

    /// <summary>How much of a filled picture shows, from 0 to 1.</summary>
    [Field] public float Fill { get => _fill; set => Set(ref _fill, Math.Clamp(value, 0, 1)); }

    public float PreferredWidth => _sprite?.Size.X ?? 0;

    public float PreferredHeight(float width) => _sprite?.Size.Y ?? 0;

    /// <summary>Takes the picture's own size.</summary>
    public void SetNativeSize()
    {
        if (_sprite is not null) Object.Rect.Size = _sprite.Size;
    }

    public override void Build(MeshBuilder mesh)
    {
        var place = Object.Rect.LocalRect;
        mesh.Texture = _sprite?.Texture;
        if (_sprite is not null && _kind is ImageKind.Sliced or ImageKind.Tiled)
        {
            PatchMesh.Add(mesh, place, _sprite!, Color, _borderScale, _kind == ImageKind.Tiled);
            return;
        }
        if (_keepsAspect && _sprite is not null) place = Fit(place, _sprite.Size, Object.Rect.Pivot);
        var uv = _sprite?.Uv ?? Whole;
        if (_kind == ImageKind.Filled) FillMesh.Add(mesh, place, uv, Color, _fill, _fillWay, _fillFrom);
        else mesh.AddQuad(place, uv, Color);
    }

    /// <summary>The largest rectangle of that shape inside another, resting at its pivot.</summary>
    private static Rect Fit(Rect place, Vector2 shape, Vector2 pivot)
    {
        if (shape.X <= 0 || shape.Y <= 0) return place;
        var size = shape * MathF.Min(place.Width / shape.X, place.Height / shape.Y);
        var min = place.Min + (place.Size - size) * pivot;
        return new Rect(min.X, min.Y, size.X, size.Y);
    }
}
