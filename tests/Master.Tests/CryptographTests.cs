/*
 * Checks the encrypted file format by a round trip through Cryptograph.Encrypt and Decrypt. One
 * test builds its file by hand with PBKDF2 and AES-CBC, so the reader is checked without the
 * writer. The last test cuts a good file short and expects exceptions.
 */
using System.Security.Cryptography;
using Tarnel.Engine.Content;

namespace Tarnel.Master.Tests;

public class CryptographTests
{
    private static readonly byte[] s_password = "a password"u8.ToArray();

    /// <summary>
    /// The file holds a 16-byte leading block, 16 bytes of salt and the padded content: 15 bytes
    /// pad to 16 and give 48, but 16 pad to 32 and give 64.
    /// </summary>
    [Theory]
    [InlineData(0, 48)]
    [InlineData(15, 48)]
    [InlineData(16, 64)]
    [InlineData(1000, 1040)]
    public void ContentComesBack(int length, int fileLength)
    {
        var content = RandomNumberGenerator.GetBytes(length);
        var file = Cryptograph.Encrypt(content, s_password);

        Assert.Equal(fileLength, file.Length);
        Assert.Equal(content, Cryptograph.Decrypt(file, s_password));
        // Equal content and password must give equal bytes on every call.
        Assert.Equal(file, Cryptograph.Encrypt(content, s_password));
    }

    /// <summary>As other producers write files: key and vector from one derivation, the salt cut in.</summary>
    [Fact]
    public void ReadsFilesThatAreChainedFromTheDerivedVector()
    {
        var salt = "0123456789abcdef"u8.ToArray();
#pragma warning disable RS0030 // Nothing is signed with it.
        var derived = Rfc2898DeriveBytes.Pbkdf2(SHA256.HashData(s_password), salt, 10, HashAlgorithmName.SHA1, 48);
#pragma warning restore RS0030
        using var aes = Aes.Create();
        aes.Key = derived[..32];
        var cipher = aes.EncryptCbc((byte[])[.. new byte[16], .. "payload"u8], derived[32..]);

        Assert.Equal("payload"u8, Cryptograph.Decrypt([.. cipher[..16], .. salt, .. cipher[16..]], s_password));
    }

    [Fact]
    public void CutAndForeignFilesAreRefused()
    {
        var file = Cryptograph.Encrypt("content"u8, s_password);

        // The file has 48 bytes: 31 cannot hold leading block and salt, 32 leaves no content
        // block, 47 breaks the last block.
        Assert.Throws<ArgumentOutOfRangeException>(() => Cryptograph.Decrypt(file[..31], s_password));
        Assert.Throws<CryptographicException>(() => Cryptograph.Decrypt(file[..32], s_password));
        Assert.Throws<CryptographicException>(() => Cryptograph.Decrypt(file[..47], s_password));
        Assert.Throws<CryptographicException>(() => Cryptograph.Decrypt(file, []));
    }
}
