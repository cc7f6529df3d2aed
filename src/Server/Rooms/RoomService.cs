using System.Collections.Concurrent;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Http;
using Tarnel.Rooms;

namespace Tarnel.Server.Rooms;

/// <summary>Connects players to the hub of the rooms by web sockets.</summary>
public sealed class RoomService(RoomHub hub, Action<string> log)
{
    private static readonly WebSocketAcceptContext Terms = new()
    {
        KeepAliveInterval = TimeSpan.FromSeconds(2), KeepAliveTimeout = TimeSpan.FromSeconds(8),
    };

    private readonly ConcurrentDictionary<RoomConnection, bool> _connections = [];

    public async Task Serve(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status426UpgradeRequired;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync(Terms);
        var connection = new RoomConnection(socket, hub);
        _connections[connection] = true;
        try
        {
            var reason = await connection.RunAsync();
            if (reason is not null) log($"rooms: player {connection.UserId ?? "without a ticket"} is gone: {reason}");
        }
        finally
        {
            _connections.TryRemove(connection, out _);
        }
    }

    /// <summary>As if the server had died.</summary>
    public void DropAll()
    {
        foreach (var (connection, _) in _connections) connection.Drop("the server stops");
    }
}
