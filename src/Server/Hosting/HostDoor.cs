using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Https;

namespace Tarnel.Server.Hosting;

/// <summary>Where other machines come in.</summary>
internal sealed class HostDoor(HostingTerms terms, string dataDirectory, TimeProvider time) : IDisposable
{
    private readonly X509Certificate2 _certificate =
        HostCertificate.LoadOrCreate(Path.Combine(dataDirectory, "host.pfx"), time);

    public Invitation Invitation { get; } = new(Path.Combine(dataDirectory, "host.secret"), terms.HasNewCode);

    public void Open(KestrelServerOptions kestrel, GuestLimits limits) =>
        kestrel.Listen(terms.ListensAt, terms.FreePort(), door =>
        {
            door.Protocols = HttpProtocols.Http1;
            door.Use(limits.Watch);
            door.UseHttps(new HttpsConnectionAdapterOptions { ServerCertificate = _certificate });
        });

    /// <summary>Windows keeps the certificate's key in a file of the user's until then.</summary>
    public void Dispose() => _certificate.Dispose();

    /// <summary>What guests need to come in.</summary>
    public HostCode CodeAt(Uri address) => Invitation.CodeFor(terms, address.Port, _certificate.RawData);
}
