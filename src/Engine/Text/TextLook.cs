using System.Numerics;

namespace Tarnel.Engine.Text;

/// <summary>What surrounds the letters of a text: an outline, and a shadow or, without an offset, a glow.</summary>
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
}
