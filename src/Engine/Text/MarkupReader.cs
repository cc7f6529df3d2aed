/*
 * Walks a text once from left to right and appends one TextCharacter to the caller's list for each
 * code point or line break. Tags that hold are kept in a list of open ones, and whenever that list
 * changes, the look of the next character is worked out anew from the format and the whole list. A
 * named style feeds its own markup through the same loop, one nesting level deeper. The working
 * state lives in fields, so one instance reads one text at a time, and each public read resets it
 * first.
 */
using System.Globalization;
using System.Text;

namespace Tarnel.Engine.Text;

/// <summary>
/// Turns a text with tags into characters that each know their look. Tags may cross and stay open; what is no tag is
/// text.
/// </summary>
internal sealed class MarkupReader(TextStyleSheet styles)
{
    /// <summary>
    /// Style markup may itself open styles, even the same one again. At this depth its markup is no
    /// longer read, which ends such a circle.
    /// </summary>
    private const int MaxNesting = 8;

    /// <summary>
    /// The member names are the tag names of the markup, matched without regard to case, so
    /// renaming one changes what texts may contain.
    /// </summary>
    private enum Tag { Color, Alpha, Size, Style, Voffset, Space, Cspace, B, I, U, Br, Nobr }

    private static readonly Dictionary<string, Tag> Tags =
        Enum.GetValues<Tag>().ToDictionary(t => t.ToString(), StringComparer.OrdinalIgnoreCase);

    private readonly List<OpenTag> _open = [];
    private List<TextCharacter> _characters = [];
    private TextFormat _format = new();
    /// <summary>
    /// The pattern that each added character is copied from. Its Gap collects the spaces asked for
    /// since the last character.
    /// </summary>
    private TextCharacter _next;
    private float _spacing;
    private int _joinedAfter;

    public static bool IsTag(string name) => Tags.ContainsKey(name);

    /// <summary>
    /// Characters are appended, so the caller empties the list. The format must be set before the
    /// open tags are applied, and the gap cleared by hand, because applying tags keeps it.
    /// </summary>
    public void Read(string text, TextFormat format, bool isPlain, List<TextCharacter> characters)
    {
        _characters = characters;
        _format = format;
        _open.Clear();
        _next.Gap = 0;
        ApplyOpenTags();
        Read(text, isPlain, source: -1, nesting: 0);
    }

    /// <summary>A piece of a style sheet has one source: the tag that called for it.</summary>
    private void Read(ReadOnlySpan<char> text, bool isPlain, int source, int nesting)
    {
        for (var i = 0; i < text.Length;)
        {
            var at = source < 0 ? i : source;
            if (text[i] == '<' && !isPlain
                && (TryReadCode(text[i..], at, out var length) || TryReadTag(text[i..], at, nesting, out length)))
            {
                i += length;
                continue;
            }
            // A surrogate pair becomes one character and moves on by two. A lone surrogate yields
            // U+FFFD with length 1, so the loop still advances.
            Rune.DecodeFromUtf16(text[i..], out var rune, out length);
            Add(rune.Value, at);
            i += length;
        }
    }

    private void Add(int code, int source)
    {
        // With this dropped, "\r\n" gives a single line break, and a waiting gap stays for the
        // next character.
        if (code == '\r') return;
        _next.Code = code == '\t' ? '\u2003' : code;
        _next.Source = source;
        // With a character spacing of 5 at size 40, 2 is added to what <cspace> gives.
        _next.Spacing = _spacing + _format.CharacterSpacing * _next.Size / 100;
        // If <nobr> opens after 3 characters, index 3 is not joined to what precedes it, but index
        // 4 is.
        _next.IsJoined = _characters.Count > _joinedAfter;
        _characters.Add(_next);
        _next.Gap = 0;
    }

    /// <summary>
    /// "&lt;char=60&gt;" is the character of that number, whatever it would mean if it stood there itself.
    /// </summary>
    private bool TryReadCode(ReadOnlySpan<char> text, int source, out int length)
    {
        const string Start = "<char=";
        length = text.StartsWith(Start) ? text.IndexOf('>') + 1 : 0;
        // For "<char=60>" the length is 9 and the slice 6..8 holds "60". A number above 255 fails,
        // and the markup then shows as text.
        if (length == 0 || !byte.TryParse(text[Start.Length..(length - 1)], out var code)) return false;
        Add(code, source);
        return true;
    }

