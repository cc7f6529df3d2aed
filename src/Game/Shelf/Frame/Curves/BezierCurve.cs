/*
 * Evaluates a spline whose segments are each a Bézier curve between neighbouring points. SetPoints
 * takes points and handles together and derives the degree; Evaluate checks the counts and samples
 * each segment from the controls that GetPartLinePoints gathers. The static functions hold the
 * mathematics and need no instance.
 */
namespace Tarnel;

/// <summary>A Bézier spline of any degree.</summary>
public class BezierCurve : CurveBase
{
    [Field] public int Degree { get; private set; }

    /// <summary>Each point has one less than the degree: its first lies before it, the others after it.</summary>
    [Field] public Vector3[] Handles { get; private set; } = [];

    /// <summary>
    /// A float holds results up to 34!, where an int would overflow after 12!.
    /// </summary>
    public static float Factorial(int n) => n < 2 ? 1 : n * Factorial(n - 1);

    public static float Biominal(int n, int k) => Factorial(n) / (Factorial(k) * Factorial(n - k));

    /// <summary>
    /// MathF.Pow(0, 0) is 1, so at t = 0 only the first point counts and at t = 1 only the last.
    /// </summary>
    public static float Bernstein(int n, int i, float t) => Biominal(n, i) * MathF.Pow(t, i) * MathF.Pow(1 - t, n - i);

    public static Vector3 GetPoint(Vector3[] points, float t)
    {
        NeedControls(points);
        var sum = Vector3.Zero;
        for (var i = 0; i < points.Length; i++) sum += Bernstein(points.Length - 1, i, t) * points[i];
        return sum;
    }

    public static Vector3 GetPointWithDegree2(Vector3[] points, float t)
    {
        Need(points.Length == 3, "2次の場合は点の数が3つである必要があります。");
        return GetPoint(points, t);
    }

    public static Vector3 GetPointsWithDegree3(Vector3[] points, float t)
    {
        Need(points.Length == 4, "3次の場合は点の数が4つである必要があります。");
        return GetPoint(points, t);
    }

    /// <summary>The degree follows from the number of handles.</summary>
    public void SetPoints(Vector3[] points, Vector3[] handles)
    {
        SetPoints(points);
        Need(points.Length > 0 && handles.Length % points.Length == 0, "点とハンドルの数が相応しくありません。");
        Handles = handles;
        // 4 points with 8 handles have 2 each, which makes degree 3.
        Degree = handles.Length / points.Length + 1;
    }

    public override Vector3[] Evaluate()
    {
        NeedPoints(2);
        // This also stops a curve whose degree is still 0, as the count wanted would be negative.
        Need(Handles.Length == Points.Length * (Degree - 1), "点の数とハンドルの数が相応しくありません。");
        // With one piece to a segment the line is just the points, so no handle matters.
        return Divide(SegmentCount) == 1 ? Corners() : Sample(SegmentCount, CalcuratePoint);
    }

    /// <summary>The control points of a segment, its two ends included.</summary>
    public Vector3[] GetPartLinePoints(int index)
    {
        // Starts after the handle that lies before the segment's first point. With degree 3 and 4
        // points, segment 0 takes handles 1 and 2, and the closing segment 3 takes 7 and, by the
        // remainder, 0.
        var handles = Enumerable.Range(index * (Degree - 1) + 1, Degree - 1).Select(i => Handles[i % Handles.Length]);
        return [Points[index], .. handles, Around(index + 1)];
    }

    protected virtual Vector3 CalcuratePoint(int segment, float t) => GetPoint(GetPartLinePoints(segment), t);

    protected static void NeedControls(Vector3[] points) => Need(points.Length >= 3, "点は3つ以上指定する必要があります。");
}
