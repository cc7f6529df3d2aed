namespace Tarnel.Engine.Figures;

/// <summary>Outlines in a plane.</summary>
internal static class Polygons
{
    /// <summary>Above 0 where it goes against the clock, as all others here expect.</summary>
    public static float Area(Vector2[] outline) =>
        outline.Select((point, i) => Turn(Vector2.Zero, point, outline[(i + 1) % outline.Length])).Sum() / 2;

    public static Vector2[] Inset(Vector2[] outline, float by) => by <= 0 ? outline : [.. outline.Select((point, i) =>
    {
        var before = Inward(outline[(i + outline.Length - 1) % outline.Length], point);
        var after = Inward(point, outline[(i + 1) % outline.Length]);
        // The sharpest tips would else be drawn back without end.
        return point + (before + after) * by / MathF.Max(0.15f, 1 + Vector2.Dot(before, after));
    })];

    /// <summary>Cuts off one corner after the other that has no other corner inside it.</summary>
    public static IEnumerable<(int A, int B, int C)> Triangles(Vector2[] outline)
    {
        List<int> left = [.. Enumerable.Range(0, outline.Length)];
        (int A, int B, int C) Around(int i) =>
            (left[(i + left.Count - 1) % left.Count], left[i], left[(i + 1) % left.Count]);
        bool IsEar(int i)
        {
            var (a, b, c) = (outline[Around(i).A], outline[Around(i).B], outline[Around(i).C]);
            return Turn(a, b, c) > 0 && !left.Select(other => outline[other]).Any(p =>
                p != a && p != b && p != c && Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0);
        }
        while (left.Count >= 3)
        {
            var ear = Enumerable.Range(0, left.Count).FirstOrDefault(IsEar);
            yield return Around(ear);
            left.RemoveAt(ear);
        }
    }

    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    private static Vector2 Inward(Vector2 from, Vector2 to) =>
        from == to ? Vector2.Zero : Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X));
}
