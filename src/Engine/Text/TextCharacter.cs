namespace Tarnel.Engine.Text;

/// <summary>Whether a line may begin with a character: only when nothing else helps, or freely.</summary>
internal enum LineStart : byte { Never, IfNeeded, Free }

/// <summary>A character as it is set. Sizes are those of the format, before the text shrinks to fit its box.</summary>
public struct TextCharacter
{
    public int Code;

    /// <summary>Where it begins in the text as it was given, markup included.</summary>
    public int Source;

    public Font? Font;
    public ushort Glyph;
    public bool IsSlanted;
    public bool IsBold;
    public bool IsItalic;
    public bool IsUnderlined;

    /// <summary>Its own colour, or white with its own alpha where it has that of the whole text.</summary>
    public Color Color;
    public bool HasColor;

    public float Size;
    public float Raise;
    public float Advance;

    /// <summary>Its line, or -1 where the text was cut before it.</summary>
    public int Line;

    /// <summary>Where the pen stands for it, from the left edge of the box, in final size.</summary>
    public float X;

    internal float Gap;
    internal float Spacing;
    internal bool IsJoined;
    internal LineStart Start;

    public readonly bool IsNewLine => Code == '\n';
    public readonly bool IsSpace => Code == '\n' || LineRules.IsSpace(Code);
}

/// <summary>
/// A line of a text: from its first character up to the first of the next line. Lengths are in final size.
/// </summary>
public struct TextLine
{
    public int Start;
    public int End;

    /// <summary>After the last character that shows.</summary>
    public int VisibleEnd;

    public float Width;

    public float Ascent;
    public float Descent;

    /// <summary>Where its characters stand, counted upwards from the lower edge of the box.</summary>
    public float Baseline;

    public bool EndsParagraph;
    public bool HasEllipsis;

    public readonly float Height => Ascent + Descent;
}
