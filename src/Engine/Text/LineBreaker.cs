namespace Tarnel.Engine.Text;

/// <summary>Cuts a row of characters into lines.</summary>
internal static class LineBreaker
{
    // A text measured once and put into a box of just that width must not wrap for a rounding error.
    private const float Tolerance = 0.01f;

    // The last line of a paragraph is at least this part of the width, as long as the one before keeps the other.
    private const float ShortestLast = 0.12f, ShortestBefore = 0.5f;

    private const int MostBalancedLines = 3;

    public static void Break(ReadOnlySpan<TextCharacter> text, float width, List<TextLine> lines)
    {
        lines.Clear();
        for (var start = 0; start < text.Length;)
        {
            var line = Measure(text, start, FindEnd(text, start, width));
            lines.Add(line);
            start = line.End;
            if (lines.Count > 1 && line.EndsParagraph && !lines[^2].EndsParagraph) Accompany(text, width, lines);
        }
        // What ends with a line break has an empty line after it.
        if (text.Length > 0 && text[^1].IsNewLine)
        {
            var (ascent, descent) = Extent(text[^1]);
            lines.Add(new TextLine
            {
                Start = text.Length, End = text.Length, VisibleEnd = text.Length, Ascent = ascent, Descent = descent,
                EndsParagraph = true,
            });
        }
    }

    /// <summary>
    /// Makes the lines of a text of few lines alike in length: as narrow as they can be without one more of them.
    /// </summary>
    public static void Balance(ReadOnlySpan<TextCharacter> text, List<TextLine> lines, List<TextLine> trial)
    {
        if (lines.Count > MostBalancedLines || IsTorn(text, lines)) return;
        while (true)
        {
            var widest = Widest(lines);
            Break(text, widest - 2 * Tolerance, trial);
            // A letter is never cut: the lines may be as narrow as they get.
            if (trial.Count > lines.Count || IsTorn(text, trial) || Widest(trial) >= widest) return;
            lines.Clear();
            lines.AddRange(trial);
        }
    }

    /// <summary>Whether a line ends where it shouldn't.</summary>
    public static bool IsTorn(ReadOnlySpan<TextCharacter> text, List<TextLine> lines)
    {
        foreach (var line in lines)
        {
            if (!line.EndsParagraph && text[line.End].Start != LineStart.Free) return true;
        }
        return false;
    }

    /// <summary>
    /// How far the pen moves before a character: not at all at the start of a line that the text ran over to.
    /// </summary>
    public static float GapBefore(ReadOnlySpan<TextCharacter> text, int i, int lineStart) =>
        i == lineStart && i > 0 && !text[i - 1].IsNewLine ? 0 : text[i].Gap;

    /// <summary>Ends a line early so that its characters, and a sign after them, keep within a width.</summary>
    public static void Shorten(ReadOnlySpan<TextCharacter> text, ref TextLine line, float width)
    {
        var pen = 0f;
        var end = line.Start;
        for (var i = line.Start; i < line.VisibleEnd; i++)
        {
            pen += GapBefore(text, i, line.Start) + text[i].Advance;
            if (pen > width + Tolerance) break;
            pen += text[i].Spacing;
            if (!text[i].IsSpace) end = i + 1;
        }
        var whole = line;
        line = Measure(text, line.Start, end);
        (line.End, line.EndsParagraph) = (whole.End, whole.EndsParagraph);
        (line.Ascent, line.Descent) = (whole.Ascent, whole.Descent);
    }

    /// <summary>A last word that would stand alone takes others with it from the line before.</summary>
    private static void Accompany(ReadOnlySpan<TextCharacter> text, float width, List<TextLine> lines)
    {
        var (before, last) = (lines[^2], lines[^1]);
        for (var i = last.Start - 1; i > before.Start && last.Width < width * ShortestLast; i--)
        {
            if (text[i].Start != LineStart.Free) continue;
            var (shorter, longer) = (Measure(text, before.Start, i), Measure(text, i, last.End));
            if (shorter.Width < width * ShortestBefore || longer.Width > width + Tolerance) return;
            (lines[^2], lines[^1]) = (shorter, last = longer);
        }
    }

    private static float Widest(List<TextLine> lines)
    {
        var widest = 0f;
        foreach (var line in lines) widest = MathF.Max(widest, line.Width);
        return widest;
    }

    private static int FindEnd(ReadOnlySpan<TextCharacter> text, int start, float width)
    {
        int free = -1, ifNeeded = -1;
        var pen = 0f;
        for (var i = start; i < text.Length; i++)
        {
            ref readonly var character = ref text[i];
            if (character.IsNewLine) return i + 1;
            if (i > start && character.Start == LineStart.Free) free = i;
            if (i > start && character.Start == LineStart.IfNeeded) ifNeeded = i;
            pen += GapBefore(text, i, start) + character.Advance;
            if (pen > width + Tolerance && i > start && !character.IsSpace)
            {
                return free > 0 ? free : ifNeeded > 0 ? ifNeeded : i;
            }
            pen += character.Spacing;
        }
        return text.Length;
    }

    private static TextLine Measure(ReadOnlySpan<TextCharacter> text, int start, int end)
    {
        var line = new TextLine { Start = start, End = end, VisibleEnd = start };
        var pen = 0f;
        for (var i = start; i < end; i++)
        {
            ref readonly var character = ref text[i];
            pen += GapBefore(text, i, start) + character.Advance;
            if (!character.IsSpace)
            {
                line.VisibleEnd = i + 1;
                line.Width = MathF.Max(line.Width, pen);
            }
            pen += character.Spacing;
            var (ascent, descent) = Extent(character);
            line.Ascent = MathF.Max(line.Ascent, ascent);
            line.Descent = MathF.Max(line.Descent, descent);
        }
        line.EndsParagraph = end == text.Length || (end > start && text[end - 1].IsNewLine);
        return line;
    }

    private static (float Ascent, float Descent) Extent(in TextCharacter character) =>
        (FontSet.Ascent * character.Size + character.Raise, FontSet.Descent * character.Size - character.Raise);
}
