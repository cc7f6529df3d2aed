namespace Tarnel;

/// <summary>
/// A B-spline with weights and with knots that are set by hand; both stay as long as their numbers fit.
/// </summary>
public sealed class NURBSCurve : BSplineCurve
{
    [Field] public float[] Weights { get; set; } = [];

    public override void OnValidate()
    {
        if (Closed || PassOnEdge)
        {
            Log.Warning("サポートされていません。knots及びweightsを直接操作する必要があります。");
            OpenEnds();
        }
        Need(Knots.SequenceEqual(Knots.Order()), "ノットの値が前後のノットより小さい、もしくは大きくなっています。");
        base.OnValidate();
    }

    public void ResetWeights() => Weights = [.. Points.Select(_ => 1f)];

    public override Vector3 CalcuratePoint(float t)
    {
        var (sum, total) = (Vector3.Zero, 0f);
        for (var i = 0; i < Points.Length; i++)
        {
            var pull = BSplineBasisFunc(i, Degree, t, Knots) * Weights[i];
            sum += pull * Points[i];
            total += pull;
        }
        return sum / total;
    }

    protected override void UpdateDerived()
    {
        if (Knots.Length != KnotCount) ResetKnots();
        if (Weights.Length != Points.Length) ResetWeights();
    }
}
