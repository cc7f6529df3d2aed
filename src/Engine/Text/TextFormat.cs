namespace Tarnel.Engine.Text;

public enum HorizontalAlign { Left, Center, Right }

public enum VerticalAlign { Top, Middle, Bottom }

public enum TextWrap
{
    /// <summary>Latin and Korean by words, Japanese and Chinese by characters.</summary>
    Words,
    Characters,
    None,
}

/// <summary>What becomes of a text that is too large for its box.</summary>
public enum TextOverflow { Overflow, Truncate, Ellipsis }

/// <summary>How a text is set. The spacings are hundredths of its size, added to what the font has.</summary>
public sealed record TextFormat
{
    public float Size { get; init; } = 32;

    /// <summary>When above 0, a text too large for its box shrinks down to this size.</summary>
    public float MinSize { get; init; }

    public bool Bold { get; init; }
    public bool Italic { get; init; }
    public HorizontalAlign Horizontal { get; init; }
    public VerticalAlign Vertical { get; init; }
    public TextWrap Wrap { get; init; }
    public TextOverflow Overflow { get; init; }
    public float CharacterSpacing { get; init; }
    public float LineSpacing { get; init; }

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Margins { get; init; }
}
