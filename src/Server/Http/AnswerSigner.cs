using System.Security.Cryptography;

namespace Tarnel.Server.Http;

/// <summary>Signs answers as clients verify them: over the bytes that go over the wire.</summary>
public sealed class AnswerSigner
{
    private readonly RSA _key = RSA.Create();
    private readonly Lock _gate = new();

    public AnswerSigner(string privateKey) => _key.ImportPkcs8PrivateKey(Convert.FromBase64String(privateKey), out _);

    public string Sign(byte[] body)
    {
        lock (_gate) return Convert.ToBase64String(
            _key.SignData(body, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1));
    }
}
