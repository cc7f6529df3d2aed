namespace Tarnel.Engine.Text;

/// <summary>Where the picture of a glyph is; its lower left corner seen from the pen on the baseline.</summary>
public readonly record struct AtlasGlyph(int Page, PixelRect Area, int Left, int Bottom);

/// <summary>
/// The pictures of all glyphs on screen, drawn when first asked for. When they fill too many pages it starts anew
/// between two frames: who keeps places in it compares <see cref="Version"/> and asks again.
/// </summary>
public sealed class GlyphAtlas(int pageSize = 1024, int maxPages = 8)
{
    private readonly GlyphRasterizer _rasterizer = new();
    private readonly Dictionary<GlyphLook, AtlasGlyph> _glyphs = [];
    private readonly List<AtlasPage> _pages = [];
    private int _maxPages = maxPages;
    private bool _isFresh;

    public IReadOnlyList<AtlasPage> Pages => _pages;
    public int PageSize => pageSize;

    /// <summary>Rises when all places that it gave out are void.</summary>
    public int Version { get; private set; }

    /// <summary>To be called before anything of a frame asks for glyphs.</summary>
    public void BeginFrame()
    {
        var wasFresh = _isFresh;
        _isFresh = false;
        if (_pages.Count <= _maxPages) return;
        // One frame alone filled it: starting anew would only repeat that.
        if (wasFresh) _maxPages = _pages.Count;
        else Clear();
    }

    public AtlasGlyph Get(in GlyphLook look)
    {
        if (_glyphs.TryGetValue(look, out var glyph)) return glyph;
        var image = _rasterizer.Draw(look);
        return _glyphs[look] = image.Width == 0 ? default : Add(image);
    }

    /// <summary>A place on a page as fractions of the page's size, counted from the lower left.</summary>
    public Rect PageRect(PixelRect area) => new(area.X / (float)PageSize, 1 - (area.Y + area.Height) / (float)PageSize,
        area.Width / (float)PageSize, area.Height / (float)PageSize);

    private void Clear()
    {
        _glyphs.Clear();
        _pages.RemoveRange(_maxPages, _pages.Count - _maxPages);
        foreach (var page in _pages) page.Clear();
        _isFresh = true;
        Version++;
    }

    private AtlasGlyph Add(in GlyphImage image)
    {
        if (Math.Max(image.Width, image.Height) > PageSize - 2)
            throw new ArgumentException("the glyph fits on no page");
        for (var i = _pages.Count - 1; ; i--)
        {
            if (i < 0)
            {
                i = _pages.Count;
                _pages.Add(new AtlasPage(pageSize));
            }
            if (_pages[i].TryAdd(image, out var area)) return new AtlasGlyph(i, area, image.Left, image.Bottom);
        }
    }
}
