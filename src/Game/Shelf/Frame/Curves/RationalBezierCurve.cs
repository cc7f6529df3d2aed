namespace Tarnel;

/// <summary>A Bézier spline whose points and handles pull by their weights, so that it can be a true circle.</summary>
public sealed class RationalBezierCurve : BezierCurve
{
    /// <summary>For each point: that of the handle before it, its own, those of the handles after it.</summary>
    [Field] public float[] Weights { get; private set; } = [];

    public static Vector3 GetPointWithWeights(Vector3[] points, float[] weights, float t)
    {
        NeedControls(points);
        Need(points.Length == weights.Length, "点と重みの数が違います。");
        var (sum, total) = (Vector3.Zero, 0f);
        for (var i = 0; i < points.Length; i++)
        {
            var pull = Bernstein(points.Length - 1, i, t) * weights[i];
            sum += pull * points[i];
            total += pull;
        }
        return sum / total;
    }

    public void SetPoints(Vector3[] points, Vector3[] handles, float[] weights)
    {
        SetPoints(points, handles);
        Need(handles.Length + points.Length == weights.Length, "ハンドルと重みの数に違いがあります。");
        Weights = weights;
    }

    public float[] GetPartWeights(int index) =>
        [.. Enumerable.Range(index * Degree + 1, Degree + 1).Select(i => Weights[Closed ? i % Weights.Length : i])];

    protected override Vector3 CalcuratePoint(int segment, float t) =>
        GetPointWithWeights(GetPartLinePoints(segment), GetPartWeights(segment), t);
}
