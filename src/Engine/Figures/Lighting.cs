namespace Tarnel.Engine.Figures;

/// <summary>What a game may change about the light of a <see cref="Sky"/> without touching its colours.</summary>
public sealed record Lighting
{
    public static readonly Lighting Plain = new();

    /// <summary>What the sky's light is multiplied by, and what is then added to it.</summary>
    public Color Tint { get; set; } = Color.White;
    public float Brightness { get; set; }

    /// <summary>Added to the light on figures, which then stays between these two. 0 shows their own colours.</summary>
    public float FigureBrightness { get; set; }
    public Vector2 FigureLimits { get; set; } = new(-1, 0.1f);

    /// <summary>Whether lamps give light, and whether those that darken give shade; their glow stays.</summary>
    public bool Lights { get; set; } = true;
    public bool Shades { get; set; } = true;

    /// <summary>The same for lamps on the layer ExcludeNearLight, and the share of them that figures get.</summary>
    public bool FarLights { get; set; } = true;
    public bool FarShades { get; set; } = true;
    public float FarShareOfFigures { get; set; }

    public bool ShadesFigures { get; set; } = true;
    public bool SceneryCastsShadows { get; set; } = true;

    internal bool UsesLamps => Lights || Shades || FarLights || FarShades || ShadesFigures;

    /// <summary>How much of a lamp reaches a figure, or else the scenery.</summary>
    public float ShareOf(Lamp lamp, bool isFigure)
    {
        var isFar = lamp.Object.Layer == Layers.ExcludeNearLight;
        var isOn = (lamp.Darkens, isFar) switch
        {
            (false, false) => Lights,
            (false, true) => FarLights,
            (true, false) => isFigure ? ShadesFigures : Shades,
            (true, true) => FarShades,
        };
        return !isOn ? 0 : isFar && isFigure ? FarShareOfFigures : 1;
    }
}
