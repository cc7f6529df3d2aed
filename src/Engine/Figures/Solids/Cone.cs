namespace Tarnel.Engine.Figures;

/// <summary>A cone that stands on its origin, pointed or cut off.</summary>
public class Cone : Solid
{
    [Field] public float Radius { get; set; } = 0.5f;
    [Field] public float Height { get; set; } = 1;

    /// <summary>The radius of its upper end.</summary>
    [Field] public float? Top { get; set; }

    protected override float Crease => 50;

    private protected virtual float UsualTop => 0;

    protected override void Build(Surface surface)
    {
        var top = Top ?? UsualTop;
        var sides = SidesFor(surface, MathF.Max(0.025f, MathF.Max(Radius, top)));
        surface.AddRings([Curves.Circle(Radius, 0, sides), Curves.Circle(top, Height, sides)], capped: true);
    }
}

/// <summary>A post, a disc or a barrel that stands on its origin.</summary>
public sealed class Cylinder : Cone
{
    private protected override float UsualTop => Radius;
}
