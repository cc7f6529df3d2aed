namespace Tarnel.Engine.Text;

/// <summary>Gives characters their glyphs and widths, and notes where lines may begin.</summary>
internal static class CharacterShaper
{
    public static void Shape(Span<TextCharacter> text, FontSet fonts, TextWrap wrap)
    {
        var letter = 0;
        var (wordEnd, isForeign) = (0, false);
        for (var i = 0; i < text.Length; i++)
        {
            if (i == wordEnd) (wordEnd, isForeign) = ReadWord(text, i, fonts);
            ref var character = ref text[i];
            Shape(ref character, fonts, letter, isForeign);
            if (character.Code != '…') letter = character.Code;
            if (i == 0) continue;
            if (LineRules.IsMark(character.Code))
            {
                JoinMark(text, i);
                continue;
            }
            ref var before = ref text[i - 1];
            if (before.Font == character.Font && before.Font is not null && before.Size == character.Size)
            {
                before.Spacing += before.Font.Kerning(before.Glyph, character.Glyph) * before.Size;
            }
            if (before.Advance >= before.Size && LineRules.HasDoubleSpace(before.Code, character.Code))
            {
                before.Spacing -= before.Size / 2;
            }
            character.Start = character.IsJoined
                ? LineStart.Never
                : LineRules.Between(before.Code, character.Code, wrap);
        }
        KeepReadingsTogether(text);
    }

    public static void Shape(ref TextCharacter character, FontSet fonts, int before, bool isForeign = false)
    {
        if (character.Code == '\n' || LineRules.IsInvisible(character.Code))
        {
            character.Font = null;
            character.Advance = character.Spacing = 0;
            return;
        }
        (character.Font, character.Glyph, character.IsSlanted) =
            fonts.Find(character.Code, character.IsBold, character.IsItalic, before, isForeign);
        character.Advance = character.Font.Advance(character.Glyph) * character.Size;
    }

    /// <summary>Where the word ends that begins here, if one does, and whether a letter of it is foreign.</summary>
    private static (int End, bool IsForeign) ReadWord(ReadOnlySpan<TextCharacter> text, int start, FontSet fonts)
    {
        var (end, isForeign) = (start, false);
        for (; end < text.Length && FontSet.IsLetter(text[end].Code); end++)
            isForeign |= fonts.IsForeign(text[end].Code);
        return (Math.Max(end, start + 1), isForeign);
    }

    /// <summary>
    /// Some keyboards write "é" as a letter and a mark. The letter then shows both; where no language has that, the mark
    /// is drawn over it as well as it goes.
    /// </summary>
    private static void JoinMark(Span<TextCharacter> text, int i)
    {
        ref var mark = ref text[i];
        mark.Advance = mark.Spacing = 0;
        mark.Start = LineStart.Never;
        var at = i - 1;
        while (at > 0 && text[at] is { Font: null, IsNewLine: false }) at--;
        ref var letter = ref text[at];
        if (letter.Font != mark.Font || letter.Font?.Joined(letter.Glyph, mark.Glyph) is not (> 0 and var both)) return;
        (letter.Glyph, mark.Font) = (both, null);
    }

    /// <summary>
    /// A reading steps back and stands raised over its word. Neither it nor what it stands over may be torn apart.
    /// </summary>
    private static void KeepReadingsTogether(Span<TextCharacter> text)
    {
        var isReading = false;
        for (var i = 1; i < text.Length; i++)
        {
            if (text[i].Raise != text[i - 1].Raise)
            {
                isReading = text[i].Gap < 0 && text[i].Raise > text[i - 1].Raise;
                var back = isReading ? -text[i].Gap : 0;
                for (var j = i - 1; j > 0; j--)
                {
                    back -= text[j].Advance + text[j].Spacing;
                    if (back <= 0) break;
                    text[j].Start = LineStart.Never;
                }
            }
            if (isReading) text[i].Start = LineStart.Never;
        }
    }
}
