using System.Net.WebSockets;
using System.Text;
using Tarnel.Rooms;
using Tarnel.Server.Rooms;

namespace Tarnel.Tests.Server;

/// <summary>The door of the rooms, for clients that do what the game's own never does.</summary>
public sealed class RoomServiceTests : IAsyncDisposable
{
    private readonly List<Line> _lines = [];
    private TestServer _server = null!;

    public static TheoryData<string, byte[]> Bad => new()
    {
        { "cut short", [(byte)RoomRequest.Raise, 1] },
        { "unknown", [99] },
        { "announces more than it holds", [(byte)RoomRequest.SetPlayerProperties, 0x7F, 0, 0, 0] },
        { "announces less than nothing", [(byte)RoomRequest.SetPlayerProperties, 0xFF, 0, 0, 0] },
        { "too long", new byte[RoomLimits.Frame + 1] },
        {
            "an object of another's", new RoomFrameWriter().Byte((int)RoomRequest.Make).Text("a").Int(-5).Byte(1)
                .Bytes([]).ToArray()
        },
        {
            "a character whose player nobody can tell", new RoomFrameWriter().Byte((int)RoomRequest.Make)
                .Text("Prefab/RemoteCharacterUnitController").Int(1).Byte(1).Bytes([99]).ToArray()
        },
    };

    [Theory, MemberData(nameof(Bad), DisableDiscoveryEnumeration = true)]
    public async Task Who_sends_nonsense_is_dropped_and_the_others_play_on(string name, byte[] frame)
    {
        _server = await TestServer.StartAsync();
        var (bad, good) = (await EnterAsync(1), await EnterAsync(2));
        await bad.SendAsync(frame);
        Assert.False(await bad.IsOpenAsync(), name);
        Assert.Equal(RoomNews.PlayerLeft, await good.ReadAsync());
        Assert.True(_server.Logs(line => line.Contains("player 1 is gone") || line.Contains("player 1 is dropped")));
        await good.SendAsync(Chat("still here"));
        Assert.Equal(RoomNews.Raised, await good.ReadAsync());
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(2)]
    public void A_frame_can_not_have_the_room_told_again_and_again_nor_go_on_after_its_line_has_ended(int most)
    {
        var hub = TwinRoad.CreateHub();
        var (line, other) = (new CountingLine(most), new CountingLine(int.MaxValue));
        var guests = new[] { hub.Connect(other), hub.Connect(line) };
        for (var i = 0; i < guests.Length; i++)
            hub.Receive(guests[i], [.. Hello($"{i}"), .. Enter("room")]);
        var before = other.Count;
        byte[] again = [(byte)RoomRequest.Leave, .. Enter("room"), .. Chat("a")];

        hub.Receive(guests[1], [.. Enumerable.Repeat(again, 1000).SelectMany(frame => frame)]);

        // He left, came, said something, and has left for good; or was too slow for the welcome.
        Assert.Equal(most == 2 ? 0 : 4, other.Count - before);
        Assert.False(line.IsOpen);
    }

