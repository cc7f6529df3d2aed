/*
 * Carries binary frames to and from the hub over a web socket, while its callers only touch
 * queues. Open makes a ws or wss address and returns a link whose background task starts at once.
 * That task connects, then sends from one channel and receives into the other until the line ends.
 * It stores the cause before it completes the incoming channel, and End relies on that order.
 */
using System.Net.WebSockets;
using System.Threading.Channels;
using Tarnel.Rooms;

namespace Tarnel;

/// <summary>Lines to the hub in the game server, at the address that came with the ticket.</summary>
/// <param name="server">The game server's address, which is settled only when the player has chosen a region.</param>
public sealed class SocketRoad(Func<string> server) : IRoomRoad
{
    public IRoomLink Open(Struct.RoomnetConfig config)
    {
        // An absolute config.server replaces the server's address altogether; a relative one is
        // resolved against it.
        var address = new UriBuilder(new Uri(new Uri(server()), config.server));
        address.Scheme = address.Scheme is "https" or "wss" ? "wss" : "ws";
        return new SocketLink(address.Uri);
    }
}

/// <summary>A web socket with a queue on either side, so that the frame never waits for it.</summary>
internal sealed class SocketLink : IRoomLink
{
    private static readonly TimeSpan
        LongestOpening = TimeSpan.FromSeconds(10), LongestClosing = TimeSpan.FromSeconds(2),
        Heartbeat = TimeSpan.FromSeconds(2), LongestSilence = TimeSpan.FromSeconds(8);

    private readonly Channel<ReadOnlyMemory<byte>> _incoming = Channel.CreateUnbounded<ReadOnlyMemory<byte>>();
    private readonly Channel<ReadOnlyMemory<byte>> _outgoing = Channel.CreateUnbounded<ReadOnlyMemory<byte>>();
    private readonly CancellationTokenSource _closing = new();
    private volatile int _end;

    public SocketLink(Uri address) => Task.Run(() => RunAsync(address));

    /// <summary>Only once all that came before has been taken.</summary>
    public DisconnectCause End => _incoming.Reader.Completion.IsCompleted ? (DisconnectCause)_end : DisconnectCause.None;

    /// <summary>
    /// Frames sent before the socket is open wait in the queue; after Close or the end of the line
    /// they are dropped silently.
    /// </summary>
    public void Send(ReadOnlyMemory<byte> frame) => _outgoing.Writer.TryWrite(frame);
    public bool TryReceive(out ReadOnlyMemory<byte> frame) => _incoming.Reader.TryRead(out frame);
    /// <summary>
    /// Completes also when the line has ended and nothing is left to read, so whoever waits must
    /// look at End too.
    /// </summary>
    public Task WhenReadyAsync() => _incoming.Reader.WaitToReadAsync().AsTask();

    public void Close()
    {
        // Lets SendAsync empty the queue and send its close frame; what still runs after two
        // seconds, even the connecting, is cancelled.
        _outgoing.Writer.TryComplete();
        _closing.CancelAfter(LongestClosing);
    }

    private async Task RunAsync(Uri address)
    {
        using var socket = new ClientWebSocket();
        socket.Options.Proxy = null;
        (socket.Options.KeepAliveInterval, socket.Options.KeepAliveTimeout) = (Heartbeat, LongestSilence);
        // Holds the cause that counts if the next step throws: Unreachable while connecting,
        // Timeout once connected, ByServer after a close frame.
        var end = DisconnectCause.Unreachable;
        try
        {
            using (var opening = CancellationTokenSource.CreateLinkedTokenSource(_closing.Token))
            {
                opening.CancelAfter(LongestOpening);
                await socket.ConnectAsync(address, opening.Token);
            }
            end = DisconnectCause.Timeout;
            var sending = SendAsync(socket);
            while (await ReceiveAsync(socket) is { } frame) _incoming.Writer.TryWrite(frame);
            end = DisconnectCause.ByServer;
            // Ends the loop in SendAsync, which would otherwise keep waiting for frames and hold
            // up the await below.
            _outgoing.Writer.TryComplete();
            await sending;
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException)
        {
            Log.Warning($"The line to the rooms has ended: {e.Message}");
        }
        finally
        {
            _end = (int)end;
            _outgoing.Writer.TryComplete();
            _incoming.Writer.TryComplete();
        }
    }

    private async Task SendAsync(ClientWebSocket socket)
    {
        await foreach (var frame in _outgoing.Reader.ReadAllAsync(_closing.Token))
            await socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, _closing.Token);
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _closing.Token);
    }

    private async Task<byte[]?> ReceiveAsync(ClientWebSocket socket)
    {
        using var frame = new MemoryStream();
        var part = new byte[4096];
        while (true)
        {
            var received = await socket.ReceiveAsync(part.AsMemory(), _closing.Token);
            if (received.MessageType == WebSocketMessageType.Close) return null;
            frame.Write(part, 0, received.Count);
            // Checked after each part, so an endless message can't fill the memory: 10,000 bytes
            // take at least three parts, of 4096, 4096 and 1808.
            if (frame.Length > RoomLimits.News) throw new IOException("The frame is too long");
            if (received.EndOfMessage) return frame.ToArray();
        }
    }
}
