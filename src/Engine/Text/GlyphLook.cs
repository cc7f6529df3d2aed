namespace Tarnel.Engine.Text;

/// <summary>Everything that makes one picture of a glyph differ from another.</summary>
public readonly record struct GlyphLook(Font Font, ushort Glyph)
{
    private const int SizeSteps = 8;
    private const int ShiftSteps = 4;
    private const int EdgeSteps = 4;

    private readonly ushort _size;
    private readonly byte _shift;
    private readonly byte _outline;
    private readonly byte _blur;

    /// <summary>Pixels to the em.</summary>
    public float Size { get => _size / (float)SizeSteps; init => _size = (ushort)MathF.Round(value * SizeSteps); }

    /// <summary>Where between two pixels the glyph starts, in quarters.</summary>
    public float Shift
    {
        get => _shift / (float)ShiftSteps;
        init => _shift = (byte)((int)MathF.Round(value * ShiftSteps) % ShiftSteps);
    }

    /// <summary>Pixels by which it is fatter on all sides.</summary>
    public float Outline { get => _outline / (float)EdgeSteps; init => _outline = Edge(value); }

    /// <summary>
    /// Leaves out of an outline what the glyph itself covers, so that it doesn't show through fading letters.
    /// </summary>
    public bool IsHollow { get; init; }

    /// <summary>Pixels over which its edge fades.</summary>
    public float Blur { get => _blur / (float)EdgeSteps; init => _blur = Edge(value); }

    /// <summary>Leans to the right, for fonts without an italic of their own.</summary>
    public bool IsSlanted { get; init; }

    private static byte Edge(float value) => (byte)Math.Clamp(MathF.Round(value * EdgeSteps), 0, byte.MaxValue);
}
