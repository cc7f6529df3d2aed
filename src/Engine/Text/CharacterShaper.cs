namespace Tarnel.Engine.Text;

/// <summary>Gives characters their glyphs and widths, and notes where lines may begin.</summary>
internal static class CharacterShaper
{
    public static void Shape(Span<TextCharacter> text, FontSet fonts, TextWrap wrap)
    {
        var letter = 0;
        for (var i = 0; i < text.Length; i++)
        {
            ref var character = ref text[i];
            Shape(ref character, fonts, letter);
            if (character.Code != '…') letter = character.Code;
            if (i == 0) continue;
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

    public static void Shape(ref TextCharacter character, FontSet fonts, int before)
    {
        if (character.Code is '\n' or '\u200B' or '\u2060')
        {
            character.Font = null;
            character.Advance = character.Spacing = 0;
            return;
        }
        (character.Font, character.Glyph, character.IsSlanted) =
            fonts.Find(character.Code, character.IsBold, character.IsItalic, before);
        character.Advance = character.Font.Advance(character.Glyph) * character.Size;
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
