/*
 * Requires two points, then returns what Corners gives, without sampling between them.
 */
namespace Tarnel;

public sealed class StraightLine : CurveBase
{
    public override Vector3[] Evaluate()
    {
        NeedPoints(2);
        DividedCount = SegmentCount;
        return Corners();
    }
}
