using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Tarnel.Server.Hosting;

/// <summary>How the server is open to other machines.</summary>
/// <param name="Address">Where guests find it; null takes this machine's address in its own network.</param>
/// <param name="Port">Where it is in use another one is taken, which the code then names.</param>
/// <param name="HasNewCode">Whether the code that was given out so far lets nobody new in any more.</param>
public sealed record HostingTerms(IPAddress? Address, int Port, bool HasNewCode = false)
{
    internal IPAddress FoundAt => Address ?? Own() ?? IPAddress.Loopback;

    /// <summary>An address that only this machine reaches opens the server to nobody else.</summary>
    internal IPAddress ListensAt => IPAddress.IsLoopback(FoundAt) ? FoundAt : IPAddress.Any;

    internal int FreePort()
    {
        using var trial = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            trial.Bind(new IPEndPoint(ListensAt, Port));
            return Port;
        }
        catch (SocketException)
        {
            return 0;
        }
    }

    private static IPAddress? Own() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up)
        .Select(network => network.GetIPProperties())
        .OrderByDescending(network => network.GatewayAddresses.Count)
        .SelectMany(network => network.UnicastAddresses)
        .Select(address => address.Address)
        .FirstOrDefault(a => a.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(a));
}
