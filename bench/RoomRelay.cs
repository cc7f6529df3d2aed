/*
 * Starts a local server, lets 300 players enter 100 rooms over web sockets, and measures how long
 * each message takes to reach the two others in the room. All players enter before any plays. Then
 * each sends 20 messages a second for 6 seconds while a second task listens and collects delays.
 * The sending time travels inside the message, which works because both ends are in one process
 * and share a clock.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.WebSockets;
using Tarnel.Engine.Content;
using Tarnel.Rooms;
using Tarnel.Server;
using Tarnel.Server.Rooms;

namespace Tarnel.Bench;

/// <summary>One server with a hundred rooms of three, in each of which everybody tells everybody where his units are.</summary>
internal static class RoomRelay
{
    private const int Rooms = 100, Players = 3, Seconds = 6, PerSecond = 20, Size = 600;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        // An iterator can't await, so the whole run is one task whose result is waited for.
        var delays = Task.Run(async () =>
        {
            await using var server = await LocalServer.StartAsync(
                new LocalServerOptions { DataDirectory = folder.Path, Content = content });
            var address = new UriBuilder(new Uri(server.Address, RoomTickets.Path)) { Scheme = "ws" }.Uri;
            var players = new List<Player>();
            // Whole-number division puts players 0 to 2 into room 0, 3 to 5 into room 1; ids start
            // at 1.
            for (var i = 0; i < Rooms * Players; i++)
                players.Add(await Player.EnterAsync(address, server.RoomTickets, i + 1, $"room {i / Players}"));
            await Task.WhenAll(players.Select((player, i) => player.PlayAsync(i)));
            // Sorted, so that the percentiles below can be read by position.
            return players.SelectMany(player => player.Delays).Order().ToArray();
        }).Result;
        yield return ("rooms.relay.median, ms", delays[delays.Length / 2], 5);
        yield return ("rooms.relay.99th percentile, ms", delays[delays.Length * 99 / 100], 20);
        // Expected are 100 x 3 x 2 x 6 x 20 = 72,000 deliveries; a single missing one is over the
        // bound.
        yield return ("rooms.relay.lost", (Rooms * Players * (Players - 1) * Seconds * PerSecond) - delays.Length, 0);
    }

    private sealed class Player(ClientWebSocket socket)
    {
        /// <summary>
        /// The length of one raised message as it arrives: 10 bytes before the data, then the data.
        /// </summary>
        private const int Message = 10 + Size;

        private readonly byte[] _buffer = new byte[1 << 16];

        public List<double> Delays { get; } = [];

        public static async Task<Player> EnterAsync(Uri address, RoomTickets tickets, long id, string room)
        {
            var socket = new ClientWebSocket();
            socket.Options.Proxy = null;
            await socket.ConnectAsync(address, CancellationToken.None);
            var greeting = new RoomFrameWriter()
                .Byte((int)RoomRequest.Hello).Byte(RoomLimits.Protocol).Text(tickets.Issue(id, room).appId!)
                .Byte((int)RoomRequest.Enter).Byte((int)RoomEntry.JoinOrCreate).Text(room).Text("").Byte(Players)
                .Bool(true);
            await socket.SendAsync(greeting.Written, WebSocketMessageType.Binary, true, CancellationToken.None);
            // Returns only after an answer of at least 12 bytes, so the player is in the room
            // before the next one connects.
            var player = new Player(socket);
            // The greeting's answer is short, that of the room isn't.
            while (await player.ReadAsync(CancellationToken.None) < Players * 4) { }
            return player;
        }

        /// <summary>Each at moments of his own, as games do.</summary>
        public async Task PlayAsync(int index)
        {
            // Ends only the listening, 5 seconds after the sending should be over, so lost
            // messages can't hold up the run.
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(Seconds + 5));
            var listening = ListenAsync(limit.Token);
            var between = TimeSpan.FromSeconds(1.0 / PerSecond);
            // The first tick shifts each player within the 50 ms between messages: player 150 of
            // 300 starts after 26 ms. From then on the period is the same for all.
            using var timer = new PeriodicTimer(TimeSpan.FromMilliseconds(1) + (between * index / (Rooms * Players)));
            await timer.WaitForNextTickAsync();
            timer.Period = between;
            var data = new byte[Size];
            for (var i = 0; i < Seconds * PerSecond && await timer.WaitForNextTickAsync(); i++)
            {
                // Only the first 8 of the 600 bytes carry meaning; the rest is load.
                BinaryPrimitives.WriteInt64BigEndian(data, Stopwatch.GetTimestamp());
                var frame = new RoomFrameWriter()
                    .Byte((int)RoomRequest.Raise).Byte(10).Byte(0).Byte(0).Int(0).Bytes(data);
                await socket.SendAsync(frame.Written, WebSocketMessageType.Binary, true, CancellationToken.None);
            }
            await listening;
            socket.Dispose();
        }

        private async Task ListenAsync(CancellationToken limit)
        {
            try
            {
                // Two others with 120 messages each make 240 delays.
                while (Delays.Count < (Players - 1) * Seconds * PerSecond)
                {
                    var length = await ReadAsync(limit);
                    // Several may come together; before them, who else has entered.
                    if (_buffer[0] != (byte)RoomNews.Raised) continue;
                    // A frame of 1,220 bytes holds two messages, at 0 and 610; their data, and so
                    // their times, begin at 10 and 620.
                    for (var at = 0; at + Message <= length; at += Message)
                    {
                        var sent = BinaryPrimitives.ReadInt64BigEndian(_buffer.AsSpan(at + Message - Size));
                        Delays.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
                    }
                }
            }
            catch (OperationCanceledException)
            {
                // What is missing counts as lost.
            }
        }

        private async Task<int> ReadAsync(CancellationToken limit)
        {
            // Joins the parts of a message in the buffer and returns its whole length. Each call
            // overwrites the message before.
            for (var length = 0; ;)
            {
                var received = await socket.ReceiveAsync(_buffer.AsMemory(length), limit);
                length += received.Count;
                if (received.EndOfMessage) return length;
            }
        }
    }
}
