using System.Security.Cryptography;
using System.Text;

namespace HTTPComm;

/// <summary>The key pair of one authorised device. The platform knows the player by its public half; the private
/// half signs the requests and never leaves the device.</summary>
public sealed class DeviceKey : IDisposable
{
    private readonly ECDsa _key;

    private DeviceKey(ECDsa key) => _key = key;

    public static DeviceKey Create() => new(ECDsa.Create(ECCurve.NamedCurves.nistP256));

    /// <param name="text">What <see cref="Export"/> gave.</param>
    public static DeviceKey Import(string text)
    {
        var key = ECDsa.Create();
        key.ImportPkcs8PrivateKey(Convert.FromBase64String(text), out _);
        return new(key);
    }

    /// <summary>Another key, the same each time for that purpose, by which nobody can tell this one.</summary>
    public DeviceKey Derive(string purpose)
    {
        var secret = HMACSHA256.HashData(_key.ExportParameters(includePrivateParameters: true).D!, Encoding.UTF8.GetBytes(purpose));
        // Below the order of the curve.
        secret[0] &= 0x7f;
        return new(ECDsa.Create(new ECParameters { Curve = ECCurve.NamedCurves.nistP256, D = secret }));
    }

    /// <summary>The private key, to be kept on the device.</summary>
    public string Export() => Convert.ToBase64String(_key.ExportPkcs8PrivateKey());

    public string PublicKey => Convert.ToBase64String(_key.ExportSubjectPublicKeyInfo());

    public string Sign(string message) =>
        Convert.ToBase64String(_key.SignData(Encoding.UTF8.GetBytes(message), HashAlgorithmName.SHA256));

    public static bool Verify(string publicKey, string message, string signature)
    {
        try
        {
            using var key = ECDsa.Create();
            key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKey), out _);
            return key.VerifyData(
                Encoding.UTF8.GetBytes(message), Convert.FromBase64String(signature), HashAlgorithmName.SHA256);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return false;
        }
    }

    public void Dispose() => _key.Dispose();
}
