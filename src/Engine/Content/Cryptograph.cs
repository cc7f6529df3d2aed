using System.Security.Cryptography;

namespace Tarnel.Engine.Content;

/// <summary>
/// Encrypted data files: AES-256-CBC, the salt of the key after the first block of cipher text. The first block of
/// plain text means nothing, so its cipher text serves as the vector of what follows.
/// </summary>
public static class Cryptograph
{
    private const int Block = 16;
    private const int Iterations = 10;

    public static byte[] Decrypt(ReadOnlySpan<byte> data, byte[] password)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(data.Length, 2 * Block, nameof(data));
        if (data.Length == 2 * Block) throw new CryptographicException("The file ends before its content");
        using var aes = Cipher(password, data.Slice(Block, Block));
        return aes.DecryptCbc(data[(2 * Block)..], data[..Block]);
    }

    /// <summary>Equal content gives equal files, so that what didn't change isn't delivered again.</summary>
    public static byte[] Encrypt(ReadOnlySpan<byte> content, byte[] password)
    {
        Span<byte> head = stackalloc byte[2 * Block];
        HMACSHA256.HashData(password, content, head);
        using var aes = Cipher(password, head[Block..]);
        return [.. head, .. aes.EncryptCbc(content, head[..Block])];
    }

    private static Aes Cipher(byte[] password, ReadOnlySpan<byte> salt)
    {
        var aes = Aes.Create();
#pragma warning disable RS0030 // The key of files that others write too; nothing is signed with it.
        aes.Key = Rfc2898DeriveBytes.Pbkdf2(SHA256.HashData(password), salt, Iterations, HashAlgorithmName.SHA1, 32);
#pragma warning restore RS0030
        return aes;
    }
}
