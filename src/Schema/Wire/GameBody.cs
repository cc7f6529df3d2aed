using System.IO.Compression;

namespace HTTPComm;

/// <summary>The body of requests and answers: text, gzip, then the scramble.</summary>
public sealed class GameBody(BodyChain chain)
{
    public const string ContentType = "application/game-body";

    public byte[] Pack(ReadOnlySpan<byte> text, CompressionLevel level = CompressionLevel.Optimal)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, level, leaveOpen: true)) gzip.Write(text);
        var body = packed.ToArray();
        chain.Scramble(body);
        return body;
    }

    /// <summary>Unscrambles <paramref name="body"/> in place and unpacks it.</summary>
    /// <exception cref="InvalidDataException">The body is damaged or unpacks to more than the limit.</exception>
    public ReadOnlyMemory<byte> Unpack(byte[] body, int limit)
    {
        chain.Unscramble(body);
        using var gzip = new GZipStream(new MemoryStream(body), CompressionMode.Decompress);
        using var text = new MemoryStream(Math.Min(limit, body.Length * 4));
        var buffer = new byte[Math.Min(limit, 81_920)];
        for (int read; (read = gzip.Read(buffer)) > 0;)
        {
            if (text.Length + read > limit)
            {
                throw new InvalidDataException($"The body unpacks to more than {limit} bytes");
            }
            text.Write(buffer, 0, read);
        }
        if (text.Length == 0) throw new InvalidDataException("The body is empty");
        return text.GetBuffer().AsMemory(0, (int)text.Length);
    }
}
