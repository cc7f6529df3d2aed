using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;

namespace HTTPComm;

public enum HostProblem
{
    None,

    /// <summary>Nobody answers there.</summary>
    Unreachable,

    /// <summary>Somebody else answers there than the one who gave the code.</summary>
    Stranger,
}

/// <summary>
/// A guest's road to a host's server. It has an address on this machine, and whatever connects there goes on to the
/// host, encrypted, once he has shown the certificate of his code. Nothing else of the game knows of it.
/// </summary>
public sealed class HostTunnel : IDisposable
{
    private static readonly TimeSpan LongestOpening = TimeSpan.FromSeconds(8);

    private readonly HostCode _host;
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource _closing = new();

    public HostTunnel(HostCode host)
    {
        _host = host;
        _listener.Start();
        Address = new Uri($"http://{_listener.LocalEndpoint}/");
        _ = Task.Run(AcceptAsync);
    }

    public Uri Address { get; }

    /// <summary>Tries the road once.</summary>
    public async Task<HostProblem> CheckAsync()
    {
        try
        {
            using var connection = new TcpClient();
            await using var host = await OpenAsync(connection);
            return HostProblem.None;
        }
        catch (AuthenticationException)
        {
            return HostProblem.Stranger;
        }
        catch (Exception e) when (IsOfTheNetwork(e))
        {
            return HostProblem.Unreachable;
        }
    }

    public void Dispose()
    {
        _closing.Cancel();
        _listener.Dispose();
    }

    private static bool IsOfTheNetwork(Exception e) =>
        e is SocketException or IOException or OperationCanceledException or ObjectDisposedException;

    private async Task AcceptAsync()
    {
        try
        {
            while (true) _ = ForwardAsync(await _listener.AcceptTcpClientAsync(_closing.Token));
        }
        catch (Exception e) when (IsOfTheNetwork(e))
        {
            // The tunnel is closed.
        }
    }

    /// <summary>The game sees a connection that fails as one that has been cut.</summary>
    private async Task ForwardAsync(TcpClient game)
    {
        using (game)
        {
            try
            {
                game.NoDelay = true;
                using var connection = new TcpClient { NoDelay = true };
                await using var host = await OpenAsync(connection);
                var near = game.GetStream();
                // One way's end is the other's: what has been read by then is on its way.
                await await Task.WhenAny(
                    near.CopyToAsync(host, _closing.Token), host.CopyToAsync(near, _closing.Token));
            }
            catch (Exception e) when (IsOfTheNetwork(e) || e is AuthenticationException)
            {
                if (!_closing.IsCancellationRequested) Log.Warning($"The connection to the host has ended: {e.Message}");
            }
        }
    }

    private async Task<SslStream> OpenAsync(TcpClient connection)
    {
        using var opening = CancellationTokenSource.CreateLinkedTokenSource(_closing.Token);
        opening.CancelAfter(LongestOpening);
        await connection.ConnectAsync(_host.Address, _host.Port, opening.Token);
        var encrypted = new SslStream(connection.GetStream());
        try
        {
            await encrypted.AuthenticateAsClientAsync(
                new SslClientAuthenticationOptions
                {
                    TargetHost = "", RemoteCertificateValidationCallback = (_, certificate, _, _) => IsHost(certificate),
                },
                opening.Token);
            return encrypted;
        }
        catch
        {
            await encrypted.DisposeAsync();
            throw;
        }
    }

    /// <summary>Nobody has signed the certificate, so its name and dates say nothing.</summary>
    private bool IsHost(X509Certificate? certificate) =>
        certificate is not null && HostCode.FingerprintOf(certificate.GetRawCertData()) == _host.Fingerprint;
}
