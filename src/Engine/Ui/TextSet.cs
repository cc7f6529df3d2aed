using Tarnel.Engine.Graphics;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Ui;

/// <summary>What all texts of a world share, and the pages of their glyphs on the graphics card.</summary>
public sealed class TextSet(World world)
{
    private readonly HashSet<TextLabel> _labels = [];
    private readonly List<Texture> _pages = [];
    private (int Fonts, int Atlas) _versions;

    public TextEngine Engine { get; } = new(new FontSet(Path.Combine(AppContext.BaseDirectory, "fonts")));

    /// <summary>
    /// The code of the language that texts are shown in, such as "ja": it decides the forms of characters.
    /// </summary>
    public string Language
    {
        get => Engine.Fonts.Language;
        set
        {
            Engine.Fonts.Language = value;
            if (_versions.Fonts == Engine.Fonts.Version) return;
            _versions.Fonts = Engine.Fonts.Version;
            foreach (var label in _labels) label.OnFontsChanged();
        }
    }

    /// <summary>The styles that texts name in their markup.</summary>
    public TextStyleSheet Styles => Engine.Styles;

    internal void Add(TextLabel label) => _labels.Add(label);
    internal void Remove(TextLabel label) => _labels.Remove(label);

    internal Texture PageTexture(int page)
    {
        while (_pages.Count <= page)
        {
            var size = Engine.Atlas.PageSize;
            _pages.Add(world.Graphics.CreateTexture(size, size, TextureFormat.Coverage));
        }
        return _pages[page];
    }

    /// <summary>To be called before canvases write their corners.</summary>
    internal void BeginFrame()
    {
        Engine.Atlas.BeginFrame();
        if (_versions.Atlas == Engine.Atlas.Version) return;
        _versions.Atlas = Engine.Atlas.Version;
        foreach (var label in _labels) label.MarkChanged();
    }

    /// <summary>Sends new glyphs to the graphics card, after canvases have written their corners.</summary>
    internal void EndFrame()
    {
        for (var i = 0; i < Engine.Atlas.Pages.Count; i++)
        {
            var page = Engine.Atlas.Pages[i];
            if (!page.TakeChanges(out var area)) continue;
            PageTexture(i).Update(area, page.Coverage.AsSpan(area.Y * page.Size + area.X), page.Size);
        }
    }
}
