namespace Tarnel.Engine.Figures;

/// <summary>How a solid takes light.</summary>
public enum Finish
{
    Plain,
    /// <summary>Ripples and mirrors the sky.</summary>
    Water,
    /// <summary>Only adds its colour to what lies behind it, as a beam or a flame does.</summary>
    Light,
}

/// <summary>What is drawn onto a solid, lighter and darker than its colour.</summary>
public enum Pattern { None, Cobbles, Planks, Tiles, Blotches }

/// <summary>
/// A simple shape with its colours. The model above it merges all its solids when it is loaded or first shown; they are
/// gone after that, so set their fields before.
/// </summary>
public abstract class Solid : Component
{
    /// <summary>Metres by which a simple shape lies inside of what is round.</summary>
    internal const float SimpleError = 0.01f;

    private const int SlicesForDetail = 6, FewestSides = 4;

    [Field] public Paint Color { get; set; } = Engine.Color.White;

    /// <summary>
    /// The direction in which several colours follow each other: upwards, or along a tube, unless set.
    /// </summary>
    [Field] public Vector3? Along { get; set; }

    [Field] public Finish Finish { get; set; }

    /// <summary>From 0 to 1: how much it shines by itself, whatever the light.</summary>
    [Field] public float Glow { get; set; }

    /// <summary>From 0 to 1: how bright its highlight is.</summary>
    [Field] public float Gloss { get; set; }

    /// <summary>From 0 to 1: the width of the line around it, in a figure.</summary>
    [Field] public float Outline { get; set; } = 1;

    /// <summary>How far the wind moves its upper end, up to half a metre.</summary>
    [Field] public float Sway { get; set; }

    /// <summary>Whether it casts one, in scenery.</summary>
    [Field] public bool Shadow { get; set; } = true;

    [Field] public Pattern Pattern { get; set; }
    [Field] public float PatternScale { get; set; } = 1;
    [Field] public float PatternStrength { get; set; } = 0.5f;

    /// <summary>Shows every face flat, as on rocks and crystals.</summary>
    [Field] public bool Facets { get; set; }

    /// <summary>How far its corners are pushed out of place.</summary>
    [Field] public float Rough { get; set; }

    /// <summary>Degrees by which it curves forward, from the height of its origin to its farthest end.</summary>
    [Field] public float Bend { get; set; }

    /// <summary>Puts its lowest point at the height of its origin.</summary>
    [Field] public bool Stands { get; set; }

    /// <summary>Corners around what is round; 0 chooses by its size.</summary>
    [Field]
    public int Sides
    {
        get;
        set => field = value is 0 or (>= 3 and <= 96) ? value : throw new ArgumentException("3 to 96 are possible");
    }

    /// <summary>Whether left and right change places.</summary>
    [Field] internal bool IsMirrored { get; set; }

    /// <summary>Faces that meet at fewer degrees than this are shaded as one curve.</summary>
    protected virtual float Crease => 62;

    protected abstract void Build(Surface surface);

    protected int SidesFor(Surface surface, float radius)
    {
        var sides = Sides > 0 ? Sides : radius switch
        {
            < 0.025f => 6,
            < 0.06f => 8,
            < 0.15f => 12,
            _ => 16,
        };
        if (!surface.IsSimple || sides <= FewestSides) return sides;
        var enough = MathF.PI / MathF.Acos(1 - MathF.Min(SimpleError / radius, 0.5f));
        return Math.Clamp((int)MathF.Ceiling(enough), FewestSides, sides);
    }

    /// <summary>A solid that code makes without a model above it is scenery of its own.</summary>
    protected override void OnCreate()
    {
        if (Object.GetAbove<Model>() is null) Object.Add<Scenery>();
    }

    internal Shell CreateShell(bool isSimple)
    {
        // Rough corners would lie elsewhere.
        isSimple &= Rough == 0;
        var surface = new Surface(Bend != 0 || Sway > 0 || Color.Count > 2 ? SlicesForDetail : 1, isSimple);
        Build(surface);
        if (Along is not null || !surface.HasShares) surface.ShareAlong(Along ?? Vector3.UnitY);
        if (Stands) surface.Stand();
        if (Rough != 0) surface.Roughen(Rough, Transform.LocalPosition);
        if (Bend != 0) surface.Bend(float.DegreesToRadians(Bend));
        return new Shell(surface, Facets ? 1 : Crease, Pattern);
    }
}
