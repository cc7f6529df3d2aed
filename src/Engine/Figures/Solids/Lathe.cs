namespace Tarnel.Engine.Figures;

/// <summary>A profile turned about y: a jar, a skirt, a hat; as a part of a circle, a cape or a hood.</summary>
public sealed class Lathe : Solid
{
    private const float UsualThickness = 0.012f;

    /// <summary>Radius and height of each point.</summary>
    [Field]
    public Vector2[] Profile
    {
        get;
        set => field = value.Length >= 2 ? value : throw new ArgumentException("at least two points are needed");
    } = [new(0.5f, 0), new(0.5f, 1)];

    /// <summary>Draws a curve through the points.</summary>
    [Field] public bool Curved { get; set; }

    /// <summary>Degrees that it goes round; what is missing is missing at the front.</summary>
    [Field] public float Arc { get; set; } = 360;

    /// <summary>Makes it hollow, with a wall as thick as this. A part of a circle is always hollow.</summary>
    [Field] public float Thickness { get; set; }

    protected override float Crease => 50;

    protected override void Build(Surface surface)
    {
        var written = Profile.Select(point => new Vector4(point, 0, 0)).ToArray();
        var line = Curved ? Curves.Through(written, closed: false) : written;
        if (surface.IsSimple) line = [.. Curves.Thin(line, SimpleError / 2).Select(i => line[i])];
        var profile = line.Select(point => point.AsVector2()).ToArray();
        if (profile[0].Y > profile[^1].Y) Array.Reverse(profile);
        var sides = SidesFor(surface, profile.Max(point => point.X));
        List<Vector3[]> outer = [.. profile.Select(point => Curves.Circle(point.X, point.Y, sides, Arc))];
        if (Thickness <= 0 && Arc >= 360)
        {
            // One that comes back to its height is a ring: a lid over its hole would lie in whatever is below it.
            surface.AddRings(outer, capped: profile[0].Y < profile[^1].Y);
            return;
        }
        List<Vector3[]> inner = [.. Inset(profile).Select(point => Curves.Circle(point.X, point.Y, sides, Arc))];
        surface.AddRings([inner[0], .. outer, .. Enumerable.Reverse(inner)]);
        if (Arc >= 360) return;
        surface.AddRings([.. outer.Select((ring, i) => new[] { inner[i][0], ring[0] })]);
        surface.AddRings([.. outer.Select((ring, i) => new[] { ring[^1], inner[i][^1] })]);
    }

    private IEnumerable<Vector2> Inset(Vector2[] profile) => profile.Select((point, i) =>
    {
        var along = Vector2.Normalize(profile[Math.Min(i + 1, profile.Length - 1)] - profile[Math.Max(i - 1, 0)]);
        var inset = point + new Vector2(-along.Y, along.X) * (Thickness > 0 ? Thickness : UsualThickness);
        return inset with { X = MathF.Max(0, inset.X) };
    });
}
