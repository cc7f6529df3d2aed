using System.Runtime.InteropServices;

namespace Tarnel.Engine.Text;

/// <summary>
/// A text set in a box whose lower left corner is 0, 0. It works only when its text, format or box has changed, and
/// needs
/// neither a window nor the atlas.
/// </summary>
public sealed class TextLayout(TextEngine engine)
{
    private const float Tolerance = 0.01f;

    private readonly List<TextCharacter> _characters = [];
    private readonly List<TextCharacter> _ellipses = [];
    private readonly List<TextLine> _lines = [];
    private string _text = "";
    private TextFormat _format = new();
    private bool _isPlain;
    private Vector2 _box;
    private int _fontsVersion = -1;
    private bool _isArranged;
    private bool _hasPhrases;
    private Vector2? _widest;
    private (float Width, Vector2 Size)? _measured;

    public ReadOnlySpan<TextCharacter> Characters => CollectionsMarshal.AsSpan(_characters);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);
    internal ReadOnlySpan<TextCharacter> Ellipses => CollectionsMarshal.AsSpan(_ellipses);

    /// <summary>How much the text shrank to fit its box: 1 when not at all.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>Rises with each new arrangement.</summary>
    public int Version { get; private set; }

    /// <summary>The index after the last character that the box shows.</summary>
    public int VisibleEnd => _lines.Count == 0 ? 0 : _lines[^1].VisibleEnd;

    /// <summary>Plain text is never read for markup: that is how to show what other players typed.</summary>
    public void Set(string text, TextFormat format, bool isPlain = false)
    {
        if (text == _text && isPlain == _isPlain && format == _format) return;
        (_text, _format, _isPlain) = (text, format, isPlain);
        _fontsVersion = -1;
    }

    /// <summary>The size that the text would like to have with no line broken but by itself.</summary>
    public Vector2 Measure()
    {
        Compose();
        return _widest ??= MeasureLines(float.PositiveInfinity);
    }

    /// <summary>The size that it would like to have when it may be this wide.</summary>
    public Vector2 Measure(float width)
    {
        Compose();
        if (_measured?.Width != width) _measured = (width, MeasureLines(width));
        return _measured.Value.Size;
    }

    /// <summary>Sets the text in a box. Returns false when it stands there already.</summary>
    public bool Arrange(Vector2 box)
    {
        Compose();
        if (_isArranged && box == _box) return false;
        (_box, _isArranged) = (box, true);
        Version++;

        var margins = _format.Margins;
        var room = new Rect(0, 0, box.X, box.Y).Inset(margins);
        BreakAt(1, room);
        if (_format.MinSize > 0 && _format.MinSize < _format.Size && !Fits(room)) Shrink(room);
        _ellipses.Clear();
        if (_format.Overflow != TextOverflow.Overflow) Cut(room);
        Place(room);
        return true;
    }

    /// <summary>
    /// The room that a character takes in its line, from descent to ascent. Empty when it was cut off.
    /// </summary>
    public Rect RectOf(int character)
    {
        ref readonly var c = ref Characters[character];
        if (c.Line < 0) return default;
        var size = c.Size * Scale;
        var foot = _lines[c.Line].Baseline + c.Raise * Scale - FontSet.Descent * size;
        return new Rect(c.X, foot, c.Advance * Scale, (FontSet.Ascent + FontSet.Descent) * size);
    }

    /// <summary>Whether one of its lines runs through a point of the box, or ends no more than half a letter before it.</summary>
    public bool HasTextAt(Vector2 point)
    {
        var reach = _format.Size * Scale / 2;
        foreach (ref readonly var line in Lines)
        {
            if (line.Start == line.VisibleEnd) continue;
            var left = _characters[line.Start].X;
            if (point.X >= left - reach && point.X <= left + line.Width + reach
                && point.Y >= line.Baseline - line.Descent && point.Y <= line.Baseline + line.Ascent)
                return true;
        }
        return false;
    }

    private Vector2 MeasureLines(float width)
    {
        var margins = Vector4.Max(_format.Margins, Vector4.Zero);
        var room = _format.Wrap == TextWrap.None ? float.PositiveInfinity : width - margins.X - margins.Z;
        BreakLines(room, engine.MeasuredLines);
        return Extent(CollectionsMarshal.AsSpan(engine.MeasuredLines))
            + new Vector2(margins.X + margins.Z, margins.Y + margins.W);
    }

    private void Compose()
    {
        if (_fontsVersion == engine.Fonts.Version) return;
        _fontsVersion = engine.Fonts.Version;
        _isArranged = _hasPhrases = false;
        (_widest, _measured) = (null, null);
        _characters.Clear();
        engine.Reader.Read(_text, _format, _isPlain, _characters);
        CharacterShaper.Shape(CollectionsMarshal.AsSpan(_characters), engine.Fonts, _format.Wrap);
    }

    private void BreakAt(float scale, Rect room)
    {
        Scale = scale;
        BreakLines(_format.Wrap == TextWrap.None ? float.PositiveInfinity : room.Width / scale, _lines);
    }

    /// <summary>Phrases are looked for only in a text that runs over, and once.</summary>
    private void BreakLines(float width, List<TextLine> lines)
    {
        LineBreaker.Break(Characters, width, lines);
        if (lines.TrueForAll(static line => line.EndsParagraph) || _format.Wrap != TextWrap.Words) return;
        if (engine.Fonts.Phrases is not { } phrases) return;
        if (!_hasPhrases)
        {
            phrases.Mark(CollectionsMarshal.AsSpan(_characters));
            _hasPhrases = true;
            LineBreaker.Break(Characters, width, lines);
        }
        // A paragraph that fills its column down the left side would only look narrower than its neighbours.
        var most = _format.Horizontal == HorizontalAlign.Left ? 32 : 64;
        if (_characters.Count <= most) LineBreaker.Balance(Characters, lines, engine.TrialLines);
    }

    /// <summary>Finds the largest whole size at which the text fits, or takes the smallest allowed.</summary>
    private void Shrink(Rect room)
    {
        float fitting = _format.MinSize, tooLarge = _format.Size;
        while (tooLarge - fitting > 1)
        {
            var size = MathF.Floor((fitting + tooLarge) / 2);
            BreakAt(size / _format.Size, room);
            if (Fits(room)) fitting = size;
            else tooLarge = size;
        }
        BreakAt(fitting / _format.Size, room);
    }

    private bool Fits(Rect room)
    {
        var size = Extent(Lines) * Scale;
        return size.X <= room.Width + Tolerance && size.Y <= room.Height + Tolerance
            && !LineBreaker.IsTorn(Characters, _lines);
    }

    private Vector2 Extent(ReadOnlySpan<TextLine> lines)
    {
        var size = Vector2.Zero;
        for (var i = 0; i < lines.Length; i++)
        {
            size.X = MathF.Max(size.X, lines[i].Width);
            size.Y += lines[i].Height + (i == 0 ? 0 : Spacing);
        }
        return size;
    }

    private float Spacing => _format.LineSpacing * _format.Size / 100;

    /// <summary>Drops the lines below the box, though never the first, and shortens those that are too wide.</summary>
    private void Cut(Rect room)
    {
        var count = _lines.Count;
        while (count > 1 && Extent(Lines[..count]).Y * Scale > room.Height + Tolerance) count--;
        var isCutBelow = count < _lines.Count;
        _lines.RemoveRange(count, _lines.Count - count);

        var lines = CollectionsMarshal.AsSpan(_lines);
        for (var i = 0; i < lines.Length; i++)
        {
            ref var line = ref lines[i];
            var isTooWide = line.Width * Scale > room.Width + Tolerance;
            if (_format.Overflow == TextOverflow.Ellipsis && (isTooWide || (isCutBelow && i == lines.Length - 1)))
            {
                AddEllipsis(ref line, i, room.Width / Scale);
            }
            else if (isTooWide)
            {
                LineBreaker.Shorten(Characters, ref line, room.Width / Scale);
            }
        }
    }

    private void AddEllipsis(ref TextLine line, int index, float width)
    {
        if (line.Start == _characters.Count) return;
        var sign = _characters[Math.Max(line.Start, line.VisibleEnd - 1)];
        var before = sign.Code;
        (sign.Code, sign.Line, sign.Raise) = ('…', index, 0);
        CharacterShaper.Shape(ref sign, engine.Fonts, before);
        LineBreaker.Shorten(Characters, ref line, width - sign.Advance);
        line.HasEllipsis = true;
        sign.X = line.Width;
        line.Width += sign.Advance;
        _ellipses.Add(sign);
    }

    private void Place(Rect room)
    {
        var characters = CollectionsMarshal.AsSpan(_characters);
        foreach (ref var character in characters) character.Line = -1;
        var ellipsis = 0;
        var height = Extent(Lines).Y * Scale;
        var top = room.Y + height + (room.Height - height) * _format.Vertical switch
        {
            VerticalAlign.Top => 1f,
            VerticalAlign.Middle => 0.5f,
            _ => 0,
        };
        var lines = CollectionsMarshal.AsSpan(_lines);
        for (var i = 0; i < lines.Length; i++)
        {
            ref var line = ref lines[i];
            var below = Spacing * Scale;
            line.Ascent *= Scale;
            line.Descent *= Scale;
            line.Width *= Scale;
            line.Baseline = top - line.Ascent;
            top = line.Baseline - line.Descent - below;

            var left = room.X + (room.Width - line.Width) * _format.Horizontal switch
            {
                HorizontalAlign.Left => 0,
                HorizontalAlign.Center => 0.5f,
                _ => 1f,
            };
            PlaceLine(characters, line, i, left);
            if (ellipsis < _ellipses.Count && _ellipses[ellipsis].Line == i)
            {
                ref var sign = ref CollectionsMarshal.AsSpan(_ellipses)[ellipsis++];
                sign.X = left + sign.X * Scale;
            }
        }
    }

    private void PlaceLine(Span<TextCharacter> characters, in TextLine line, int index, float left)
    {
        var pen = 0f;
        // A cut line's remaining characters don't show; the spaces at its end do, as far as spaces can.
        var end = line.End;
        for (var i = line.Start; i < end; i++)
        {
            ref var character = ref characters[i];
            if (i >= line.VisibleEnd && !character.IsSpace) break;
            pen += LineBreaker.GapBefore(characters, i, line.Start);
            character.X = left + pen * Scale;
            character.Line = index;
            pen += character.Advance + character.Spacing;
        }
    }
}
