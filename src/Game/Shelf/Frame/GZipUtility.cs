using System.Text;

namespace Tarnel;

/// <summary>Texts as they travel between the players of a room.</summary>
public static class GZipUtility
{
    public const int MostBytes = 1 << 20;

    public static byte[] CompressGzip(string text) => Gzip.Pack(Encoding.UTF8.GetBytes(text));

    /// <summary>Null for what is no gzip, or unpacks to more than <see cref="MostBytes"/>.</summary>
    public static string? DeCompressGzip(byte[]? bytes)
    {
        if (bytes is null) return null;
        try
        {
            var plain = Gzip.Unpack(bytes, MostBytes);
            using var reader = new StreamReader(new MemoryStream(plain.Array!, 0, plain.Count));
            return reader.ReadToEnd();
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
