namespace Tarnel.Battle;

/// <summary>How far from a unit it may aim: half the sides of a rectangle around it, on the ground.</summary>
public static class SearchLength
{
    /// <summary>
    /// A target outside is pulled back along the straight line onto the border; lengths of 0 are no limit.
    /// </summary>
    public static Vector3 Clamp(Vector3 unitPosition, Vector3 targetPosition, Vector3 searchLength)
    {
        var (way, half) = ((targetPosition - unitPosition).Flat(), searchLength.Flat());
        var far = Vector2.Abs(way);
        if (half == Vector2.Zero || (far.X <= half.X && far.Y <= half.Y)) return targetPosition;
        var share = MathF.Min(far.X > half.X ? half.X / far.X : 1, far.Y > half.Y ? half.Y / far.Y : 1);
        return (unitPosition.Flat() + way * share).AtHeight();
    }
}
