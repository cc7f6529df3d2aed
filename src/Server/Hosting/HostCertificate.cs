using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Tarnel.Engine.Content;

namespace Tarnel.Server.Hosting;

/// <summary>The certificate by which guests know this server again: made at the first hosting.</summary>
public static class HostCertificate
{
    private const int Years = 50;

    public static X509Certificate2 LoadOrCreate(string path, TimeProvider time)
    {
        try
        {
            if (File.Exists(path)) return X509CertificateLoader.LoadPkcs12FromFile(path, null);
        }
        catch (CryptographicException)
        {
            // It is damaged. Guests need the new code then, and are known by their own keys as before.
        }
        Create(path, time);
        return X509CertificateLoader.LoadPkcs12FromFile(path, null);
    }

    private static void Create(string path, TimeProvider time)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Tarnel", key, HashAlgorithmName.SHA256);
        var now = time.GetUtcNow();
        // Guests don't look at the dates, and their clocks may differ.
        using var certificate = request.CreateSelfSigned(now.AddDays(-1), now.AddYears(Years));
        WholeFile.Write(path, certificate.Export(X509ContentType.Pkcs12), isPrecious: true, isPrivate: true);
    }
}
