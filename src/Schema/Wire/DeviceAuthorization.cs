using System.Security.Cryptography;
using System.Text;

namespace HTTPComm;

/// <summary>
/// How a device names itself at the platform's server; the proof shows that the game's own client asks.
/// </summary>
public sealed record DeviceAuthorization(string app_id, string public_key, string proof)
{
    public static DeviceAuthorization Create(string appId, string appSecret, DeviceKey key) =>
        new(appId, key.PublicKey, Convert.ToBase64String(Proof(appSecret, key.PublicKey)));

    public bool IsFrom(string appSecret)
    {
        var given = new byte[32];
        return Convert.TryFromBase64String(proof, given, out var length) && length == given.Length
            && CryptographicOperations.FixedTimeEquals(given, Proof(appSecret, public_key));
    }

    private static byte[] Proof(string appSecret, string publicKey) =>
        HMACSHA256.HashData(Encoding.UTF8.GetBytes(appSecret), Encoding.UTF8.GetBytes(publicKey));
}
