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
        Raylib_cs.Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib_cs.Raylib.UnloadImage(image);
        MultiplyOpacityIn(pixels);
        return new Picture(image.Width, image.Height, pixels) { Info = PictureInfo.Read(file, name) };
    }

    public static void Save(string path, Picture picture)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        fixed (byte* data = picture.Pixels)
        {
            var image = new Raylib_cs.Image
            {
                Data = data, Width = picture.Width, Height = picture.Height, Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            };
            if (!Raylib_cs.Raylib.ExportImage(image, path)) throw new IOException($"{path} could not be written");
        }
    }

    // Raylib's own makes two more copies, and goes through floats for the opaque pixels too.
    private static void MultiplyOpacityIn(Span<byte> pixels)
    {
        foreach (ref var pixel in MemoryMarshal.Cast<byte, uint>(pixels)) pixel = UiCorner.Premultiply(pixel, 256);
    }
}
