/*
 * Turns PNG files into pictures of four bytes a pixel, with opacity multiplied into the colours,
 * and writes pictures out again. Read lets Raylib decode, has PixelsOf copy the result into
 * managed memory and frees Raylib's own. Save lends Raylib the picture's array instead of copying
 * it.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Raylib;

/// <summary>Reads and writes picture files; needs no window.</summary>
public static unsafe class PngFile
{
    static PngFile() => RaylibLog.Connect();

    /// <param name="name">What the file is called in errors.</param>
    public static Picture Read(byte[] file, string name)
    {
        var image = Raylib_cs.Raylib.LoadImageFromMemory(".png", file);
        if (image.Data == null) throw new InvalidDataException($"{name} is no PNG picture");
        var pixels = PixelsOf(ref image);
        // Only after the pixels were copied. Width and height stay readable, as they lie in the
        // struct and not in the freed memory.
        Raylib_cs.Raylib.UnloadImage(image);
        return new Picture(image.Width, image.Height, pixels) { Info = PictureInfo.Read(file, name) };
    }

    public static void Save(string path, Picture picture)
    {
        // The full path comes first because a bare "a.png" has an empty directory name, which
        // CreateDirectory rejects.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        fixed (byte* data = picture.Pixels)
        {
            // Borrows the pinned array, so it is valid only inside this block and must not go to
            // UnloadImage.
            var image = new Raylib_cs.Image
            {
                Data = data, Width = picture.Width, Height = picture.Height, Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            };
            if (!Raylib_cs.Raylib.ExportImage(image, path)) throw new IOException($"{path} could not be written");
        }
    }

    private static byte[] PixelsOf(ref Raylib_cs.Image image)
    {
        var count = image.Width * image.Height;
        if (image.Format == PixelFormat.UncompressedR8G8B8) return WithOpacity(new(image.Data, count * 3));
        // May free the old pixels and put a new pointer into the image. It is passed by reference
        // so that Read unloads the new one.
        fixed (Raylib_cs.Image* it = &image) Raylib_cs.Raylib.ImageFormat(it, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new ReadOnlySpan<byte>(image.Data, count * 4).ToArray();
        MultiplyOpacityIn(pixels);
        return pixels;
    }

    // Raylib's own goes through floats, here and below.
    private static byte[] WithOpacity(ReadOnlySpan<byte> colors)
    {
        // May start out uninitialised, as the loop fills every byte: 6 bytes of two pixels become
        // 6 / 3 * 4 = 8.
        var pixels = GC.AllocateUninitializedArray<byte>(colors.Length / 3 * 4);
        for (int from = 0, to = 0; from < colors.Length; from += 3, to += 4)
        {
            (pixels[to], pixels[to + 1], pixels[to + 2], pixels[to + 3]) =
                (colors[from], colors[from + 1], colors[from + 2], 255);
        }
        return pixels;
    }

    // It would also make two more copies.
    private static void MultiplyOpacityIn(Span<byte> pixels)
    {
        foreach (ref var pixel in MemoryMarshal.Cast<byte, uint>(pixels)) pixel = UiCorner.Premultiply(pixel, 256);
    }
}
