namespace Tarnel.Engine.Ui;

/// <summary>Pictures whose borders keep their size while the rest stretches or repeats.</summary>
internal static class PatchMesh
{
    // A rectangle with more tiles than this in a row gets larger ones.
    private const int MostTiles = 120;

    public static void Add(MeshBuilder mesh, Rect place, Sprite sprite, Color color, float scale, bool tiled)
    {
        Span<Strip> columns = stackalloc Strip[MostTiles + 2];
        Span<Strip> rows = stackalloc Strip[MostTiles + 2];
        var border = sprite.Border;
        var unit = scale / sprite.Density;
        columns = Cut(columns, place.X, place.Width, sprite.Uv.X, sprite.Uv.Width, sprite.PixelSize.X, border.X,
            border.Z, unit, tiled);
        rows = Cut(rows, place.Y, place.Height, sprite.Uv.Y, sprite.Uv.Height, sprite.PixelSize.Y, border.Y, border.W,
            unit, tiled);
        foreach (ref readonly var row in rows)
        {
            foreach (ref readonly var column in columns)
            {
                mesh.AddQuad(
                    Rect.FromCorners(new Vector2(column.From, row.From), new Vector2(column.To, row.To)),
                    Rect.FromCorners(
                        new Vector2(column.UvFrom, row.UvFrom), new Vector2(column.UvTo, row.UvTo)), color);
            }
        }
    }

    /// <summary>Divides one axis: first border, middle once or in tiles, second border.</summary>
    private static Span<Strip> Cut(
        Span<Strip> strips, float start, float length, float uvStart, float uvLength, float pixels,
        float first, float second, float unit, bool tiled)
    {
        var uvUnit = uvLength / pixels;
        var (from, to) = (first * unit, second * unit);
        // Borders that don't fit share what there is.
        if (from + to > length) (from, to) = (length * from / (from + to), length * to / (from + to));
        var end = start + length;
        var (uvFrom, uvTo) = (uvStart + first * uvUnit, uvStart + uvLength - second * uvUnit);
        var count = 0;
        if (from > 0) strips[count++] = new Strip(start, start + from, uvStart, uvFrom);
        var (at, last) = (start + from, end - to);
        var tile = tiled ? Math.Max((pixels - first - second) * unit, (last - at) / MostTiles) : last - at;
        for (; tile > 0 && at < last - 0.001f && count < MostTiles + 1; at += tile)
        {
            var part = Math.Min(1, (last - at) / tile);
            strips[count++] = new Strip(at, Math.Min(at + tile, last), uvFrom, uvFrom + (uvTo - uvFrom) * part);
        }
        if (to > 0) strips[count++] = new Strip(last, end, uvTo, uvStart + uvLength);
        return strips[..count];
    }

    private readonly record struct Strip(float From, float To, float UvFrom, float UvTo);
}
