using Tarnel.Engine.Graphics;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Ui;

/// <summary>Keeps small pictures together on large textures, so that many are drawn at once.</summary>
internal sealed class SpriteAtlas(World world)
{
    private const int PageSize = 2048;
    private const int LargestPicture = 512;
    private const int Rim = 4;

    private readonly List<(Texture Texture, AtlasSpace Space)> _pages = [];

    /// <summary>Places a picture; its area counts from the lower left. False where it is too large to share.</summary>
    public bool TryAdd(Picture picture, out Texture texture, out Rect area)
    {
        (texture, area) = (null!, default);
        if (Math.Max(picture.Width, picture.Height) > LargestPicture) return false;
        var page = FindRoom(picture.Width + 2 * Rim, picture.Height + 2 * Rim, out var place);
        page.Update(place, picture.WithRim(Rim).Pixels);
        texture = page;
        area = new Rect(place.X + Rim, PageSize - place.Y - Rim - picture.Height, picture.Width, picture.Height);
        return true;
    }

    /// <summary>Gives back a picture's place; false when the texture is none of these.</summary>
    public bool Remove(Texture texture, Rect area)
    {
        var index = _pages.FindIndex(p => p.Texture == texture);
        if (index < 0) return false;
        var (width, height) = ((int)area.Width + 2 * Rim, (int)area.Height + 2 * Rim);
        _pages[index].Space.Remove(
            new PixelRect((int)area.X - Rim, PageSize - (int)area.Y + Rim - height, width, height));
        if (!_pages[index].Space.IsEmpty || _pages.Count == 1) return true;
        texture.Dispose();
        _pages.RemoveAt(index);
        return true;
    }

    private Texture FindRoom(int width, int height, out PixelRect place)
    {
        foreach (var (texture, space) in _pages)
        {
            if (space.TryAdd(width, height, out place)) return texture;
        }
        var page = (Texture: CreatePage(), Space: new AtlasSpace(PageSize));
        _pages.Add(page);
        page.Space.TryAdd(width, height, out place);
        return page.Texture;
    }

    /// <summary>
    /// An empty one. A driver may hand out used memory, and the smaller copies blend pictures with what lies beside them.
    /// </summary>
    private Texture CreatePage()
    {
        const int Rows = 16;
        var page = world.Graphics.CreateTexture(PageSize, PageSize, mipmaps: true);
        // All at once would take twice a page's memory.
        var empty = new byte[PageSize * Rows * 4];
        for (var y = 0; y < PageSize; y += Rows) page.Update(new PixelRect(0, y, PageSize, Rows), empty);
        return page;
    }
}
