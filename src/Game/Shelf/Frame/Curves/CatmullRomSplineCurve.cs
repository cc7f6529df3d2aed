namespace Tarnel;

/// <summary>A smooth spline through all its points. A closed one doesn't repeat its first point at its end.</summary>
public sealed class CatmullRomSplineCurve : CurveBase
{
    public static Vector3 CatmullRom(float t, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        Spline.Between(b, (c - a) / 2, c, (d - b) / 2, t);

    /// <summary>From the first to the second of three points, on the parabola through all three.</summary>
    public static Vector3 CatmullRomFirst(float t, Vector3 a, Vector3 b, Vector3 c) => CatmullRomLast(t - 1, a, b, c);

    /// <summary>From the second to the third of them.</summary>
    public static Vector3 CatmullRomLast(float t, Vector3 a, Vector3 b, Vector3 c) =>
        b + ((c - a) * t + (a - 2 * b + c) * t * t) / 2;

    public override Vector3[] Evaluate()
    {
        NeedPoints(Closed ? 2 : 3);
        var line = Sample(SegmentCount, PointAt);
        return Closed ? line[..^1] : [.. line[..^1], Points[^1]];
    }

    private Vector3 PointAt(int i, float t)
    {
        if (!Closed && i == 0) return CatmullRomFirst(t, Points[0], Points[1], Points[2]);
        if (!Closed && i == Points.Length - 2) return CatmullRomLast(t, Points[i - 1], Points[i], Points[i + 1]);
        return CatmullRom(t, Around(i - 1), Points[i], Around(i + 1), Around(i + 2));
    }
}
