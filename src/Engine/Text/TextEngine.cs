namespace Tarnel.Engine.Text;

/// <summary>What all texts share: fonts, named styles and the pictures of glyphs.</summary>
public sealed class TextEngine
{
    public TextEngine(FontSet fonts)
    {
        Fonts = fonts;
        Reader = new MarkupReader(Styles);
    }

    public FontSet Fonts { get; }
    public TextStyleSheet Styles { get; } = new();
    public GlyphAtlas Atlas { get; } = new();

    internal MarkupReader Reader { get; }
    internal List<TextLine> MeasuredLines { get; } = [];
    internal List<TextLine> TrialLines { get; } = [];
}
