namespace Tarnel.Engine.Graphics;

/// <summary>Pixels in memory: top row first, four bytes each, their opacity multiplied in.</summary>
public sealed record Picture(int Width, int Height, byte[] Pixels)
{
    public PictureInfo Info { get; init; } = PictureInfo.Plain;

    public bool IsOpaque()
    {
        for (var i = 3; i < Pixels.Length; i += 4)
        {
            if (Pixels[i] < 255) return false;
        }
        return true;
    }

    /// <summary>Writes it to a PNG file.</summary>
    public void Save(string path) => Raylib.PngFile.Save(path, this);

    /// <summary>
    /// The same with its outermost pixels repeated around it, so that smoothing at its edge finds no neighbour.
    /// </summary>
    public Picture WithRim(int rim)
    {
        var (width, height) = (Width + 2 * rim, Height + 2 * rim);
        var pixels = GC.AllocateUninitializedArray<byte>(width * height * 4);
        for (var y = 0; y < height; y++)
        {
            var from = Pixels.AsSpan(Math.Clamp(y - rim, 0, Height - 1) * Width * 4, Width * 4);
            var to = pixels.AsSpan(y * width * 4, width * 4);
            from.CopyTo(to[(rim * 4)..]);
            for (var x = 0; x < rim; x++)
            {
                from[..4].CopyTo(to[(x * 4)..]);
                from[^4..].CopyTo(to[((width - 1 - x) * 4)..]);
            }
        }
        return new Picture(width, height, pixels);
    }
}
