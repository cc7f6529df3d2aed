namespace Tarnel.Engine.Ways;

/// <summary>
/// What is left of an outline when obstacles are cut out of it; they may overlap each other and its border.
/// </summary>
internal sealed class FloorPlan
{
    /// <summary>
    /// What lies this near to the floor is on it, so that a walker whom an edge has stopped is never off it.
    /// </summary>
    public const float Skin = 0.001f;

    private readonly FloorEdge[] _edges;

    public FloorPlan(Outline border, Outline[] obstacles)
    {
        (Border, Obstacles) = (border, obstacles);
        FloorEdge[] sides =
        [
            .. border.Corners.Select((corner, i) => new FloorEdge(corner, border[i + 1])),
            .. obstacles.SelectMany(
                obstacle => obstacle.Corners.Select((corner, i) => new FloorEdge(obstacle[i + 1], corner))),
        ];
        _edges = [.. sides.SelectMany(side => Pieces(side, sides)).Where(IsBorder)];
    }

    public Outline Border { get; }
    public Outline[] Obstacles { get; }
    public IReadOnlyList<FloorEdge> Edges => _edges;

    public bool Contains(Vector2 point) =>
        IsInside(point) || (FindEdge(point, out var edge) && Vector2.Distance(point, edge.Nearest(point)) <= Skin);

    /// <summary>Without the skin.</summary>
    public bool IsInside(Vector2 point)
    {
        foreach (var obstacle in Obstacles)
        {
            if (obstacle.Contains(point)) return false;
        }
        return Border.Contains(point);
    }

    /// <summary>Finds the nearest edge; false where nothing is left of the floor.</summary>
    public bool FindEdge(Vector2 point, out FloorEdge nearest)
    {
        var least = float.PositiveInfinity;
        nearest = default;
        foreach (ref readonly var edge in _edges.AsSpan())
        {
            var distance = Vector2.DistanceSquared(point, edge.Nearest(point));
            if (distance < least) (least, nearest) = (distance, edge);
        }
        return float.IsFinite(least);
    }

    /// <summary>
    /// Whether the straight way from a point on the floor leaves it; then where, and over which edge.
    /// </summary>
    public bool Cast(Vector2 from, Vector2 to, out Vector2 end, out Vector2 normal)
    {
        var first = float.PositiveInfinity;
        (end, normal) = (to, default);
        foreach (ref readonly var edge in _edges.AsSpan())
        {
            var (before, after) = (edge.Height(from), edge.Height(to));
            // Rounding must not stop a walker who follows the edge.
            if (after >= -Skin / 2 || before < -Skin || after >= before) continue;
            var share = before / (before - after);
            var crossing = Vector2.Lerp(from, to, Math.Max(share, 0));
            if (share >= first || !Leaves(edge, crossing, to)) continue;
            (first, end, normal) = (share, edge.Nearest(crossing), edge.Normal);
        }
        return float.IsFinite(first);
    }

    /// <summary>A side in the pieces that other sides cut it into.</summary>
    private static IEnumerable<FloorEdge> Pieces(FloorEdge side, FloorEdge[] all)
    {
        List<float> cuts = [0, side.Length];
        foreach (var other in all)
        {
            var (before, after) = (side.Height(other.From), side.Height(other.To));
            if (Math.Min(before, after) > Skin || Math.Max(before, after) < -Skin || Math.Abs(before - after) < Skin)
            {
                continue;
            }
            var reach = side.Reach(Vector2.Lerp(other.From, other.To, Math.Clamp(before / (before - after), 0, 1)));
            if (reach > 0 && reach < side.Length) cuts.Add(reach);
        }
        cuts.Sort();
        return cuts.Zip(cuts.Skip(1), (from, to) => new FloorEdge(side.At(from), side.At(to)));
    }

    private bool IsBorder(FloorEdge piece) =>
        piece.Length > Skin / 10 && IsInside(piece.At(piece.Length / 2) + piece.Normal * Skin);

    /// <summary>At a corner it takes a look beyond to tell a way into it from one that only passes it.</summary>
    private bool Leaves(in FloorEdge edge, Vector2 crossing, Vector2 to)
    {
        var reach = edge.Reach(crossing);
        if (reach < -Skin || reach > edge.Length + Skin) return false;
        return (reach > Skin && reach < edge.Length - Skin)
            || !IsInside(crossing + (to - crossing).Normalized() * 4 * Skin);
    }
}
