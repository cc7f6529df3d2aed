namespace Tarnel.Battle;

/// <summary>Ways over the stage's floor, for the AI. Without a floor nothing is in the way.</summary>
public static class Navigation
{
    public static Vector3 GetNextCorner(Vector3 current, Vector3 target) =>
        WalkableFloor.Current?.NextCorner(current, target) ?? target;

    /// <summary>Whether the straight way is blocked.</summary>
    public static bool Raycast(Vector3 current, Vector3 target, out FloorHit hit)
    {
        hit = new(target, Vector3.Zero, 0);
        return WalkableFloor.Current?.Cast(current, target, out hit) ?? false;
    }

    /// <summary>The middle of the rectangle around the floor.</summary>
    public static Vector3 GetCenterPositionOfWalkingArea()
    {
        if (WalkableFloor.Current is not { Outline: [var first, ..] } floor) return Vector3.Zero;
        var (least, most) = (first, first);
        foreach (var corner in floor.Outline) (least, most) = (Vector2.Min(least, corner), Vector2.Max(most, corner));
        return floor.Transform.ToWorld(((least + most) / 2).AtHeight()) with { Y = 0 };
    }
}