    private bool TryReadTag(ReadOnlySpan<char> text, int source, int nesting, out int length)
    {
        length = text.IndexOf('>') + 1;
        if (length == 0) return false;
        var inner = text[1..(length - 1)];
        var isClosing = inner.StartsWith("/");
        var equals = inner.IndexOf('=');
        var name = isClosing ? inner[1..] : equals < 0 ? inner : inner[..equals];
        if (!Tags.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var tag)) return false;
        if (isClosing)
        {
            // A closing tag with nothing to close is still swallowed, not shown.
            Close(tag, source, nesting);
            return true;
        }
        var value = equals < 0 ? [] : inner[(equals + 1)..].Trim('"');
        return tag switch
        {
            Tag.Br => AddLineBreak(source),
            Tag.Space => TryAddSpace(value),
            Tag.Style => OpenStyle(value, source, nesting),
            _ => TryOpen(tag, value),
        };
    }

    private bool AddLineBreak(int source)
    {
        Add('\n', source);
        return true;
    }

    private bool TryAddSpace(ReadOnlySpan<char> value)
    {
        if (!TryLength(value, out var length)) return false;
        _next.Gap += length;
        return true;
    }

    private bool OpenStyle(ReadOnlySpan<char> name, int source, int nesting)
    {
        // An unknown style changes nothing: the text itself still shows.
        styles.TryGet(name, out var style);
        // Entered before its markup is read, so that a style nested in that markup lies later in
        // the list and is closed first.
        _open.Add(new OpenTag { Tag = Tag.Style, ClosingMarkup = style.Close });
        if (nesting < MaxNesting) Read(style.Open, false, source, nesting + 1);
        return true;
    }

    private bool TryOpen(Tag tag, ReadOnlySpan<char> value)
    {
        // What is joined by <nobr> sticks together from the second character on.
        var opened = new OpenTag { Tag = tag, Value = _characters.Count };
        var isValid = tag switch
        {
            Tag.Color => Color.TryParse(value, out opened.Color),
            Tag.Alpha => TryAlpha(value, out opened.Value),
            Tag.Size => TrySize(value, out opened.Value),
            Tag.Voffset or Tag.Cspace => TryLength(value, out opened.Value),
            _ => true,
        };
        // The list is still untouched here, so a tag with a bad value has no effect and shows as
        // text.
        if (!isValid) return false;
        _open.Add(opened);
        ApplyOpenTags();
        return true;
    }

    private void Close(Tag tag, int source, int nesting)
    {
        // Only this one entry goes: after "<b><i></b>" italic still holds. Tags that a style's
        // markup opened likewise stay until its closing markup closes them.
        var last = _open.FindLastIndex(t => t.Tag == tag);
        if (last < 0) return;
        var closing = _open[last].ClosingMarkup;
        _open.RemoveAt(last);
        ApplyOpenTags();
        if (closing is not null && nesting < MaxNesting) Read(closing, false, source, nesting + 1);
    }

    /// <summary>Of each kind of tag, the one opened last and not yet closed holds.</summary>
    private void ApplyOpenTags()
    {
        // Starting from the format each time means that a tag removed from the middle needs no
        // undoing.
        _next = new TextCharacter
        {
            Gap = _next.Gap, Size = _format.Size, IsBold = _format.Bold, IsItalic = _format.Italic, Color = Color.White,
        };
        _spacing = 0;
        _joinedAfter = int.MaxValue;
        var alpha = 1f;
        foreach (var open in _open)
        {
            switch (open.Tag)
            {
                case Tag.Color: (_next.Color, _next.HasColor) = (open.Color, true); break;
                case Tag.Alpha: alpha = open.Value; break;
                case Tag.Size: _next.Size = open.Value; break;
                case Tag.Voffset: _next.Raise = open.Value; break;
                case Tag.Cspace: _spacing = open.Value; break;
                case Tag.B: _next.IsBold = true; break;
                case Tag.I: _next.IsItalic = true; break;
                case Tag.U: _next.IsUnderlined = true; break;
                case Tag.Nobr: _joinedAfter = (int)open.Value; break;
            }
        }
        // Multiplied after the loop, so the order of colour and alpha tags doesn't matter.
        _next.Color = _next.Color.WithAlpha(_next.Color.A * alpha);
    }

    /// <summary>"24", "80%" and "1.5em" of the whole text's size, "+4", "-4".</summary>
    private bool TrySize(ReadOnlySpan<char> text, out float size)
    {
        var isChange = text.StartsWith("+") || text.StartsWith("-");
        var isValid = TryNumber(text, out size, out var unit);
        // The unit decides before the sign. For a text of size 32, "80%" gives 25.6 and "+4" gives
        // 36, whatever size tags are open.
        if (unit == "%") size *= _format.Size / 100;
        else if (unit == "em") size *= _format.Size;
        else if (isChange) size += _format.Size;
        size = MathF.Max(0, size);
        return isValid;
    }

    /// <summary>"12", "12px", or "0.5em" of the size here.</summary>
    private bool TryLength(ReadOnlySpan<char> text, out float length)
    {
        var isValid = TryNumber(text, out length, out var unit);
        // Fixed when the tag is read: a size tag opened later doesn't change it.
        if (unit == "em") length *= _next.Size;
        return isValid;
    }

    private static bool TryAlpha(ReadOnlySpan<char> text, out float alpha)
    {
        var isValid = byte.TryParse(text.TrimStart('#'), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture,
            out var value);
        // "#80" is 128, so about 0.5.
        alpha = value / 255f;
        return isValid;
    }

    private static bool TryNumber(ReadOnlySpan<char> text, out float number, out string unit)
    {
        unit = text.EndsWith("px") ? "px" : text.EndsWith("em") ? "em" : text.EndsWith("%") ? "%" : "";
        // Infinity and NaN can be parsed as floats but would spoil every pen position after them.
        return float.TryParse(text[..^unit.Length], NumberStyles.Float, CultureInfo.InvariantCulture, out number)
            && float.IsFinite(number);
    }

    private struct OpenTag
    {
        public Tag Tag;
        /// <summary>
        /// A size, length or alpha, or for &lt;nobr&gt; the count of characters when it opened.
        /// </summary>
        public float Value;
        public Color Color;
        public string? ClosingMarkup;
    }
}
