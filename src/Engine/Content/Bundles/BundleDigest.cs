using System.Buffers;
using System.Security.Cryptography;
using Microsoft.Win32.SafeHandles;

namespace Tarnel.Engine.Content;

/// <summary>
/// The digest of a bundle: the SHA-256 of the SHA-256s of its blocks. One thread digests more slowly than a fast line
/// delivers, and blocks can be digested side by side.
/// </summary>
public static class BundleDigest
{
    public const int BlockSize = 2 << 20;

    private const int ChunkSize = 64 << 10;

    public static string Of(SafeFileHandle file)
    {
        var length = RandomAccess.GetLength(file);
        var blocks = new List<byte[]>();
        for (var start = 0L; start < length; start += BlockSize) blocks.Add(OfBlock(file, start, length));
        return Join(blocks);
    }

    /// <param name="length">Of the file: the last block ends there.</param>
    public static byte[] OfBlock(SafeFileHandle file, long start, long length)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        using var buffer = MemoryPool<byte>.Shared.Rent(ChunkSize);
        for (var end = Math.Min(start + BlockSize, length); start < end;)
        {
            var count = RandomAccess.Read(file, buffer.Memory.Span[..(int)Math.Min(ChunkSize, end - start)], start);
            if (count == 0) throw new EndOfStreamException("its file was cut while it was read");
            hash.AppendData(buffer.Memory.Span[..count]);
            start += count;
        }
        return hash.GetHashAndReset();
    }

    public static string Join(IEnumerable<byte[]> blocks)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var block in blocks) hash.AppendData(block);
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
