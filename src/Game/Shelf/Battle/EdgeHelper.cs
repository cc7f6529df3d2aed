/*
 * Finds the outline of a triangle mesh and where a line crosses it, on the ground plane. GetEdges
 * turns an index array into directed edges, FindBoundary keeps the outer ones, SortEdges chains
 * them, and FindIntersections tests a segment against such a list. The direction of an edge
 * matters in the first three steps, so nothing between them may swap its ends.
 */
namespace Tarnel.Battle;

/// <summary>The edges of a mesh of triangles, seen from above.</summary>
public static class EdgeHelper
{
    /// <summary>
    /// TriangleIndex is the offset of the triangle's first corner in the index array, so it runs 0,
    /// 3, 6 and not 0, 1, 2.
    /// </summary>
    public readonly record struct Edge(int V1, int V2, int TriangleIndex);

    /// <summary>The ends of both count as inside; parallel ones never meet.</summary>
    public static bool SegmentsIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4, out Vector2 intersection)
    {
        intersection = default;
        var (d, e, between) = (p2 - p1, p4 - p3, p3 - p1);
        // Solves p1 + along * d = p3 + s * e by cross products. For (0,0)-(4,0) and (1,-1)-(1,1),
        // across is 8, s is 4/8 and along is 2/8, which gives (1,0).
        var across = Cross(d, e);
        if (across == 0 || Cross(between, d) / across is < 0 or > 1) return false;
        var along = Cross(between, e) / across;
        if (along is < 0 or > 1) return false;
        intersection = p1 + along * d;
        return true;
    }

    /// <summary>
    /// The third corner pairs with the first: i = 5 takes indices[3]. A length that isn't a
    /// multiple of three throws.
    /// </summary>
    public static List<Edge> GetEdges(int[] indices) =>
        [.. indices.Select((from, i) => new Edge(from, indices[i % 3 == 2 ? i - 2 : i + 1], i - i % 3))];

    /// <summary>Those that belong to one triangle only.</summary>
    public static List<Edge> FindBoundary(List<Edge> edges)
    {
        var all = edges.Select(edge => (edge.V1, edge.V2)).ToHashSet();
        // Neighbours wound the same way run along their shared edge in opposite directions, so an
        // edge without its reverse lies on the outline.
        return edges.FindAll(edge => !all.Contains((edge.V2, edge.V1)));
    }

    /// <summary>Head to tail.</summary>
    public static List<Edge> SortEdges(List<Edge> edges)
    {
        List<Edge> sorted = [.. edges];
        for (var i = 0; i < sorted.Count - 2; i++)
        {
            var next = sorted.FindIndex(i + 1, edge => edge.V1 == sorted[i].V2);
            // Where nothing follows, as at the end of a closed loop, the order stays and the next
            // chain starts from whatever edge comes next.
            if (next > 0) (sorted[i + 1], sorted[next]) = (sorted[next], sorted[i + 1]);
        }
        return sorted;
    }

    public static bool FindIntersections(
        IReadOnlyList<Vector3> vertices, List<Edge> edges, Vector3 posA, Vector3 posB,
        out List<Vector3> intersections, out List<Edge> intersectionEdges)
    {
        (intersections, intersectionEdges) = ([], []);
        foreach (var edge in edges)
        {
            var (from, to) = (vertices[edge.V1].Flat(), vertices[edge.V2].Flat());
            if (!SegmentsIntersection(from, to, posA.Flat(), posB.Flat(), out var point)) continue;
            // Both lists grow together, so equal positions belong together. They follow the order
            // of the edges, not the distance from posA, and a crossing at a shared corner appears
            // once for each edge.
            intersections.Add(point.AtHeight());
            intersectionEdges.Add(edge);
        }
        return intersections.Count > 0;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
