using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Tarnel.Server.Hosting;

/// <summary>What one address may take of a server that is open to others.</summary>
public sealed class GuestLimits(TimeProvider time)
{
    /// <summary>A game holds some connections at a time, and several may share an address.</summary>
    private const int Connections = 96, NewAccounts = 20;

    private static readonly TimeSpan Period = TimeSpan.FromHours(1);

    private readonly ConcurrentDictionary<IPAddress, int> _connections = [];
    private readonly Lock _gate = new();
    private readonly Dictionary<IPAddress, int> _accounts = [];
    private DateTimeOffset _periodEnd;

    /// <summary>Whether one more account may be made from there now.</summary>
    public bool TakeAccount(IPAddress address)
    {
        lock (_gate)
        {
            if (time.GetUtcNow() is var now && now >= _periodEnd)
            {
                _accounts.Clear();
                _periodEnd = now + Period;
            }
            var count = _accounts.GetValueOrDefault(address);
            _accounts[address] = count + 1;
            return count < NewAccounts;
        }
    }

    internal ConnectionDelegate Watch(ConnectionDelegate next) => async connection =>
    {
        var address = (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
        try
        {
            if (_connections.AddOrUpdate(address, 1, (_, count) => count + 1) <= Connections) await next(connection);
            else connection.Abort(new ConnectionAbortedException("Too many connections from there"));
        }
        finally
        {
            if (_connections.AddOrUpdate(address, 0, (_, count) => count - 1) == 0)
                _connections.TryRemove(new(address, 0));
        }
    };
}
