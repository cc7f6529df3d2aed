using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace HTTPComm;

/// <summary>
/// What a host passes on to his guests: where his server is, how its certificate is recognised, and the secret that lets
/// a new guest in. Written as ten groups of four characters.
/// </summary>
public sealed record HostCode(IPAddress Address, int Port, string Fingerprint, string Secret)
{
    // No letters and digits that look alike.
    private const string Characters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int Length = 40, Group = 4, FingerprintBytes = 12, SecretBytes = 5, CheckBytes = 2;
    private const int FingerprintAt = 4 + sizeof(ushort), SecretAt = FingerprintAt + FingerprintBytes;

    /// <summary>Long enough that nobody finds a certificate of the same one.</summary>
    public static string FingerprintOf(ReadOnlySpan<byte> certificate) =>
        Convert.ToHexStringLower(SHA256.HashData(certificate).AsSpan(0, FingerprintBytes));

    /// <summary>Short, for few are let in who guess: see the server's limits for guests.</summary>
    public static string NewSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(SecretBytes));

    public static bool IsSecret(string text) => text.Length == 2 * SecretBytes && text.All(char.IsAsciiHexDigitLower);

    /// <summary>Null for what can't be a code, such as a mistyped one.</summary>
    public static HostCode? Parse(string text)
    {
        var value = BigInteger.Zero;
        var count = 0;
        foreach (var character in text.ToUpperInvariant().Select(PlayerText.Narrow))
        {
            if (character == '-' || char.IsWhiteSpace(character)) continue;
            if (Characters.IndexOf(character) is not (>= 0 and var digit) || ++count > Length) return null;
            value = (value * Characters.Length) + digit;
        }
        if (count != Length) return null;
        var bytes = new byte[SecretAt + SecretBytes + CheckBytes];
        value.TryWriteBytes(bytes.AsSpan(bytes.Length - value.GetByteCount(isUnsigned: true)), out _, true, true);
        var content = bytes[..^CheckBytes];
        return bytes.AsSpan(content.Length).SequenceEqual(CheckOf(content))
            ? new HostCode(
                new IPAddress(content.AsSpan(0, 4)), (content[4] << 8) | content[5],
                Convert.ToHexStringLower(content.AsSpan(FingerprintAt, FingerprintBytes)),
                Convert.ToHexStringLower(content.AsSpan(SecretAt)))
            : null;
    }

    public override string ToString()
    {
        if (Address.AddressFamily != AddressFamily.InterNetwork)
            throw new InvalidOperationException($"{Address} doesn't fit into a code");
        byte[] content =
        [
            .. Address.GetAddressBytes(), (byte)(Port >> 8), (byte)Port, .. Convert.FromHexString(Fingerprint),
            .. Convert.FromHexString(Secret),
        ];
        var value = new BigInteger([.. content, .. CheckOf(content)], isUnsigned: true, isBigEndian: true);
        var text = new StringBuilder();
        for (var i = 0; i < Length; i++)
        {
            if (i % Group == 0 && i > 0) text.Insert(0, '-');
            text.Insert(0, Characters[(int)(value % Characters.Length)]);
            value /= Characters.Length;
        }
        return text.ToString();
    }

    private static ReadOnlySpan<byte> CheckOf(ReadOnlySpan<byte> content) =>
        SHA256.HashData(content).AsSpan(0, CheckBytes);
}
