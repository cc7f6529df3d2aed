namespace Tarnel.Engine.Text;

/// <summary>
/// A glyph's coverage, 0 to 255, top row first; its lower left corner seen from the pen on the baseline.
/// </summary>
public readonly ref struct GlyphImage(ReadOnlySpan<byte> coverage, int width, int height, int left, int bottom)
{
    public readonly ReadOnlySpan<byte> Coverage = coverage;
    public readonly int Width = width;
    public readonly int Height = height;
    public readonly int Left = left;
    public readonly int Bottom = bottom;
}

/// <summary>
/// Draws glyphs by the exact area that their outline covers of each pixel: no machine's graphics take part, so tests
/// see
/// what players see.
/// </summary>
public sealed class GlyphRasterizer
{
    private readonly GlyphPath _path = new();
    private float[] _area = [];
    private float[] _second = [];
    private byte[] _coverage = [];
    private int _width;
    private int _height;

    /// <summary>The image holds until the next call. It is empty for a space.</summary>
    public GlyphImage Draw(in GlyphLook look)
    {
        _path.Begin(look.Size, look.Shift, look.IsSlanted);
        look.Font.Draw(look.Glyph, _path);
        if (_path.Segments.IsEmpty) return default;

        // With an empty pixel all around, the edges stay smooth when the picture is turned or stretched.
        var edge = look.Outline + look.Blur + 1;
        int left = (int)MathF.Floor(_path.Min.X - edge), bottom = (int)MathF.Floor(_path.Min.Y - edge);
        _width = (int)MathF.Ceiling(_path.Max.X + edge) - left;
        _height = (int)MathF.Ceiling(_path.Max.Y + edge) - bottom;
        Reserve(_width * _height + 2);

        var origin = new Vector2(left, bottom);
        foreach (var line in _path.Segments) AddEdge(line.From - origin, line.To - origin);
        FillAreas();
        if (look.Outline > 0)
        {
            _area.AsSpan(0, _width * _height).CopyTo(_second);
            foreach (var line in _path.Segments) Thicken(line.From - origin, line.To - origin, look.Outline);
            if (look.IsHollow) Hollow();
        }
        // Two passes of a plain average come close to a soft, round blur.
        for (var pass = 0; pass < 2 && look.Blur > 0; pass++) Blur(look.Blur / 2);
        return new GlyphImage(ToBytes(), _width, _height, left, bottom);
    }

    private void Reserve(int size)
    {
        if (_area.Length < size)
        {
            _area = new float[size];
            _second = new float[size];
            _coverage = new byte[size];
        }
        _area.AsSpan(0, size).Clear();
    }

    /// <summary>
    /// Notes, in each row that an edge crosses, how much of the row to the right of it the edge adds or takes away. The
    /// running sum over a row then is the covered area.
    /// </summary>
    private void AddEdge(Vector2 from, Vector2 to)
    {
        if (from.Y == to.Y) return;
        var sign = 1f;
        if (from.Y > to.Y)
        {
            sign = -1;
            (from, to) = (to, from);
        }
        var slope = (to.X - from.X) / (to.Y - from.Y);
        var x = from.X;
        for (var row = (int)from.Y; row < to.Y; row++)
        {
            var height = MathF.Min(row + 1, to.Y) - MathF.Max(row, from.Y);
            var next = x + slope * height;
            AddRow(_area.AsSpan(row * _width), MathF.Max(0, MathF.Min(x, next)), MathF.Max(x, next), height * sign);
            x = next;
        }
    }

    private static void AddRow(Span<float> row, float left, float right, float height)
    {
        var first = (int)left;
        var end = (int)MathF.Ceiling(right);
        if (end <= first + 1)
        {
            var part = (left + right) / 2 - first;
            row[first] += height * (1 - part);
            row[first + 1] += height * part;
            return;
        }
        // The edge runs through several pixels. Up to x, this much lies to the right of it:
        float Right(float x) => (MathF.Min(x, right) - left) * (MathF.Min(x, right) - left) / (right - left) / 2
            + MathF.Max(0, x - right);

        float before = 0, last = 0;
        for (var i = first; i <= end; i++)
        {
            var sum = Right(i + 1);
            row[i] += height * (sum - before - last);
            last = sum - before;
            before = sum;
        }
    }

    private void FillAreas()
    {
        var sum = 0f;
        foreach (ref var pixel in _area.AsSpan(0, _width * _height))
        {
            sum += pixel;
            pixel = MathF.Min(MathF.Abs(sum), 1);
        }
    }

    /// <summary>Covers what is nearer to a line of the outline than the radius.</summary>
    private void Thicken(Vector2 from, Vector2 to, float radius)
    {
        var reach = new Vector2(radius + 1);
        var min = Vector2.Max(Vector2.Min(from, to) - reach, Vector2.Zero);
        var max = Vector2.Min(Vector2.Max(from, to) + reach, new Vector2(_width, _height));
        var line = to - from;
        var length = MathF.Max(line.LengthSquared(), 1e-6f);
        for (var y = (int)min.Y; y < max.Y; y++)
        {
            for (var x = (int)min.X; x < max.X; x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f) - from;
                var along = Math.Clamp(Vector2.Dot(point, line) / length, 0, 1);
                var covered = radius + 0.5f - (point - along * line).Length();
                ref var pixel = ref _area[y * _width + x];
                if (covered > pixel) pixel = MathF.Min(covered, 1);
            }
        }
    }

    /// <summary>
    /// Takes away the glyph itself. Where it covers a pixel in part, just so much is left that both together are
    /// opaque.
    /// </summary>
    private void Hollow()
    {
        for (var i = 0; i < _width * _height; i++)
        {
            var face = _second[i];
            _area[i] = face > 0.999f ? 0 : (_area[i] - face) / (1 - face);
        }
    }

    private void Blur(float radius)
    {
        for (var y = 0; y < _height; y++) Average(_area, _second, y * _width, 1, _width, radius);
        for (var x = 0; x < _width; x++) Average(_second, _area, x, _width, _height, radius);
    }

    /// <summary>
    /// Averages along a row or column; the pixels at both ends of the window count by the part inside it.
    /// </summary>
    private static void Average(float[] from, float[] to, int start, int step, int count, float radius)
    {
        var whole = (int)radius;
        var part = radius - whole;
        for (var i = 0; i < count; i++)
        {
            var sum = At(i - whole - 1) * part + At(i + whole + 1) * part;
            for (var j = i - whole; j <= i + whole; j++) sum += At(j);
            to[start + i * step] = sum / (2 * radius + 1);
        }

        float At(int i) => i < 0 || i >= count ? 0 : from[start + i * step];
    }

    private ReadOnlySpan<byte> ToBytes()
    {
        for (var y = 0; y < _height; y++)
        {
            var row = _area.AsSpan((_height - 1 - y) * _width, _width);
            var bytes = _coverage.AsSpan(y * _width, _width);
            for (var x = 0; x < row.Length; x++) bytes[x] = (byte)(row[x] * 255 + 0.5f);
        }
        return _coverage.AsSpan(0, _width * _height);
    }
}
