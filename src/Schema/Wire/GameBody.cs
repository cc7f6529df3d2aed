using System.IO.Compression;

namespace HTTPComm;

/// <summary>The body of requests and answers: text, gzip, then the scramble.</summary>
public sealed class GameBody(BodyChain chain)
{
    public const string ContentType = "application/game-body";

    public byte[] Pack(ReadOnlySpan<byte> text, CompressionLevel level = CompressionLevel.Optimal)
    {
        var body = Gzip.Pack(text, level);
        chain.Scramble(body);
        return body;
    }

    /// <summary>Unscrambles <paramref name="body"/> in place and unpacks it.</summary>
    /// <exception cref="InvalidDataException">The body is damaged or unpacks to more than the limit.</exception>
    public ReadOnlyMemory<byte> Unpack(byte[] body, int limit)
    {
        chain.Unscramble(body);
        var text = Gzip.Unpack(body, limit);
        return text.Count > 0 ? text : throw new InvalidDataException("The body is empty");
    }
}
