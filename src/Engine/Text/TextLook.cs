namespace Tarnel.Engine.Text;

/// <summary>
/// How the letters of a text are painted: outline, shadow or, without an offset, glow, and a run of colour.
/// </summary>
public sealed record TextLook
{
    public static readonly TextLook Plain = new();

    /// <summary>Thickness around the letters; 0 is none.</summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>Clear is none.</summary>
    public Color ShadowColor { get; init; } = Color.Clear;
    public Vector2 ShadowOffset { get; init; }
    public float ShadowBlur { get; init; }

    /// <summary>
    /// The colour at the feet of the letters, when it differs from that at their heads; clear is none.
    /// </summary>
    public Color LowerColor { get; init; } = Color.Clear;
}
