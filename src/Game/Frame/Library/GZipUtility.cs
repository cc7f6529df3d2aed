/*
 * Packs text into gzip bytes and back, giving null instead of an exception for bytes that are no
 * gzip.
 */
using System.IO.Compression;
using System.Text;

namespace Tarnel;

/// <summary>Texts as they travel between the players of a room.</summary>
public static class GZipUtility
{
    public const int MostBytes = 1 << 20;

    public static byte[] CompressGzip(string text)
    {
        var packed = new MemoryStream();
        // The zip must be closed before ToArray, since closing writes the rest of the data.
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
        {
            zip.Write(Encoding.UTF8.GetBytes(text));
        }
        return packed.ToArray();
    }

    /// <summary>Null for what is no gzip, or unpacks to more than <see cref="MostBytes"/>.</summary>
    public static string? DeCompressGzip(byte[]? bytes)
    {
        if (bytes is null) return null;
        using var zip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var plain = new MemoryStream();
        Span<byte> piece = stackalloc byte[4096];
        try
        {
            while (plain.Length <= MostBytes && zip.Read(piece) is > 0 and var count) plain.Write(piece[..count]);
        }
        catch (InvalidDataException)
        {
            return null;
        }
        // The loop may overshoot by one piece at most; exactly MostBytes still passes.
        if (plain.Length > MostBytes) return null;
        // Writing left the position at the end, where the reader would find nothing.
        plain.Position = 0;
        using var reader = new StreamReader(plain);
        return reader.ReadToEnd();
    }
}
