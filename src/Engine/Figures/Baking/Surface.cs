namespace Tarnel.Engine.Figures;

/// <summary>The triangles of a solid while it is built. Corners at one place are one corner.</summary>
/// <param name="slices">Into how many its height is cut at least, so that it can bend and change colour.</param>
/// <param name="isSimple">Whether it is for a figure that is small in the picture.</param>
public sealed class Surface(int slices, bool isSimple = false)
{
    private const float Fineness = 20_000;

    private readonly Dictionary<(int, int, int), int> _known = [];

    internal bool IsSimple => isSimple;
    internal List<Vector3> Points { get; } = [];

    /// <summary>For each point, how far along the solid's colours it lies.</summary>
    internal List<float> Shares { get; } = [];

    /// <summary>The cross product of the ways from A to B and from A to C points outwards.</summary>
    internal List<(int A, int B, int C)> Triangles { get; } = [];

    internal bool HasShares { get; private set; }

    /// <summary>Adds a corner, or finds the one that is there.</summary>
    public int Add(Vector3 point, float? share = null)
    {
        var rounded = Vector3.Round(point * Fineness);
        var key = ((int)rounded.X, (int)rounded.Y, (int)rounded.Z);
        if (_known.TryGetValue(key, out var index)) return index;
        HasShares |= share is not null;
        Points.Add(point);
        Shares.Add(share ?? 0);
        return _known[key] = Points.Count - 1;
    }

    public void AddTriangle(Vector3 a, Vector3 b, Vector3 c) => AddTriangle(Add(a), Add(b), Add(c));

    /// <summary>Joins rows of equally many points, each with the next.</summary>
    /// <param name="capped">Closes the first and the last.</param>
    public void AddRings(List<Vector3[]> rings, bool capped = false, List<float>? shares = null)
    {
        if (capped) rings = [CenterOf(rings[0]), .. rings, CenterOf(rings[^1])];
        var height = rings.Max(ring => ring[0].Y) - rings.Min(ring => ring[0].Y);
        var below = Array.ConvertAll(rings[0], point => Add(point, shares?[0]));
        for (var i = 1; i < rings.Count; i++)
        {
            var (from, to) = (rings[i - 1], rings[i]);
            var part = shares is not null
                ? shares[i] - shares[i - 1]
                : MathF.Abs(to[0].Y - from[0].Y) / (height + 1e-6f);
            var steps = Math.Max(1, (int)MathF.Round(slices * part));
            for (var step = 1; step <= steps; step++)
            {
                var way = (float)step / steps;
                float? share = shares is null ? null : float.Lerp(shares[i - 1], shares[i], way);
                int[] above = [.. to.Select((point, k) => Add(Vector3.Lerp(from[k], point, way), share))];
                Join(below, above);
                below = above;
            }
        }
    }

    internal void ShareAlong(Vector3 direction)
    {
        var least = Points.Min(point => Vector3.Dot(point, direction));
        var range = MathF.Max(1e-6f, Points.Max(point => Vector3.Dot(point, direction)) - least);
        for (var i = 0; i < Points.Count; i++) Shares[i] = (Vector3.Dot(Points[i], direction) - least) / range;
    }

    internal void Stand()
    {
        var lowest = Points.Min(point => point.Y);
        Move(point => point with { Y = point.Y - lowest });
    }

    /// <param name="place">Where the solid stands: equal solids at different places come out different.</param>
    internal void Roughen(float by, Vector3 place)
    {
        var seed = (int)Vector3.Dot(place, new Vector3(731, 1193, 389));
        for (var i = 0; i < Points.Count; i++)
        {
            var push = new Vector3(Noise.Of(i, 0, seed), Noise.Of(i, 1, seed), Noise.Of(i, 2, seed));
            Points[i] += (push * 2 - Vector3.One) * by;
        }
    }

    internal void Bend(float radians)
    {
        var radius = Points.Max(point => MathF.Abs(point.Y)) / radians;
        if (radius == 0) return;
        Move(point =>
        {
            var (sine, cosine) = MathF.SinCos(point.Y / radius);
            return new Vector3(point.X, (radius - point.Z) * sine, radius - (radius - point.Z) * cosine);
        });
    }

    private void Move(Func<Vector3, Vector3> move)
    {
        for (var i = 0; i < Points.Count; i++) Points[i] = move(Points[i]);
    }

    private void Join(int[] below, int[] above)
    {
        for (var i = 1; i < below.Length; i++)
        {
            AddTriangle(below[i - 1], below[i], above[i]);
            AddTriangle(below[i - 1], above[i], above[i - 1]);
        }
    }

    private void AddTriangle(int a, int b, int c)
    {
        if (Vector3.Cross(Points[b] - Points[a], Points[c] - Points[a]) != Vector3.Zero && b != c)
        {
            Triangles.Add((a, b, c));
        }
    }

    private static Vector3[] CenterOf(Vector3[] ring)
    {
        var center = ring.Skip(1).Aggregate(Vector3.Add) / (ring.Length - 1);
        return Array.ConvertAll(ring, _ => center);
    }
}
