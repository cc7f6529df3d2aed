using System.IO.Compression;

namespace HTTPComm;

/// <summary>Packs what travels. What arrives is never unpacked without a limit.</summary>
public static class Gzip
{
    public static byte[] Pack(ReadOnlySpan<byte> plain, CompressionLevel level = CompressionLevel.Optimal)
    {
        // The library writes nothing at all for nothing, not even a header.
        if (plain.IsEmpty) return [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 0xFF, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, level, leaveOpen: true)) gzip.Write(plain);
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">It is damaged or unpacks to more than the limit.</exception>
    public static ArraySegment<byte> Unpack(byte[] packed, int limit)
    {
        using var gzip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var plain = new MemoryStream(Math.Min(limit, packed.Length * 4));
        var buffer = new byte[Math.Min(limit, 81_920)];
        for (int read; (read = gzip.Read(buffer)) > 0;)
        {
            if (plain.Length + read > limit) throw new InvalidDataException($"It unpacks to more than {limit} bytes");
            plain.Write(buffer, 0, read);
        }
        return new(plain.GetBuffer(), 0, (int)plain.Length);
    }
}
