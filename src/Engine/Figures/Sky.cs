namespace Tarnel.Engine.Figures;

/// <summary>
/// The light, the air and the backdrop of a place. A camera takes the first that it sees, of the highest priority.
/// </summary>
public sealed class Sky : Visible
{
    /// <summary>A scene may so bring another hour to a place that isn't its own.</summary>
    [Field] public int Priority { get; set; }

    /// <summary>Whether it is drawn behind all, or only lights.</summary>
    [Field] public bool Backdrop { get; set; } = true;

    /// <summary>Where the light comes from: degrees to the right of z, and degrees up.</summary>
    [Field] public Vector2 LightFrom { get; set; } = new(-135, 38);
    [Field] public Color Light { get; set; } = new(0.56f, 0.43f, 0.24f);

    /// <summary>What reaches the shadows from above and from below.</summary>
    [Field] public Color Ambient { get; set; } = new(0.56f, 0.62f, 0.78f);
    [Field] public Color Bounce { get; set; } = new(0.5f, 0.44f, 0.52f);

    /// <summary>The light along the edges of figures.</summary>
    [Field] public Color Rim { get; set; } = new(0.42f, 0.36f, 0.3f);

    /// <summary>Metres around what the camera looks at in which there are shadows.</summary>
    [Field] public float ShadowRange { get; set; } = 14;

    [Field] public Color Zenith { get; set; } = new(0.08f, 0.13f, 0.27f);
    [Field] public Color Middle { get; set; } = new(0.27f, 0.36f, 0.52f);
    [Field] public Color Horizon { get; set; } = new(0.95f, 0.66f, 0.44f);

    /// <summary>The colour of the far distance; as opaque as the fog gets at most.</summary>
    [Field] public Color Fog { get; set; } = new(0.42f, 0.45f, 0.58f, 0.9f);

    /// <summary>The distances at which the fog begins and is thickest.</summary>
    [Field] public Vector2 FogRange { get; set; } = new(16, 90);

    /// <summary>Where sun or moon stand, as the light is given; they need not agree.</summary>
    [Field] public Vector2 OrbAt { get; set; } = new(-20, 12);
    [Field] public Color Orb { get; set; } = new(1, 0.94f, 0.76f);

    /// <summary>Its radius in degrees; 0 for none.</summary>
    [Field] public float OrbSize { get; set; } = 2;

    /// <summary>From 0 to 1: how much of it is dark.</summary>
    [Field] public float Crescent { get; set; }

    /// <summary>From 0 to 1: how bright the stars are, and how much of the sky has clouds.</summary>
    [Field] public float Stars { get; set; } = 0.6f;
    [Field] public float Clouds { get; set; } = 0.4f;
    [Field] public Color CloudColor { get; set; } = new(0.9f, 0.6f, 0.52f);

    /// <summary>What the sway of solids is multiplied by.</summary>
    [Field] public float Wind { get; set; } = 1;

    public Lighting Lighting { get; set; } = Lighting.Plain;

    internal static Vector3 Towards(Vector2 degrees) =>
        Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new Vector3(-degrees.Y, degrees.X, 0)));
}
