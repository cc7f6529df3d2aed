/*
 * Renders each icon size from one of two drawings and packs the PNGs behind the headers that each
 * format asks for. Run hands Draw to both packers, which call it once for each size. An icon is
 * packed only if it is missing or older than a source of the drawings.
 */
using System.Buffers.Binary;
using System.Text;

namespace Tarnel.Content.Pictures;

/// <summary>
/// Packs the drawings of pictures/Program into the files in which Windows and macOS want a program's icon.
/// </summary>
public sealed class IconStep : IContentStep
{
    public const string Windows = "Program.ico", Mac = "Program.icns";

    /// <summary>
    /// A side is stored in one byte, so 256 is the largest that fits, as 0.
    /// </summary>
    private static readonly int[] WindowsSizes = [16, 24, 32, 48, 64, 128, 256];

    private static readonly (string Kind, int Size)[] MacSizes =
        [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    public void Run(ContentJob job)
    {
        var drawings = new DrawingFolder(job).Drawings.Where(drawing => drawing.File.StartsWith("pictures/Program/"))
            .ToDictionary(drawing => Path.GetFileNameWithoutExtension(drawing.File));
        // Returning before IsStale leaves both addresses out of the job's wanted ones.
        if (drawings.Count == 0) return;
        var sources = drawings.Values.SelectMany(drawing => drawing.Sources).ToList();
        if (job.IsStale(Windows, sources)) job.Write(Windows, PackForWindows(Draw));
        if (job.IsStale(Mac, sources)) job.Write(Mac, PackForMac(Draw));

        // Sizes 16, 24 and 32 come from "small", 48 and up from "large".
        byte[] Draw(int size) => drawings[size < 48 ? "small" : "large"].Render(size);
    }

    private static byte[] PackForWindows(Func<int, byte[]> draw)
    {
        const int HeadSize = 6, EntrySize = 16;
        var pictures = Array.ConvertAll(WindowsSizes, size => draw(size));
        var head = new MemoryStream();
        using var writer = new BinaryWriter(head);
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        // Offsets count from the start of the file: with seven pictures the first stands at 6 + 16
        // * 7 = 118.
        var at = HeadSize + EntrySize * pictures.Length;
        foreach (var (size, picture) in WindowsSizes.Zip(pictures))
        {
            // 256 is written as 0. One plane of 32 bits.
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            writer.Write(picture.Length);
            writer.Write(at);
            at += picture.Length;
        }
        return [.. head.ToArray(), .. pictures.SelectMany(picture => picture)];
    }

    private static byte[] PackForMac(Func<int, byte[]> draw)
    {
        var parts = MacSizes.SelectMany(kind => Part(kind.Kind, draw(kind.Size))).ToArray();
        // The whole file has the same layout as its parts: kind, length, content.
        return Part("icns", parts);
    }

    private static byte[] Part(string kind, byte[] content)
    {
        var size = new byte[4];
        // The length includes the eight bytes of kind and length, so 100 bytes of content give
        // 108.
        BinaryPrimitives.WriteInt32BigEndian(size, 8 + content.Length);
        return [.. Encoding.ASCII.GetBytes(kind), .. size, .. content];
    }
}
