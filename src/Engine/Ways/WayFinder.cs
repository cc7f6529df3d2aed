namespace Tarnel.Engine.Ways;

/// <summary>
/// Finds shortest ways over a floor. Such a way turns only at corners that jut into the floor and only brushes them, so
/// the straight links between these are all that is searched.
/// </summary>
internal sealed class WayFinder
{
    /// <summary>Ways keep this far from corners, so that a walker who has come to one sees past it.</summary>
    private const float Berth = 0.02f;
    private const int None = -1;

    private readonly FloorPlan _plan;
    private readonly Corner[] _corners;
    private readonly int[]?[] _links;
    private readonly float[] _lengths;
    private readonly int[] _cameFrom;
    private readonly PriorityQueue<int, float> _open = new();

    public WayFinder(FloorPlan plan)
    {
        _plan = plan;
        var corners = plan.Obstacles.SelectMany(obstacle => Jutting(obstacle, 1)).Concat(Jutting(plan.Border, -1));
        _corners = [.. corners.Where(corner => plan.IsInside(corner.Place))];
        (_links, _lengths, _cameFrom) =
            (new int[_corners.Length][], new float[_corners.Length], new int[_corners.Length]);
    }

    /// <summary>
    /// Lists the way between two points on the floor; false where it only comes as near to the goal as it can.
    /// </summary>
    public bool Find(Vector2 start, Vector2 goal, List<Vector2> way)
    {
        way.Clear();
        var last = None;
        var arrives = Sees(start, goal) || Search(start, goal, out last);
        way.Add(arrives ? goal : ComeNearest(start, goal, out last));
        for (var at = last; at != None; at = _cameFrom[at]) way.Add(_corners[at].Place);
        way.Add(start);
        way.Reverse();
        return arrives;
    }

    /// <param name="side">1 where the floor lies outside the outline, -1 where inside.</param>
    private static IEnumerable<Corner> Jutting(Outline outline, int side) =>
        from i in Enumerable.Range(0, outline.Corners.Length)
        let before = outline.OutwardAt(i - 1) * side
        let after = outline.OutwardAt(i) * side
        where Outline.Cross(before, after) * side > 0
        select new Corner(outline[i] + (before + after).Normalized() * Berth, before, after);

    private bool Sees(Vector2 from, Vector2 to) => !_plan.Cast(from, to, out _, out _);

    private bool Search(Vector2 start, Vector2 goal, out int last)
    {
        Array.Fill(_lengths, float.PositiveInfinity);
        _open.Clear();
        for (var i = 0; i < _corners.Length; i++)
        {
            if (_corners[i].IsBrushedFrom(start) && Sees(start, _corners[i].Place))
            {
                Reach(i, None, Vector2.Distance(start, _corners[i].Place), goal);
            }
        }
        while (_open.TryDequeue(out last, out _))
        {
            var place = _corners[last].Place;
            if (Sees(place, goal)) return true;
            foreach (var next in _links[last] ??= LinksOf(last))
            {
                Reach(next, last, _lengths[last] + Vector2.Distance(place, _corners[next].Place), goal);
            }
        }
        return false;
    }

    private void Reach(int corner, int from, float length, Vector2 goal)
    {
        if (length >= _lengths[corner]) return;
        (_lengths[corner], _cameFrom[corner]) = (length, from);
        _open.Enqueue(corner, length + Vector2.Distance(_corners[corner].Place, goal));
    }

    private int[] LinksOf(int index)
    {
        var from = _corners[index];
        return
        [
            .. Enumerable.Range(0, _corners.Length).Where(i => i != index
                && from.IsBrushedFrom(_corners[i].Place) && _corners[i].IsBrushedFrom(from.Place)
                && Sees(from.Place, _corners[i].Place)),
        ];
    }

    /// <summary>
    /// After a search in vain: heads for the goal from all that was reached, and takes what gets nearest.
    /// </summary>
    private Vector2 ComeNearest(Vector2 start, Vector2 goal, out int last)
    {
        last = None;
        _plan.Cast(start, goal, out var nearest, out _);
        for (var i = 0; i < _corners.Length; i++)
        {
            if (float.IsInfinity(_lengths[i])) continue;
            _plan.Cast(_corners[i].Place, goal, out var end, out _);
            if (Vector2.Distance(end, goal) < Vector2.Distance(nearest, goal) - Berth) (nearest, last) = (end, i);
        }
        return nearest;
    }

    /// <param name="Before">With After, the normals of the two sides that meet there.</param>
    private readonly record struct Corner(Vector2 Place, Vector2 Before, Vector2 After)
    {
        /// <summary>A line that only brushes it runs against one of its sides and away from the other.</summary>
        public bool IsBrushedFrom(Vector2 point)
        {
            var line = Place - point;
            var (first, second) = (Vector2.Dot(line, Before), Vector2.Dot(line, After));
            return first * second <= 0 || Math.Min(Math.Abs(first), Math.Abs(second)) <= 2 * Berth;
        }
    }
}
