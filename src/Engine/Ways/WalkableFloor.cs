namespace Tarnel.Engine.Ways;

/// <summary>
/// The level ground of a stage that can be walked on: an outline at its object's height, less all running obstacles.
/// Heights of the points that it is asked about don't count; those that it answers with lie on it. While nothing
/// changes, asking allocates nothing.
/// </summary>
public sealed class WalkableFloor : Component, IMoved
{
    private readonly List<Vector2> _way = [];
    private FloorPlan? _plan;
    private WayFinder? _finder;
    private int _version;

    /// <summary>The floor that was switched on last.</summary>
    public static WalkableFloor? Current => World.Current.Only<FloorSet>().Floors is [.., var last] ? last : null;

    /// <summary>Corners as x and z around its object: as far as the middle of a walker may go.</summary>
    [Field] public Vector2[] Outline { get; set => (field, _plan) = (Ways.Outline.Checked(value), null); } = [];

    /// <summary>How far the middle of a walker stays from obstacles.</summary>
    [Field] public float Clearance { get; set => (field, _plan) = (Math.Max(0, value), null); } = 0.3f;

    /// <summary>
    /// All straight pieces of its border, those around obstacles too; their beginnings are its corners.
    /// </summary>
    public IEnumerable<(Vector3 From, Vector3 To)> Edges =>
        Plan.Edges.Select(edge => (Raise(edge.From), Raise(edge.To)));

    public IEnumerable<Vector3> Corners => Edges.Select(edge => edge.From);

    private FloorPlan Plan
    {
        get
        {
            var set = World.Only<FloorSet>();
            if (_plan is not null && _version == set.Version) return _plan;
            (_version, _finder) = (set.Version, null);
            return _plan = CreatePlan(set);
        }
    }

    public bool Contains(Vector3 point) => Plan.Contains(point.Flat());

    /// <summary>Finds the nearest point of the floor, unless that lies farther off than this.</summary>
    public bool FindNearest(Vector3 point, float within, out Vector3 nearest)
    {
        nearest = Raise(point.Flat());
        if (Plan.IsInside(point.Flat())) return true;
        if (!FindClosestEdge(point, out var hit) || hit.Distance > within + FloorPlan.Skin) return false;
        nearest = hit.Position;
        return true;
    }

    public bool FindClosestEdge(Vector3 point, out FloorHit hit)
    {
        var isFound = Plan.FindEdge(point.Flat(), out var edge);
        hit = Hit(point, edge.Nearest(point.Flat()), edge.Normal);
        return isFound;
    }

    /// <summary>Whether the straight way is blocked. One that begins off the floor is, at the nearest edge.</summary>
    /// <param name="hit">Where it ends, blocked or not.</param>
    public bool Cast(Vector3 from, Vector3 to, out FloorHit hit)
    {
        if (!Contains(from))
        {
            FindClosestEdge(from, out hit);
            return true;
        }
        var isBlocked = Plan.Cast(from.Flat(), to.Flat(), out var end, out var normal);
        hit = Hit(from, end, normal);
        return isBlocked;
    }

    /// <summary>
    /// Lists the corners of the shortest way, both ends included; an end off the floor counts as the nearest point on
    /// it. False where no way leads there: then it ends as near to the goal as it gets.
    /// </summary>
    public bool FindWay(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        var arrives = Find(from, to);
        corners.Clear();
        foreach (var corner in _way) corners.Add(Raise(corner));
        return arrives;
    }

    /// <summary>What to head for on the way to a goal: its first turn, or its end.</summary>
    public Vector3 NextCorner(Vector3 from, Vector3 to)
    {
        Find(from, to);
        if (_way.Count == 0) return to;
        var isAtTurn = _way.Count > 2 && Vector2.Distance(_way[0], _way[1]) < FloorPlan.Skin;
        return Raise(_way[isAtTurn ? 2 : 1]);
    }

    protected override void OnEnable() => World.Only<FloorSet>().Floors.Add(this);
    protected override void OnDisable() => World.Only<FloorSet>().Floors.Remove(this);

    void IMoved.OnMoved() => _plan = null;

    private FloorPlan CreatePlan(FloorSet set)
    {
        var place = Transform.WorldMatrix;
        var border = new Outline(Outline.Select(corner => Vector3.Transform(corner.AtHeight(), place).Flat()));
        // An obstacle that is scaled to nothing is none.
        var obstacles = set.Obstacles.Select(obstacle => obstacle.Measure())
            .Where(outline => outline.Corners.Length > 2);
        return new FloorPlan(border, [.. obstacles.Select(outline => outline.Grown(Clearance))]);
    }

    private bool Find(Vector3 from, Vector3 to)
    {
        _way.Clear();
        return FindNearest(from, float.PositiveInfinity, out var start)
            && FindNearest(to, float.PositiveInfinity, out var goal)
            && (_finder ??= new WayFinder(Plan)).Find(start.Flat(), goal.Flat(), _way);
    }

    private Vector3 Raise(Vector2 place) => place.AtHeight(Transform.Position.Y);

    private FloorHit Hit(Vector3 from, Vector2 place, Vector2 normal) =>
        new(Raise(place), normal.AtHeight(), Vector2.Distance(from.Flat(), place));
}
