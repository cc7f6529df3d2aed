using System.Runtime.InteropServices;

namespace Tarnel.Engine.Text;

internal readonly record struct Segment(Vector2 From, Vector2 To);

/// <summary>A glyph's outline as short straight lines in pixels. One path is used over and over.</summary>
internal sealed class GlyphPath
{
    private const float Slant = 0.2f;
    private const int MaxSteps = 24;

    private readonly List<Segment> _segments = [];
    private float _scale;
    private float _slant;
    private float _shift;
    private Vector2 _start;
    private Vector2 _at;

    public ReadOnlySpan<Segment> Segments => CollectionsMarshal.AsSpan(_segments);

    /// <summary>Lower left and upper right corner of what was drawn.</summary>
    public Vector2 Min { get; private set; }
    public Vector2 Max { get; private set; }

    internal float[] Stack { get; } = new float[513];

    /// <summary>
    /// Empties it for a glyph of this many pixels to the em, moved to the right by a part of a pixel.
    /// </summary>
    public void Begin(float pixelsPerEm, float shift, bool slanted)
    {
        _segments.Clear();
        _scale = pixelsPerEm;
        _shift = shift;
        _slant = slanted ? Slant : 0;
        _start = _at = default;
        Min = new Vector2(float.MaxValue);
        Max = new Vector2(float.MinValue);
    }

    public void MoveTo(Vector2 point)
    {
        Close();
        _start = _at = ToPixels(point);
    }

    public void LineTo(Vector2 point) => Add(ToPixels(point));

    public void CurveTo(Vector2 first, Vector2 second, Vector2 end)
    {
        Vector2 a = _at, b = ToPixels(first), c = ToPixels(second), d = ToPixels(end);
        // Steps enough that no line strays from the curve by more than about a twentieth of a pixel.
        var bend = MathF.Max((a - 2 * b + c).Length(), (b - 2 * c + d).Length());
        var steps = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bend * 15)), 1, MaxSteps);
        for (var i = 1; i < steps; i++)
        {
            float t = i / (float)steps, u = 1 - t;
            Add(u * u * u * a + 3 * u * u * t * b + 3 * u * t * t * c + t * t * t * d);
        }
        Add(d);
    }

    public void Close()
    {
        if (_at != _start) Add(_start);
    }

    private Vector2 ToPixels(Vector2 point) =>
        new((point.X + _slant * point.Y) * _scale + _shift, point.Y * _scale);

    private void Add(Vector2 to)
    {
        _segments.Add(new Segment(_at, to));
        Min = Vector2.Min(Min, Vector2.Min(_at, to));
        Max = Vector2.Max(Max, Vector2.Max(_at, to));
        _at = to;
    }
}
