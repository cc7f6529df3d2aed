using System.Net.WebSockets;
using System.Threading.Channels;
using Tarnel.Rooms;

namespace Tarnel.Server.Rooms;

/// <summary>
/// One player's socket. What goes out waits in a queue of its own, and who doesn't keep up with it is dropped, so nobody
/// waits for anybody.
/// </summary>
internal sealed class RoomConnection : IRoomLine
{
    private const int MostWaiting = RoomLimits.News / 2, Together = 16 << 10;

    private static readonly TimeSpan LongestGreeting = TimeSpan.FromSeconds(10), LongestClosing = TimeSpan.FromSeconds(2);

    /// <summary>The line of a game that hangs may still be there, while its room waits for it.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(30);

    private readonly WebSocket _socket;
    private readonly RoomHub _hub;
    private readonly RoomGuest _guest;
    private readonly Channel<ReadOnlyMemory<byte>> _queue =
        Channel.CreateUnbounded<ReadOnlyMemory<byte>>(new() { SingleReader = true });

    private readonly CancellationTokenSource _end = new();
    private readonly Allowance _bytes = new(perSecond: 64 << 10, most: 1 << 20), _frames = new(perSecond: 200, most: 2000);
    private string? _reason;
    private int _waiting;

    public RoomConnection(WebSocket socket, RoomHub hub)
    {
        (_socket, _hub) = (socket, hub);
        _guest = hub.Connect(this);
    }

    public string? UserId => _guest.UserId;
    public bool IsOpen => _reason is null;

    /// <summary>Answers why it ended, unless the player went by himself.</summary>
    public async Task<string?> RunAsync()
    {
        _end.CancelAfter(LongestGreeting);
        var sending = SendAsync();
        try
        {
            await ReceiveAsync();
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException)
        {
            _reason ??= ReasonOf(e);
        }
        _hub.Disconnect(_guest);
        _queue.Writer.TryComplete();
        // After this the socket is aborted, whatever the other side does.
        _end.CancelAfter(LongestClosing);
        await sending;
        return _reason;
    }

    public void Send(ReadOnlyMemory<byte> frame)
    {
        if (Interlocked.Add(ref _waiting, frame.Length) > MostWaiting) Drop("it is too slow");
        else _queue.Writer.TryWrite(frame);
    }

    /// <summary>After what is still to be told.</summary>
    public void Close(string reason)
    {
        _reason ??= reason;
        _queue.Writer.TryComplete();
    }

    public void Drop(string reason)
    {
        _reason ??= reason;
        // On another thread: the hub is in the middle of telling others.
        _ = _end.CancelAsync();
    }

    private static string ReasonOf(Exception e) => e is OperationCanceledException ? "it says nothing" : e.Message;

    private async Task ReceiveAsync()
    {
        var frame = new byte[RoomLimits.Frame];
        for (var length = 0; ;)
        {
            var received = await _socket.ReceiveAsync(frame.AsMemory(length), _end.Token);
            if (received.MessageType == WebSocketMessageType.Close) return;
            length += received.Count;
            if (!received.EndOfMessage)
            {
                if (length < frame.Length) continue;
                Close("the frame is too long");
                return;
            }
            var now = Environment.TickCount64 / 1000.0;
            if (!_bytes.Take(length, now) || !_frames.Take(1, now))
            {
                Close("it sends too much");
                return;
            }
            _hub.Receive(_guest, frame.AsSpan(0, length));
            if (_reason is not null) return;
            if (UserId is not null) _end.CancelAfter(LongestSilence);
            length = 0;
        }
    }

    private async Task SendAsync()
    {
        var together = new byte[Together];
        try
        {
            while (await _queue.Reader.WaitToReadAsync(_end.Token))
            {
                // Frames may follow each other in one message, which costs the network less.
                var length = 0;
                while (_queue.Reader.TryPeek(out var next) && length + next.Length <= together.Length)
                {
                    next.CopyTo(together.AsMemory(length));
                    length += next.Length;
                    _queue.Reader.TryRead(out _);
                }
                if (length == 0 && _queue.Reader.TryRead(out var large)) await SendAsync(large);
                else await SendAsync(together.AsMemory(0, length));
            }
            await _socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _end.Token);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException)
        {
            _reason ??= ReasonOf(e);
            _socket.Abort();
        }
    }

    private async Task SendAsync(ReadOnlyMemory<byte> frame)
    {
        await _socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, _end.Token);
        Interlocked.Add(ref _waiting, -frame.Length);
    }
}
