namespace Tarnel.Engine.Text;

/// <summary>A part of a page, in pixels from its upper left.</summary>
public readonly record struct PixelRect(int X, int Y, int Width, int Height)
{
    public bool IsEmpty => Width == 0;

    public PixelRect Union(PixelRect other)
    {
        if (IsEmpty) return other;
        int x = Math.Min(X, other.X), y = Math.Min(Y, other.Y);
        return new PixelRect(x, y, Math.Max(X + Width, other.X + other.Width) - x,
            Math.Max(Y + Height, other.Y + other.Height) - y);
    }
}

/// <summary>One picture full of glyphs: a byte of coverage a pixel, top row first.</summary>
public sealed class AtlasPage(int size)
{
    // An empty pixel between glyphs keeps smoothed edges from picking up a neighbour.
    private const int Gap = 1;

    private readonly List<Shelf> _shelves = [];
    private int _free = Gap;
    // At first all: what a new texture holds is anybody's guess.
    private PixelRect _changed = new(0, 0, size, size);

    public int Size { get; } = size;
    public byte[] Coverage { get; } = new byte[size * size];

    /// <summary>What has changed since the last call, for the copy that draws.</summary>
    public bool TakeChanges(out PixelRect area)
    {
        area = _changed;
        _changed = default;
        return !area.IsEmpty;
    }

    internal void Clear()
    {
        _shelves.Clear();
        _free = Gap;
        Array.Clear(Coverage);
        _changed = new PixelRect(0, 0, Size, Size);
    }

    /// <summary>Finds room for a glyph and copies it there.</summary>
    internal bool TryAdd(in GlyphImage image, out PixelRect area)
    {
        area = default;
        if (FindShelf(image.Width + Gap, image.Height + Gap) is not { } shelf) return false;
        area = new PixelRect(shelf.Used, shelf.Top, image.Width, image.Height);
        shelf.Used += image.Width + Gap;
        for (var y = 0; y < image.Height; y++)
        {
            image.Coverage.Slice(y * image.Width, image.Width).CopyTo(Coverage.AsSpan((area.Y + y) * Size + area.X));
        }
        _changed = _changed.Union(area);
        return true;
    }

    private Shelf? FindShelf(int width, int height)
    {
        Shelf? best = null;
        foreach (var shelf in _shelves)
        {
            if (shelf.Height >= height && shelf.Used + width <= Size && (best is null || shelf.Height < best.Height))
            {
                best = shelf;
            }
        }
        // A shelf far too high is a waste as long as there is room for a new one.
        var hasRoom = _free + height <= Size && Gap + width <= Size;
        if (best is not null && (best.Height <= height * 1.25f || !hasRoom)) return best;
        if (!hasRoom) return null;
        best = new Shelf { Top = _free, Height = height, Used = Gap };
        _shelves.Add(best);
        _free += height;
        return best;
    }

    private sealed class Shelf
    {
        public int Top { get; init; }
        public int Height { get; init; }
        public int Used { get; set; }
    }
}
