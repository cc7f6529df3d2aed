/*
 * Adds glows, rings, stars and streaks to a mesh, fading them only through the colours of their
 * corners. AddGlow and AddRing build theirs from two bands each with AddBand, which shares
 * Direction with AddStar. Both AddBand and AddStar note VertexCount before adding corners, because
 * their triangles count from there.
 */
namespace Tarnel;

/// <summary>Shapes of light, made of corners whose colours run into each other.</summary>
internal static class SparkShapes
{
    private static readonly Vector2 NoPicture = new(0.5f);

    public static void AddGlow(MeshBuilder mesh, Vector2 center, float radius, Color color)
    {
        const int steps = 16;
        // The light falls quickly, then slowly: with radius 10 and alpha 0.5 it is 0.2 at 4.5 and
        // 0 at 10.
        AddBand(mesh, center, steps, (0, color), (radius * 0.45f, color.WithAlpha(color.A * 0.4f)));
        AddBand(mesh, center, steps, (radius * 0.45f, color.WithAlpha(color.A * 0.4f)), (radius, color.WithAlpha(0)));
    }

    public static void AddRing(MeshBuilder mesh, Vector2 center, float radius, float width, Color color)
    {
        const int steps = 40;
        // A young ring is narrower than its soft inner side; a negative radius would put corners
        // across the centre.
        AddBand(mesh, center, steps, (Math.Max(0, radius - 2 * width), color.WithAlpha(0)), (radius, color));
        AddBand(mesh, center, steps, (radius, color), (radius + width / 2, color.WithAlpha(0)));
    }

    /// <summary>Four points, the upright ones a little longer.</summary>
    public static void AddStar(MeshBuilder mesh, Vector2 center, float radius, Color heart, Color tips)
    {
        const int corners = 8;
        var first = mesh.VertexCount;
        mesh.AddVertex(center, NoPicture, heart);
        for (var i = 0; i < corners; i++)
        {
            // With radius 10 the points reach 8 sideways and 10 upright; the odd corners between
            // them are drawn in to 0.3.
            var reach = Direction(i, corners) * new Vector2(0.8f, 1) * radius * (i % 2 == 0 ? 1 : 0.3f);
            mesh.AddVertex(center + reach, NoPicture, tips);
            mesh.AddTriangle(first, first + 1 + i, first + 1 + (i + 1) % corners);
        }
    }

    /// <summary>Thin at its tail and wide at its head, with soft sides.</summary>
    public static void AddStreak(MeshBuilder mesh, Vector2 tail, Vector2 head, float width, Color atTail, Color atHead)
    {
        // At right angles to the line, half the width long. A width of 8 gives 8 at the head and,
        // through the quarter below, 2 at the tail.
        var across = new Vector2(head.Y - tail.Y, tail.X - head.X).Normalized() * width / 2;
        foreach (var side in (ReadOnlySpan<Vector2>)[across, -across])
        {
            mesh.AddQuad(
                new UiVertex(tail, NoPicture, atTail), new UiVertex(tail + side / 4, NoPicture, atTail.WithAlpha(0)),
                new UiVertex(head + side, NoPicture, atHead.WithAlpha(0)), new UiVertex(head, NoPicture, atHead));
        }
    }

    private static void AddBand(
        MeshBuilder mesh, Vector2 center, int steps,
        (float Radius, Color Color) inner, (float Radius, Color Color) outer)
    {
        var first = mesh.VertexCount;
        for (var i = 0; i < steps; i++)
        {
            // Each step owns two corners, inner then outer. The remainder joins the last step to
            // the first: of 16, step 15 starts at first + 30 and its next is first.
            var (here, next) = (first + 2 * i, first + 2 * ((i + 1) % steps));
            var direction = Direction(i, steps);
            mesh.AddVertex(center + direction * inner.Radius, NoPicture, inner.Color);
            mesh.AddVertex(center + direction * outer.Radius, NoPicture, outer.Color);
            mesh.AddTriangle(here, here + 1, next + 1);
            mesh.AddTriangle(here, next + 1, next);
        }
    }

    private static Vector2 Direction(int step, int steps)
    {
        var (sin, cos) = MathF.SinCos(step * MathF.Tau / steps);
        return new Vector2(cos, sin);
    }
}
