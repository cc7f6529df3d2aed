namespace VkoUI;

/// <summary>A radar chart around its pivot. The first axis points up, the others follow clockwise.</summary>
public sealed class ChartController : SpriteGraphic
{
    /// <summary>One for each axis: 0 at the centre, 1 at the rim.</summary>
    [Field] private float[] _parameters = [];

    /// <summary>Of the corners; those beyond take the graphic's own.</summary>
    [Field] public Color[] colors { get; set => Set(ref field, value); } = [];

    /// <summary>Whether the picture stretches with the chart, rather than being cut out by it.</summary>
    [Field] public bool useTextureDeform { get; set => Set(ref field, value); }

    public IReadOnlyList<float> parameters => _parameters;

    public void Set(ReadOnlySpan<float> list)
    {
        Array.Resize(ref _parameters, list.Length);
        list.CopyTo(_parameters);
        MarkChanged();
    }

    public override void Build(MeshBuilder mesh)
    {
        var (count, middle) = (_parameters.Length, new Vector2(0.5f));
        mesh.Texture = sprite?.Texture;
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / count);
            var rim = new Vector2(sin, cos) / 2;
            var corner = rim * _parameters[i];
            var uv = UvAt(middle + (useTextureDeform ? rim : corner));
            mesh.AddVertex(corner * Object.Rect.Size, uv, i < colors.Length ? colors[i] : Color);
            mesh.AddTriangle(i, (i + 1) % count, count);
        }
        mesh.AddVertex(Vector2.Zero, UvAt(middle), Color);
    }
}

/// <summary>Stops where its two ends have different numbers of values.</summary>
public sealed class SimpleTweenChart : SimpleTween<ChartController, float[]>
{
    public SimpleTweenChart() => From = To = [];

    protected override void Apply(ChartController target, float share)
    {
        if (From.Length != To.Length)
        {
            IsPlaying = false;
            return;
        }
        Span<float> values = stackalloc float[From.Length];
        for (var i = 0; i < values.Length; i++) values[i] = float.Lerp(From[i], To[i], share);
        target.Set(values);
    }
}
