namespace Tarnel.Engine.Ways;

/// <summary>
/// A closed line on the ground that doesn't cross itself, its corners against the clock as seen from above.
/// </summary>
internal sealed class Outline
{
    // A sharper corner would grow a spike; it is cut off.
    private const float SharpestTurn = -0.1f;

    public Outline(IEnumerable<Vector2> corners)
    {
        Corners = [.. corners.Distinct()];
        if (Enumerable.Range(0, Corners.Length).Sum(i => Cross(this[i], this[i + 1])) < 0) Array.Reverse(Corners);
    }

    public Vector2[] Corners { get; }

    public Vector2 this[int index] => Corners[(index + Corners.Length) % Corners.Length];

    /// <summary>Above 0 where the second points to the left of the first.</summary>
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Checks corners that a document gives.</summary>
    public static Vector2[] Checked(Vector2[] corners)
    {
        // Without any it is not set.
        if (corners.Length is 1 or 2) throw new ArgumentException("an outline has at least three corners");
        var outline = new Outline(corners);
        for (var i = 0; i < outline.Corners.Length; i++)
        {
            for (var j = i + 2; j < outline.Corners.Length; j++)
            {
                if (Separates(outline[i], outline[i + 1], outline[j], outline[j + 1])
                    && Separates(outline[j], outline[j + 1], outline[i], outline[i + 1]))
                {
                    throw new ArgumentException(
                        $"the outline crosses itself between {outline[i]} and {outline[i + 1]}");
                }
            }
        }
        return corners;
    }

    /// <summary>The direction out of it from the side that begins at this corner.</summary>
    public Vector2 OutwardAt(int index)
    {
        var along = this[index + 1] - this[index];
        return new Vector2(along.Y, -along.X).Normalized();
    }

    public bool Contains(Vector2 point)
    {
        var inside = false;
        var last = Corners.Length > 0 ? Corners[^1] : default;
        foreach (var corner in Corners)
        {
            // Each side that passes to its right takes it in or out.
            var passes = (corner.Y > point.Y) != (last.Y > point.Y);
            if (passes && (Cross(corner - last, point - last) > 0) == (corner.Y > last.Y)) inside = !inside;
            last = corner;
        }
        return inside;
    }

    /// <summary>The same with each side moved outwards.</summary>
    public Outline Grown(float by) =>
        by == 0 ? this : new Outline(Enumerable.Range(0, Corners.Length).SelectMany(i => Grow(i, by)));

    private static bool Separates(Vector2 from, Vector2 to, Vector2 a, Vector2 b) =>
        Cross(to - from, a - from) * Cross(to - from, b - from) < 0;

    private Vector2[] Grow(int index, float by)
    {
        var (before, after) = (OutwardAt(index - 1), OutwardAt(index));
        if (Vector2.Dot(before, after) >= SharpestTurn || Cross(before, after) < 0) return [Meet(before, after)];
        var tip = (this[index] - this[index - 1]).Normalized() + (this[index] - this[index + 1]).Normalized();
        return [Meet(before, tip.Normalized()), Meet(tip.Normalized(), after)];

        Vector2 Meet(Vector2 a, Vector2 b) => this[index] + (a + b) * by / Math.Max(1 + Vector2.Dot(a, b), 0.1f);
    }
}
