namespace Tarnel;

/// <summary>A smooth spline that its points pull at without being passed.</summary>
public class BSplineCurve : CurveBase
{
    public const float Epsilon = 1e-6f;

    [Field] private int _degree = 3;
    [Field] private bool _passOnEdge;

    public int Degree
    {
        get => _degree;
        set
        {
            _degree = value;
            OnValidate();
        }
    }

    /// <summary>Whether it begins at its first point and ends at its last.</summary>
    public bool PassOnEdge
    {
        get => _passOnEdge;
        set
        {
            _passOnEdge = value;
            OnValidate();
        }
    }

    [Field] public float[] Knots { get; set; } = [];

    protected int KnotCount => _degree + Points.Length + 1;

    /// <summary>How much the point of that number counts at t, by the rule of Cox and de Boor.</summary>
    public static float BSplineBasisFunc(int i, int degree, float t, float[] knots)
    {
        if (degree == 0) return knots[i] <= t && t < knots[i + 1] ? 1 : 0;
        return Term(t - knots[i], knots[i + degree] - knots[i], i)
            + Term(knots[i + degree + 1] - t, knots[i + degree + 1] - knots[i + 1], i + 1);

        float Term(float part, float span, int index) =>
            span == 0 || part == 0 ? 0 : part / span * BSplineBasisFunc(index, degree - 1, t, knots);
    }

    public override void OnValidate()
    {
        if (Closed) _passOnEdge = false;
        if (Points.Length > 0) UpdateDerived();
        base.OnValidate();
    }

    public override void SetPoints(Vector3[] points)
    {
        Points = Closed ? CreatePointsAsClosed(points) : points;
        UpdateDerived();
    }

    public Vector3[] CreatePointsAsClosed(Vector3[] points) => [.. points, .. points.Take(_degree)];

    /// <summary>Even steps; where it passes its ends, the first and the last knots fall together.</summary>
    public void ResetKnots() => Knots =
    [
        .. Enumerable.Range(0, KnotCount)
            .Select(i => (float)(_passOnEdge ? Math.Max(0, Math.Min(i, Points.Length) - _degree) : i)),
    ];

    public override Vector3[] Evaluate()
    {
        Need(_degree >= 1, "次数の設定が相応しくありません。");
        NeedPoints(_degree + 1);
        DividedCount = Math.Max(1, DividedCount);
        if (_degree == 1) return Points;
        if (GetType() == typeof(BSplineCurve) && _degree <= 3 && !_passOnEdge)
        {
            return Sample(Points.Length - _degree,
                _degree == 2 ? CalcurateUniformBSplinePointWithDegree2 : CalcurateUniformBSplinePointWithDegree3);
        }
        var (first, last) = (Knots[_degree], Knots[Points.Length]);
        // No point counts at the last knot itself, and from 32 on a float is too coarse to lie an epsilon below it.
        var justBefore = Math.Min(last - Epsilon, MathF.BitDecrement(last));
        return Sample(1, (_, share) => CalcuratePoint(Math.Min(first + (last - first) * share, justBefore)));
    }

    public virtual Vector3 CalcuratePoint(float t)
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < Points.Length; i++) sum += BSplineBasisFunc(i, _degree, t, Knots) * Points[i];
        return sum;
    }

    public Vector3 CalcurateUniformBSplinePointWithDegree2(int i, float t) =>
        ((1 - t) * (1 - t) * Points[i] + (-2 * t * t + 2 * t + 1) * Points[i + 1] + t * t * Points[i + 2]) / 2;

    public Vector3 CalcurateUniformBSplinePointWithDegree3(int i, float t)
    {
        var (a, b, c, d) = (Points[i], Points[i + 1], Points[i + 2], Points[i + 3]);
        return (a + 4 * b + c) / 6 + (c - a) / 2 * t + (a - 2 * b + c) / 2 * t * t
            + (d - a + 3 * (b - c)) / 6 * t * t * t;
    }

    /// <summary>Brings what goes with the points in line with them.</summary>
    protected virtual void UpdateDerived() => ResetKnots();

    protected void OpenEnds() => (Closed, _passOnEdge) = (false, false);
}
