/*
 * Samples a curve from points and one vector for each: Evaluate checks the arrays, then hands each
 * pair of neighbours to the spline.
 */
namespace Tarnel;

/// <summary>A spline that passes each point in a direction given for it.</summary>
public sealed class HermiteCurve : CurveBase
{
    [Field] public Vector3[] Vectors { get; private set; } = [];

    public static Vector3 CubicHermiteCurve(Vector3 p0, Vector3 v0, Vector3 p1, Vector3 v1, float t) =>
        Spline.Between(p0, v0, p1, v1, t);

    public void SetPoints(Vector3[] points, Vector3[] vectors) => (Points, Vectors) = (points, vectors);

    public override Vector3[] Evaluate()
    {
        NeedPoints(2);
        Need(Vectors.Length == Points.Length, "点とベクトルの数が一致しません。");
        return Sample(SegmentCount, (i, t) =>
        {
            // Wraps round past the last point: with 4 points, segment 3 runs from point 3 to point
            // (3 + 1) % 4 = 0.
            var next = (i + 1) % Points.Length;
            return CubicHermiteCurve(Points[i], Vectors[i], Points[next], Vectors[next], t);
        });
    }
}
