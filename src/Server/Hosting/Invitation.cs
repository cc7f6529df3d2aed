using System.Security.Cryptography;
using System.Text;
using Tarnel.Engine.Content;

namespace Tarnel.Server.Hosting;

/// <summary>
/// The secret in the code of this server: a device that was never here must know it. Who has come once stays known, also
/// when there is a new one.
/// </summary>
public sealed class Invitation
{
    private readonly string _secret;

    public Invitation(string path, bool isNew)
    {
        // An emptied file would let everybody in.
        if (!isNew && File.Exists(path) && Encoding.ASCII.GetString(WholeFile.Read(path)) is var known
            && HostCode.IsSecret(known))
        {
            _secret = known;
            return;
        }
        _secret = HostCode.NewSecret();
        WholeFile.Write(path, Encoding.ASCII.GetBytes(_secret), isPrecious: true, isPrivate: true);
    }

    /// <summary>The code that leads to this server's door there.</summary>
    public HostCode CodeFor(HostingTerms terms, int port, ReadOnlySpan<byte> certificate) =>
        new(terms.FoundAt, port, HostCode.FingerprintOf(certificate), _secret);

    public bool Admits(string? secret) => CryptographicOperations.FixedTimeEquals(
        Encoding.UTF8.GetBytes(_secret), Encoding.UTF8.GetBytes(secret ?? ""));
}
