namespace Tarnel.Engine.Figures;

/// <summary>The lines that solids are made from.</summary>
internal static class Curves
{
    private const int StepsBetweenPoints = 3;

    /// <summary>Points around y, with the first once more where it is closed. A gap lies at the front.</summary>
    public static Vector3[] Circle(float radius, float y, int sides, float arc = 360)
    {
        var points = new Vector3[sides + 1];
        for (var i = 0; i <= sides; i++)
        {
            var (x, z) = MathF.SinCos(float.DegreesToRadians(180 + arc * ((float)i / sides - 0.5f)));
            points[i] = new Vector3(x * radius, y, z * radius);
        }
        if (arc >= 360) points[sides] = points[0];
        return points;
    }

    /// <summary>A smooth line through all points.</summary>
    public static Vector4[] Through(Vector4[] points, bool closed)
    {
        if (points.Length < 3) return points;
        Vector4 At(int i) => points[closed ? (i + points.Length) % points.Length : Math.Clamp(i, 0, points.Length - 1)];
        List<Vector4> line = [];
        for (var i = 0; i < points.Length - (closed ? 0 : 1); i++)
        {
            var (leaving, arriving) = ((At(i + 1) - At(i - 1)) / 2, (At(i + 2) - At(i)) / 2);
            for (var step = 0; step < StepsBetweenPoints; step++)
            {
                line.Add(Tweens.Spline.Between(At(i), leaving, At(i + 1), arriving, (float)step / StepsBetweenPoints));
            }
        }
        if (!closed) line.Add(points[^1]);
        return [.. line];
    }

    /// <summary>The numbers of the points that are enough for a line that strays no farther than this.</summary>
    public static List<int> Thin(Vector4[] line, float error)
    {
        List<int> kept = [0];
        for (var next = 2; next < line.Length; next++)
        {
            if (!IsStraight(line.AsSpan(kept[^1]..(next + 1)), error)) kept.Add(next - 1);
        }
        kept.Add(line.Length - 1);
        return kept;
    }

    private static bool IsStraight(ReadOnlySpan<Vector4> line, float error)
    {
        var (from, way) = (line[0], line[^1] - line[0]);
        foreach (var point in line[1..^1])
        {
            var share = Vector4.Dot(point - from, way) / (way.LengthSquared() + 1e-12f);
            if (Vector4.Distance(point, from + way * Math.Clamp(share, 0, 1)) > error) return false;
        }
        return true;
    }

    /// <summary>One long; upwards for what has no length.</summary>
    public static Vector3 Direction(Vector3 vector) =>
        vector.LengthSquared() > 1e-24f ? Vector3.Normalize(vector) : Vector3.UnitY;
}
