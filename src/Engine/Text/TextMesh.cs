using System.Runtime.InteropServices;

namespace Tarnel.Engine.Text;

/// <summary>From the back to the front.</summary>
public enum TextLayer : byte { Shadow, Outline, Face }

/// <summary>A picture of a glyph in its place.</summary>
/// <param name="Box">In the text's box, whose lower left corner is 0, 0.</param>
/// <param name="Texture">The part of the page, as fractions of its size, counted from the lower left.</param>
/// <param name="HasColor">Whether the colour is its own; otherwise the whole text's colour still tints it.</param>
/// <param name="Character">The index of its character in the layout.</param>
public readonly record struct TextQuad(
    Rect Box, Rect Texture, int Page, TextLayer Layer, Color Color, bool HasColor, int Character);

/// <summary>The pictures that make up a text that has been set. It works only when something has changed.</summary>
public sealed class TextMesh(TextEngine engine)
{
    private const float MaxPixels = 256;

    // Above this size, half a pixel more or less between two letters can't be seen.
    private const float MaxShiftedPixels = 40;

    private const float UnderlineDepth = 0.13f;
    private const float UnderlineThickness = 0.06f;

    private readonly List<TextQuad> _quads = [];
    private TextLayout? _layout;
    private TextLook _look = TextLook.Plain;
    private float _pixels;
    private Vector2 _offset;
    private (int Layout, int Atlas) _versions;

    public ReadOnlySpan<TextQuad> Quads => CollectionsMarshal.AsSpan(_quads);

    /// <param name="layout">The text, arranged.</param>
    /// <param name="look">Its outline and shadow.</param>
    /// <param name="pixelsPerUnit">How large a unit of the box is on the screen: letters are drawn for that
    /// size.</param>
    /// <param name="offset">How far, in pixels, the box's corner lies off the screen's grid of pixels.</param>
    /// <returns>Whether the quads are new.</returns>
    public bool Update(TextLayout layout, TextLook look, float pixelsPerUnit = 1, Vector2 offset = default)
    {
        var versions = (layout.Version, engine.Atlas.Version);
        if (layout == _layout
            && look == _look && pixelsPerUnit == _pixels && offset == _offset && versions == _versions)
        {
            return false;
        }
        (_layout, _look, _pixels, _offset, _versions) = (layout, look, pixelsPerUnit, offset, versions);
        _quads.Clear();
        if (look.ShadowColor.A > 0) AddLayer(TextLayer.Shadow);
        if (look.Outline > 0) AddLayer(TextLayer.Outline);
        AddLayer(TextLayer.Face);
        return true;
    }

    private void AddLayer(TextLayer layer)
    {
        var characters = _layout!.Characters;
        for (var i = 0; i < characters.Length; i++) Add(characters[i], i, layer);
        foreach (var sign in _layout.Ellipses) Add(sign, Math.Max(0, _layout.Lines[sign.Line].VisibleEnd - 1), layer);
    }

    private void Add(in TextCharacter character, int index, TextLayer layer)
    {
        if (character.Line < 0 || character.Font is null) return;
        var size = character.Size * _layout!.Scale * _pixels;
        if (size < 1) return;
        var pen = new Vector2(character.X, _layout.Lines[character.Line].Baseline + character.Raise * _layout.Scale);
        pen = pen * _pixels + _offset;
        if (layer == TextLayer.Shadow) pen += _look.ShadowOffset * _pixels;
        pen.Y = MathF.Round(pen.Y);

        AddGlyph(character, index, layer, pen, size);
        if (character.IsUnderlined) AddUnderline(character, index, layer, pen, size);
    }

    private void AddGlyph(in TextCharacter character, int index, TextLayer layer, Vector2 pen, float size)
    {
        // Very large letters are drawn smaller and stretched, so that a page holds many.
        var stretch = MathF.Max(1, size / MaxPixels);
        var look = Look(character.Font!, character.Glyph, layer, size / stretch, stretch) with
        {
            IsSlanted = character.IsSlanted, Shift = size > MaxShiftedPixels ? 0 : pen.X - MathF.Floor(pen.X),
        };
        var glyph = engine.Atlas.Get(look);
        if (glyph.Area.IsEmpty) return;
        // A shift that was rounded up to a whole pixel is none on the next.
        var left = stretch > 1 ? pen.X : MathF.Floor(pen.X - look.Shift + 0.5f);
        var box = new Rect(left + glyph.Left * stretch, pen.Y + glyph.Bottom * stretch,
            glyph.Area.Width * stretch, glyph.Area.Height * stretch);
        Add(box, glyph, engine.Atlas.PageRect(glyph.Area), character, index, layer);
    }

    private void AddUnderline(in TextCharacter character, int index, TextLayer layer, Vector2 pen, float size)
    {
        // The middle of a full stop is solid, so it serves as paint for the line.
        var (font, stop, _) = engine.Fonts.Find('.', bold: true, italic: false);
        var glyph = engine.Atlas.Get(new GlyphLook(font, stop) { Size = 64 });
        var middle = new PixelRect(glyph.Area.X + glyph.Area.Width / 2, glyph.Area.Y + glyph.Area.Height / 2, 0, 0);
        var edge = layer == TextLayer.Face ? 0 : _look.Outline * _pixels;
        var thickness = MathF.Max(1, MathF.Round(size * UnderlineThickness));
        var width = (character.Advance + character.Spacing) * _layout!.Scale * _pixels;
        var box = new Rect(pen.X - edge, pen.Y - MathF.Round(size * UnderlineDepth) - edge,
            width + 2 * edge, thickness + 2 * edge);
        Add(box, glyph, engine.Atlas.PageRect(middle), character, index, layer);
    }

    private GlyphLook Look(Font font, ushort glyph, TextLayer layer, float size, float stretch) => new(font, glyph)
    {
        Size = size,
        IsHollow = layer == TextLayer.Outline,
        Outline = layer == TextLayer.Face ? 0 : _look.Outline * _pixels / stretch,
        Blur = layer == TextLayer.Shadow ? _look.ShadowBlur * _pixels / stretch : 0,
    };

    private void Add(
        Rect pixels, AtlasGlyph glyph, Rect texture, in TextCharacter character, int index, TextLayer layer)
    {
        var color = layer switch
        {
            TextLayer.Shadow => _look.ShadowColor.WithAlpha(_look.ShadowColor.A * character.Color.A),
            TextLayer.Outline => _look.OutlineColor.WithAlpha(_look.OutlineColor.A * character.Color.A),
            _ => character.Color,
        };
        var box = new Rect((pixels.X - _offset.X) / _pixels, (pixels.Y - _offset.Y) / _pixels,
            pixels.Width / _pixels, pixels.Height / _pixels);
        _quads.Add(
            new TextQuad(box, texture, glyph.Page, layer, color, character.HasColor || layer != TextLayer.Face, index));
    }
}
