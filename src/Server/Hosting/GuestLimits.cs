using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Tarnel.Server.Hosting;

/// <summary>What one address may take of a server that is open to others.</summary>
public sealed class GuestLimits(TimeProvider time)
{
    /// <summary>A game holds some connections at a time, and several may share an address.</summary>
    private const int Connections = 96, NewAccounts = 20;

    /// <summary>Of a request, unless its route allows more before it is read.</summary>
    public const int Body = 64 << 10;

    private static readonly TimeSpan Period = TimeSpan.FromHours(1);

    private readonly SemaphoreSlim _turn = new(1);
    private readonly ConcurrentDictionary<IPAddress, SemaphoreSlim> _queues = [];
    private readonly Lock _gate = new();
    private readonly Dictionary<IPAddress, int> _connections = [], _accounts = [];
    private DateTimeOffset _periodEnd;

    /// <summary>Where the caller is; null for one on this machine, who doesn't come by the door for others.</summary>
    public static IPAddress? GuestOf(HttpContext context) =>
        context.Request.IsHttps ? context.Connection.RemoteIpAddress ?? IPAddress.None : null;

    public static void AllowBody(HttpContext context, int length) =>
        context.Features.Get<IHttpMaxRequestBodySizeFeature>()?.MaxRequestBodySize = length;

    /// <summary>
    /// Works for one guest at a time, and for each address in turn. So the host's own game waits for one request at most,
    /// however many somebody sends.
    /// </summary>
    public async Task<T> InTurn<T>(IPAddress? guest, Func<T> work)
    {
        if (guest is null) return work();
        var queue = _queues.GetOrAdd(guest, _ => new SemaphoreSlim(1));
        await queue.WaitAsync();
        try
        {
            await _turn.WaitAsync();
            try
            {
                return work();
            }
            finally
            {
                _turn.Release();
            }
        }
        finally
        {
            queue.Release();
        }
    }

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
            if (Count(address, 1) <= Connections) await next(connection);
            else connection.Abort(new ConnectionAbortedException("Too many connections from there"));
        }
        finally
        {
            Count(address, -1);
        }
    };

    private int Count(IPAddress address, int change)
    {
        lock (_gate)
        {
            var count = _connections.GetValueOrDefault(address) + change;
            if (count > 0) return _connections[address] = count;
            _connections.Remove(address);
            _queues.TryRemove(address, out _);
            return 0;
        }
    }
}
