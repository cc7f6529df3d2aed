using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;
using Tarnel.Rooms;

namespace Tarnel.Server.Rooms;

/// <summary>Connects players to the hub of the rooms by web sockets.</summary>
public sealed class RoomService
{
    private static readonly WebSocketAcceptContext Terms = new()
    {
        KeepAliveInterval = TimeSpan.FromSeconds(2), KeepAliveTimeout = TimeSpan.FromSeconds(8),
    };

    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(1);

    private readonly ConcurrentDictionary<RoomConnection, Task<string?>> _connections = [];
    private readonly ServerLog _log;

    public RoomService(TimeProvider time, ServerLog log)
    {
        (_log, Tickets) = (log, new RoomTickets(time));
        Hub = new RoomHub(Tickets, () => Environment.TickCount, line => log.WriteRefusal("room frame", line));
    }

    public RoomTickets Tickets { get; }
    public RoomHub Hub { get; }

    public async Task Serve(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status426UpgradeRequired;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync(Terms);
        var connection = new RoomConnection(socket, Hub);
        try
        {
            var reason = await (_connections[connection] = connection.RunAsync());
            if (reason is not null)
                _log.WriteRefusal("room line", $"rooms: player {connection.UserId ?? "without a ticket"} is gone: {reason}");
        }
        finally
        {
            _connections.TryRemove(connection, out _);
        }
    }

    /// <summary>Tells the players that the server ends, and gives their games a moment to hear it.</summary>
    public async Task EndAsync()
    {
        Hub.TellOfEnd();
        foreach (var (connection, _) in _connections) connection.Close("the server ends");
        await Task.WhenAny(Task.WhenAll(_connections.Values), Task.Delay(LongestFarewell, TimeProvider.System));
    }

    /// <summary>As if the server had died.</summary>
    public void DropAll()
    {
        foreach (var (connection, _) in _connections) connection.Drop("the server stops");
    }
}