    [Fact]
    public void Of_a_room_whose_master_removes_himself_as_the_last_one_nothing_stays()
    {
        var hub = TwinRoad.CreateHub();
        var guest = hub.Connect(new CountingLine(int.MaxValue));
        var removal = new RoomFrameWriter().Byte((int)RoomRequest.Remove).Int(1).ToArray();
        hub.Receive(guest, [.. Hello("0"), .. Enter("room"), .. removal]);
        Assert.Empty(hub.UsersIn("room"));

        // Into the old one he couldn't come back.
        hub.Receive(guest, Enter("room"));
        Assert.Single(hub.UsersIn("room"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_sent_away_stays_out_also_if_his_line_ends_just_before(bool isBackAlready)
    {
        var hub = TwinRoad.CreateHub();
        var master = Enter(hub, "0", "room");
        hub.Disconnect(Enter(hub, "1", "room"));
        if (isBackAlready) Enter(hub, "1", "room");
        hub.Receive(master, new RoomFrameWriter().Byte((int)RoomRequest.Ban).Int(2).ToArray());
        Enter(hub, "1", "room");
        Enter(hub, "2", "room");
        Assert.Equal(["0", "2"], hub.UsersIn("room"));
    }

    [Fact]
    public async Task Nobody_comes_in_without_a_ticket_of_his_own()
    {
        _server = await TestServer.StartAsync();
        var ticket = _server.RoomTickets.Issue(1, "room").appId!;
        foreach (var wrong in new[] { "", "guessed", new string('x', 5000) })
            Assert.False(await (await ConnectAsync(wrong)).IsOpenAsync());

        var line = await ConnectAsync(ticket);
        Assert.Equal(RoomNews.Welcome, await line.ReadAsync());
        await line.SendAsync(Enter("another room"));
        Assert.Equal(RoomNews.Refused, await line.ReadAsync());
        // Somebody has read it over the player's shoulder.
        Assert.False(await (await ConnectAsync(ticket)).IsOpenAsync());

        var late = _server.RoomTickets.Issue(2, "room").appId!;
        _server.Time.Now += TimeSpan.FromHours(1);
        Assert.False(await (await ConnectAsync(late)).IsOpenAsync());
    }

    [Fact]
    public async Task Nobody_goes_by_another_players_name()
    {
        _server = await TestServer.StartAsync();
        var other = await EnterAsync(1);
        var line = await ConnectAsync(_server.RoomTickets.Issue(2, "room", "Borin").appId!);
        Assert.Equal(RoomNews.Welcome, await line.ReadAsync());
        await line.SendAsync(Enter("room"));

        Assert.Equal(RoomNews.PlayerEntered, await other.ReadAsync());
        Assert.Contains("Borin", Encoding.UTF8.GetString(other.Last));
        Assert.DoesNotContain("Aria", Encoding.UTF8.GetString(other.Last));
    }

    [Fact]
    public async Task Who_is_in_a_room_is_told_why_his_line_ends()
    {
        _server = await TestServer.StartAsync();
        var (first, other) = (await EnterAsync(1), await EnterAsync(2));
        Enter(_server.Rooms, _server.RoomTickets.Issue(1, "room").appId!, "room");
        Assert.Equal(RoomNews.PlaysElsewhere, await first.ReadAsync());
        Assert.Null(await first.ReadAsync());

        var restart = _server.RestartAsync();
        // It may come with what was told before.
        while (other.Last[^1] != (byte)RoomNews.ServerEnds) Assert.NotNull(await other.ReadAsync());
        Assert.Null(await other.ReadAsync());
        await restart;
    }

    [Fact]
    public async Task Who_floods_the_room_or_never_listens_holds_up_nobody()
    {
        _server = await TestServer.StartAsync();
        // The first never reads again, and so doesn't answer when the server asks whether it is there.
        var (_, loud, good) = (await EnterAsync(1), await EnterAsync(2), await EnterAsync(3));
        var frame = Chat(new string('a', 60_000));
        var flood = Task.Run(async () =>
        {
            while (await loud.TrySendAsync(frame)) { }
        });
        for (var left = 0; left < 2;) left += await good.ReadAsync() == RoomNews.PlayerLeft ? 1 : 0;
        await flood;
        await good.SendAsync(Chat("still here"));
        while (!Encoding.UTF8.GetString(good.Last).Contains("still here")) await good.ReadAsync();
    }

    public async ValueTask DisposeAsync()
    {
        foreach (var line in _lines) line.Dispose();
        await (_server?.DisposeAsync() ?? default);
    }

    /// <summary>Somebody goes into a room of whom no more is needed than that he is there.</summary>
    internal static RoomGuest Enter(RoomHub hub, string ticket, string room)
    {
        var guest = hub.Connect(new CountingLine(int.MaxValue));
        hub.Receive(guest, [.. Hello(ticket), .. Enter(room)]);
        return guest;
    }

    private static byte[] Hello(string ticket) =>
        new RoomFrameWriter().Byte((int)RoomRequest.Hello).Byte(RoomLimits.Protocol).Text(ticket).ToArray();

    private static byte[] Enter(string room) => new RoomFrameWriter().Byte((int)RoomRequest.Enter)
        .Byte((int)RoomEntry.JoinOrCreate).Text(room).Text("Aria").Byte(3).Bool(true).ToArray();

    private static byte[] Chat(string text) => new RoomFrameWriter().Byte((int)RoomRequest.Raise)
        .Byte(10).Byte(1).Byte(0).Int(0).Bytes(new RoomValues().Pack(text)).ToArray();

    private async Task<Line> EnterAsync(long user)
    {
        var line = await ConnectAsync(_server.RoomTickets.Issue(user, "room").appId!);
        Assert.Equal(RoomNews.Welcome, await line.ReadAsync());
        await line.SendAsync(Enter("room"));
        Assert.Equal(RoomNews.Entered, await line.ReadAsync());
        foreach (var other in _lines.Where(other => other != line && other.IsInside))
            Assert.Equal(RoomNews.PlayerEntered, await other.ReadAsync());
        line.IsInside = true;
        return line;
    }

    private async Task<Line> ConnectAsync(string ticket)
    {
        var line = new Line();
        _lines.Add(line);
        await line.OpenAsync(new Uri(_server.Settings.Regions["EU"].Api.Replace("http", "ws") + RoomTickets.Path));
        await line.SendAsync(Hello(ticket));
        return line;
    }

    /// <summary>Of somebody who is too slow for more.</summary>
    private sealed class CountingLine(int most) : IRoomLine
    {
        public int Count { get; private set; }
        public bool IsOpen { get; private set; } = true;

        public void Send(ReadOnlyMemory<byte> frame) => IsOpen &= ++Count < most;
        public void Close(string reason) => IsOpen = false;
    }

    /// <summary>A socket that reads one frame at a time.</summary>
    private sealed class Line : IDisposable
    {
        private readonly ClientWebSocket _socket = new();
        private readonly CancellationTokenSource _limit = new(TimeSpan.FromSeconds(60));
        private readonly byte[] _buffer = new byte[RoomLimits.News];

        public bool IsInside { get; set; }
        public byte[] Last { get; private set; } = [];

        public Task OpenAsync(Uri address) => _socket.ConnectAsync(address, _limit.Token);

        public async Task SendAsync(byte[] frame) =>
            await _socket.SendAsync(frame, WebSocketMessageType.Binary, true, _limit.Token);

        public async Task<bool> TrySendAsync(byte[] frame)
        {
            try
            {
                await SendAsync(frame);
                return true;
            }
            catch (WebSocketException)
            {
                return false;
            }
        }

        public async Task<RoomNews?> ReadAsync()
        {
            var length = 0;
            while (true)
            {
                var received = await _socket.ReceiveAsync(_buffer.AsMemory(length), _limit.Token);
                if (received.MessageType == WebSocketMessageType.Close) return null;
                length += received.Count;
                if (!received.EndOfMessage) continue;
                Last = _buffer[..length];
                return (RoomNews)Last[0];
            }
        }

        public async Task<bool> IsOpenAsync()
        {
            try
            {
                return await ReadAsync() is not null;
            }
            catch (WebSocketException)
            {
                return false;
            }
        }

        public void Dispose()
        {
            _socket.Dispose();
            _limit.Dispose();
        }
    }
}
