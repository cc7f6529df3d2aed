/*
 * Checks the curve classes against points worked out by hand and against each other. Each test
 * sets the options of a curve, hands it points with SetPoints and compares the line that Evaluate
 * returns, mostly through Near, which forgives rounding. Square supplies the corners for several
 * of them.
 */
using System.Numerics;

namespace Tarnel.Tests.Frame;

public sealed class CurveTests
{
    private static readonly Vector3[] Square = [new(0, 0, 0), new(0, 6, 0), new(6, 6, 0), new(6, 0, 0)];

    /// <summary>
    /// The pieces wanted are shared evenly among the spans, with at least one each: 8 over the 3
    /// spans of an open curve gives 2 each, so 6 pieces and 7 points, while 2 still gives 3. The
    /// closed straight line repeats its first point at the end; the closed spline does not.
    /// </summary>
    [Theory]
    [InlineData(typeof(StraightLine), true, 100, 4, 5)]
    [InlineData(typeof(CatmullRomSplineCurve), true, 8, 8, 8)]
    [InlineData(typeof(CatmullRomSplineCurve), false, 8, 6, 7)]
    [InlineData(typeof(CatmullRomSplineCurve), false, 2, 3, 4)]
    public void A_line_through_the_points_passes_each_of_them(Type type, bool closed, int wanted, int pieces, int count)
    {
        var curve = (CurveBase)Activator.CreateInstance(type)!;
        (curve.Closed, curve.DividedCount) = (closed, wanted);
        curve.SetPoints(Square);
        var line = curve.Evaluate();
        Assert.Equal((pieces, count), (curve.DividedCount, line.Length));
        Assert.All(Square, point => Assert.Contains(point, line));
    }

    [Fact]
    public void Cubic_Bezier_and_Hermite_curves_are_two_ways_to_write_one_line()
    {
        var bezier = new BezierCurve { DividedCount = 4 };
        bezier.SetPoints([Square[0], Square[3]], [default, Square[1], Square[2], default]);
        var hermite = new HermiteCurve { DividedCount = 4 };
        // A Hermite tangent is three times the way from an end to its Bezier handle: 3 × (0, 6, 0)
        // = (0, 18, 0).
        hermite.SetPoints([Square[0], Square[3]], [new(0, 18, 0), new(0, -18, 0)]);
        Near([new(0, 0, 0), new(0.9375f, 3.375f, 0), new(3, 4.5f, 0), new(5.0625f, 3.375f, 0), new(6, 0, 0)],
            bezier.Evaluate());
        Near(bezier.Evaluate(), hermite.Evaluate());
    }

    [Fact]
    public void Weights_make_a_closed_Bezier_curve_a_true_circle()
    {
        var circle = new RationalBezierCurve { Closed = true };
        var w = MathF.Sqrt(0.5f);
        // Weights alternate between a corner handle and the point after it. A quarter circle needs
        // the cosine of 45 degrees, √0.5, on its corner and 1 on its ends.
        circle.SetPoints(
            [new(1, 0, 0), new(0, 1, 0), new(-1, 0, 0), new(0, -1, 0)],
            [new(1, -1, 0), new(1, 1, 0), new(-1, 1, 0), new(-1, -1, 0)], [w, 1, w, 1, w, 1, w, 1]);
        Assert.All(circle.Evaluate(), point => Assert.Equal(1, point.Length(), 4));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void The_short_and_the_general_way_give_one_B_spline(int degree)
    {
        BSplineCurve[] curves = [new(), new NURBSCurve()];
        foreach (var curve in curves)
        {
            (curve.Degree, curve.DividedCount) = (degree, 12);
            curve.SetPoints(Square);
        }
        Near(curves[0].Evaluate(), curves[1].Evaluate());
    }

    [Theory]
    [InlineData(4)]
    [InlineData(80)]
    public void A_B_spline_that_passes_its_ends_reaches_the_last_point_however_long_it_is(int count)
    {
        var curve = new BSplineCurve { PassOnEdge = true };
        Vector3[] points = [.. Enumerable.Range(1, count).Select(i => new Vector3(i, i % 2, 0))];
        curve.SetPoints(points);
        var line = curve.Evaluate();
        Near([points[0], points[^1]], [line[0], line[^1]]);
    }

    [Fact]
    public void What_does_not_fit_together_is_refused()
    {
        var pair = new CatmullRomSplineCurve();
        // Too few points are accepted here and refused only by Evaluate, whereas handles that
        // don't match the points are refused by SetPoints itself.
        pair.SetPoints(Square[..2]);
        Assert.Equal("必要な数の点が設定されていません。", Assert.Throws<InvalidOperationException>(pair.Evaluate).Message);
        Assert.Throws<InvalidOperationException>(() => new BezierCurve().SetPoints(Square, Square[..3]));
        Assert.Throws<InvalidOperationException>(new NURBSCurve { Knots = [0, 2, 1] }.OnValidate);
    }

    private static void Near(Vector3[] expected, Vector3[] actual) =>
        Assert.Equal(expected, actual, (a, b) => Vector3.Distance(a, b) < 1e-3f);
}
