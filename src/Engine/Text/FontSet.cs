using System.Globalization;
using System.Text;

namespace Tarnel.Engine.Text;

/// <summary>
/// The game's fonts, from one folder. Each character comes from the first font that has it, in an order that follows the
/// language: the same Chinese character is drawn differently in Japan and in China. The first has the letters of the
/// game's own texts; the second has all of Latin, Greek and Cyrillic, and the last two have signs and characters that are
/// rare. These three are only read when somebody's name needs them.
/// </summary>
public sealed class FontSet
{
    // The same for every font and language, so that a line's height doesn't depend on the words in it.
    public const float Ascent = 0.98f;
    public const float Descent = 0.27f;

    private const string Serif = "serif", Alphabets = "alphabets", Signs = "signs", Rare = "rare";
    private const int NoGlyphSign = '□';

    private static readonly Dictionary<string, string[]> Orders = new()
    {
        [""] = [Serif, Alphabets, "ja", "zh", "ko", Signs, Rare],
        ["zh"] = [Serif, Alphabets, "zh", "ja", "ko", Signs, Rare],
        ["ko"] = [Serif, Alphabets, "ko", "ja", "zh", Signs, Rare],
    };

    // Marks that both scripts have, and that are as wide as a character in Japanese and Chinese.
    private static readonly Dictionary<string, string> WideMarks = new() { ["ja"] = "…—", ["zh"] = "…—“”‘’·" };

    // These are narrow all the same when they follow letters of an alphabet.
    private const string LatinMarks = "…’·";

    private readonly string _folder;
    private readonly Dictionary<string, Font> _fonts = [];
    private readonly Face[][] _faces = [[], [], [], []];
    private string _wideMarks = "";
    private string _language = "";

    public FontSet(string folder, string language = "en")
    {
        _folder = folder;
        Language = language;
    }

    /// <summary>The code of the language that texts are shown in, such as "ja".</summary>
    public string Language
    {
        get => _language;
        set
        {
            if (_language == value && Version > 0) return;
            _language = value;
            _wideMarks = WideMarks.GetValueOrDefault(value, "");
            var order = Orders.GetValueOrDefault(value, Orders[""]);
            for (var style = 0; style < _faces.Length; style++)
            {
                _faces[style] = Array.ConvertAll(order, family => new Face(family, (style & 1) != 0, (style & 2) != 0));
            }
            Version++;
        }
    }

    /// <summary>Where lines end in the present language; none where the spaces between words say it.</summary>
    internal PhraseRules? Phrases =>
        _language == "ja" ? field ??= new PhraseRules(Path.Combine(_folder, "phrases-ja.json")) : null;

    /// <summary>Rises when texts must be laid out anew.</summary>
    public int Version { get; private set; }

    /// <summary>Whether it belongs to a word in Latin, Greek or Cyrillic letters.</summary>
    internal static bool IsLetter(int character) =>
        character is (>= 'A' and <= 'Z') or (>= 'a' and <= 'z') or (>= 0xC0 and < 0x530) or (>= 0x1E00 and < 0x2000);

    /// <summary>Whether a letter makes its whole word one for the second font, or it would look patched.</summary>
    internal bool IsForeign(int letter) =>
        letter > 0xFF && (_faces[0][0].Font ??= Get(Serif)).GlyphOf(letter) == 0;

    public bool Has(int character) =>
        character == NoGlyphSign || LineRules.IsInvisible(character)
        || Find(character, false, false) is var (font, glyph, _) && glyph == font.GlyphOf(character);

    /// <summary>The text with one box for each sign that no font has, or null where it has none.</summary>
    public string? Unshown(string text)
    {
        var shown = new StringBuilder();
        var hasAll = true;
        for (var signs = StringInfo.GetTextElementEnumerator(text); signs.MoveNext();)
        {
            var sign = signs.GetTextElement();
            var has = sign.EnumerateRunes().All(rune => Has(rune.Value));
            if (has) shown.Append(sign);
            else shown.Append((char)NoGlyphSign);
            hasAll &= has;
        }
        return hasAll ? null : shown.ToString();
    }

    /// <summary>The font and glyph for a character, and whether the font must be slanted to look italic.</summary>
    /// <param name="before">The character that it follows.</param>
    /// <param name="isForeign">Whether a letter of its word is.</param>
    public (Font Font, ushort Glyph, bool Slanted) Find(
        int character, bool bold, bool italic, int before = 0, bool isForeign = false)
    {
        var isWide = character > 0x7F && _wideMarks.Contains((char)character)
            && !(before is > ' ' and < 0x2000 && LatinMarks.Contains((char)character));
        foreach (var face in _faces[(bold ? 1 : 0) + (italic ? 2 : 0)])
        {
            if (face.IsSerif ? isWide || isForeign : !face.MayHave(character)) continue;
            var font = face.Font ??= Get(face.File);
            var glyph = font.GlyphOf(character);
            if (glyph != 0) return (font, glyph, italic && !face.IsSerif);
        }
        if (character == NoGlyphSign)
            throw new InvalidDataException($"no font in {_folder} has the sign for missing glyphs");
        return Find(NoGlyphSign, bold, italic);
    }

    private Font Get(string name)
    {
        if (!_fonts.TryGetValue(name, out var font))
        {
            _fonts[name] = font = Font.Load(Path.Combine(_folder, name + ".otf"));
        }
        return font;
    }

    private sealed class Face(string family, bool bold, bool italic)
    {
        private readonly bool _isAlphabets = family == Alphabets, _isSigns = family == Signs;

        public bool IsSerif { get; } = family == Serif;
        public string File { get; } =
            family + (bold && family != Signs ? "-bold" : "") + (italic && family == Serif ? "-italic" : "");
        public Font? Font { get; set; }

        /// <summary>Spares reading a font that has only characters of another kind.</summary>
        public bool MayHave(int character) =>
            _isAlphabets ? IsLetter(character) : !_isSigns || character is >= 0x2000 and < 0x2C00;
    }
}
