namespace Tarnel;

/// <summary>
/// Draws lines and plain shapes into the mesh of a graphic, in its units. <see cref="Sketch"/> is a graphic that hands
/// one out.
/// </summary>
public sealed class UtilDraw2D
{
    private const int CircleSteps = 32;
    private const int BezierSteps = 8;
    private const float Hairline = 0.5f;

    private static readonly Vector2 NoPicture = new(0.5f);

    private MeshBuilder? _mesh;
    private Rect _area;
    private float _lineWidthHalf;
    private float _lineDot;

    private MeshBuilder Mesh => _mesh ?? throw new InvalidOperationException("Draw between Begin and End");

    /// <summary>0 draws lines one unit wide.</summary>
    public void SetLineWidth(float width) => _lineWidthHalf = width / 2;

    /// <summary>The length of dashes and of the gaps between them; 0 draws solid lines.</summary>
    public void SetLineDot(float lineDot) => _lineDot = lineDot;

    public void Begin(MeshBuilder mesh, Rect area) => (_mesh, _area) = (mesh, area);

    public void End() => _mesh = null;

    public void Clear(Color col) => DrawRectangleFill(_area.Min, _area.Max, col);

    public void DrawLines(ReadOnlySpan<Vector2> pos, Color col)
    {
        if (_lineDot > 0) DrawDashes(pos, col);
        else for (var i = 1; i < pos.Length; i++) DrawLine(pos[i - 1], pos[i], col);
    }

    /// <summary>Fills a shape as a fan from its first corner.</summary>
    public void DrawPolyon(ReadOnlySpan<Vector2> pos, Color col)
    {
        var first = Mesh.VertexCount;
        foreach (var corner in pos) Mesh.AddVertex(corner, NoPicture, col);
        for (var i = 2; i < pos.Length; i++) Mesh.AddTriangle(first, first + i - 1, first + i);
    }

    [Spare] public void DrawRectangle(Vector2 p0, Vector2 p1, Color col)
    {
        var (min, max) = (Vector2.Min(p0, p1), Vector2.Max(p0, p1));
        DrawLines([min, new(min.X, max.Y), max, new(max.X, min.Y), min], col);
    }

    public void DrawRectangleFill(Vector2 p0, Vector2 p1, Color col) =>
        DrawPolyon([p0, new(p0.X, p1.Y), p1, new(p1.X, p0.Y)], col);

    public void DrawCircle(Vector2 center, float radius, Color col)
    {
        Span<Vector2> rim = stackalloc Vector2[CircleSteps + 1];
        FillCircle(rim, center, radius);
        DrawLines(rim, col);
    }

    public void DrawCircleFill(Vector2 center, float radius, Color col)
    {
        Span<Vector2> fan = stackalloc Vector2[CircleSteps + 2];
        fan[0] = center;
        FillCircle(fan[1..], center, radius);
        DrawPolyon(fan, col);
    }

    /// <summary>One line through cubic curves, each given by four points.</summary>
    public void DrawBezier(ReadOnlySpan<Vector2> pos, Color col)
    {
        if (pos.Length % 4 != 0) throw new ArgumentException("Each curve takes four points", nameof(pos));
        var line = new List<Vector2>();
        for (var first = 0; first < pos.Length; first += 4)
        {
            Vector3[] controls =
                [new(pos[first], 0), new(pos[first + 1], 0), new(pos[first + 2], 0), new(pos[first + 3], 0)];
            for (var i = 0; i < BezierSteps; i++)
            {
                line.Add(BezierCurve.GetPoint(controls, (float)i / BezierSteps).AsVector2());
            }
        }
        if (!pos.IsEmpty) line.Add(pos[^1]);
        DrawLines([.. line], col);
    }

    private static void FillCircle(Span<Vector2> rim, Vector2 center, float radius)
    {
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / CircleSteps);
            rim[i] = center + new Vector2(cos, sin) * radius;
        }
    }

    private void DrawLine(Vector2 from, Vector2 to, Color color)
    {
        var side =
            new Vector2(to.Y - from.Y, from.X - to.X).Normalized() * (_lineWidthHalf > 0 ? _lineWidthHalf : Hairline);
        DrawPolyon([from - side, from + side, to + side, to - side], color);
    }

    /// <summary>A dash or a gap goes on around corners.</summary>
    private void DrawDashes(ReadOnlySpan<Vector2> points, Color color)
    {
        var (isDash, leftOfIt) = (true, _lineDot);
        for (var i = 1; i < points.Length; i++)
        {
            var (at, direction) = (points[i - 1], (points[i] - points[i - 1]).Normalized());
            for (var left = Vector2.Distance(at, points[i]); left > 0;)
            {
                var length = Math.Min(left, leftOfIt);
                if (isDash) DrawLine(at, at + direction * length, color);
                at += direction * length;
                left -= length;
                leftOfIt -= length;
                if (leftOfIt <= 0) (isDash, leftOfIt) = (!isDash, _lineDot);
            }
        }
    }
}
