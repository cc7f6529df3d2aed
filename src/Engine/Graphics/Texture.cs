using Tarnel.Engine.Text;

namespace Tarnel.Engine.Graphics;

public enum TextureFormat
{
    /// <summary>Four bytes a pixel: red, green, blue, opacity. Colours have their opacity multiplied in.</summary>
    Color,
    /// <summary>One byte a pixel: white, so opaque.</summary>
    Coverage,
}

public enum Wrap { Clamp, Repeat }

/// <summary>A picture on the graphics card.</summary>
public abstract class Texture : IDisposable
{
    private static long _bytesOfAll;

    protected Texture(int width, int height, TextureFormat format)
    {
        (Width, Height, Format) = (width, height, format);
        Interlocked.Add(ref _bytesOfAll, Bytes);
    }

    /// <summary>What all textures of the program take together, without their smaller copies.</summary>
    public static long BytesOfAll => Interlocked.Read(ref _bytesOfAll);

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }
    public bool IsDisposed { get; private set; }

    /// <summary>Set by whoever fills it: nothing shows through, so what it covers needn't be drawn.</summary>
    public bool IsOpaque { get; set; }

    public int BytesPerPixel => Format == TextureFormat.Color ? 4 : 1;
    private long Bytes => (long)Width * Height * BytesPerPixel;

    /// <summary>What lies beyond the edges.</summary>
    public abstract Wrap Wrap { get; set; }

    /// <summary>Whether pixels blend into each other when drawn larger.</summary>
    public abstract bool IsSmooth { get; set; }

    /// <summary>Replaces a part of it. The area counts from the upper left.</summary>
    /// <param name="stride">Bytes from one row to the next; without, the rows follow each other closely.</param>
    public void Update(PixelRect area, ReadOnlySpan<byte> pixels, int stride = 0)
    {
        if (area.X < 0 || area.Y < 0 || area.X + area.Width > Width || area.Y + area.Height > Height)
        {
            throw new ArgumentOutOfRangeException(nameof(area), area, $"Outside a texture of {Width} x {Height}");
        }
        var row = area.Width * BytesPerPixel;
        if (stride == 0) stride = row;
        ArgumentOutOfRangeException.ThrowIfLessThan(pixels.Length, (area.Height - 1) * stride + row, nameof(pixels));
        if (!area.IsEmpty) Write(area, pixels, stride);
    }

    public void Update(ReadOnlySpan<byte> pixels) => Update(new PixelRect(0, 0, Width, Height), pixels);

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        Interlocked.Add(ref _bytesOfAll, -Bytes);
        Release();
    }

    protected abstract void Write(PixelRect area, ReadOnlySpan<byte> pixels, int stride);
    protected abstract void Release();
}

/// <summary>A texture that can be drawn into.</summary>
public abstract class RenderTarget(Texture texture) : IDisposable
{
    public Texture Texture { get; } = texture;

    /// <summary>The distances of what was drawn, where it was made with a depth.</summary>
    public Texture? Depth { get; protected init; }

    public int Width => Texture.Width;
    public int Height => Texture.Height;

    public abstract void Dispose();
}
