/*
 * Measures how long a host's requests take on a local server, first alone and then while many
 * loops of other requests run against it. BesetAsync starts the server, signs in the host at its
 * direct address and the guest through the tunnel, and leaves the stranger without a sign-in.
 * PlayAsync times the host; Siege runs the loops, counts their attempts and stops when IsOver is
 * set. The calm run must come before Begin, and the loops must have ended before the server and
 * players are disposed. Run turns the times and the size of the folder into results.
 */
using System.Diagnostics;
using System.Net;
using System.Net.WebSockets;
using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Rooms;
using Tarnel.Server;
using Tarnel.Server.Hosting;
using Tarnel.Server.Rooms;
using Tarnel.Tests.Server;
using Request = Tarnel.ApiSchema.Payload.Request.Api;
using Response = Tarnel.ApiSchema.Payload.Response.Api;

namespace Tarnel.Bench;

/// <summary>
/// A server that is open to others, while a guest and a stranger do their worst: how long the host's own game waits, and
/// what is left on his disk.
/// </summary>
internal static class Strangers
{
    /// <summary>
    /// Requests is the number of attempts by all loops together. AtOnce and Hashes say how many
    /// loops of one kind run side by side, each waiting for its attempt to end before the next.
    /// </summary>
    private const int Requests = 100_000, AtOnce = 8, Hashes = 24;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // Stays until the caller has taken the last result, which measures this folder. By then
        // BesetAsync has disposed the server and the log that write to it.
        using var folder = new TemporaryFolder();
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        // Run on the thread pool, so that its awaits don't need the thread that is blocked here.
        var (calm, beset, told) = Task.Run(() => BesetAsync(folder.Path, content)).Result;
        foreach (var (what, count) in told) Console.WriteLine($"# {what}: {count}");
        yield return ("strangers.host.99th percentile alone, ms", At99(calm), 100);
        yield return ("strangers.host.99th percentile, ms", At99(beset), 100);
        yield return ("strangers.host.longest, ms", beset.Max(), 1000);
        // Counts the log and the server's data alike, as both lie under this folder; a megabyte is
        // a million bytes here.
        yield return ("strangers.disk after 100,000 requests, MB",
            new DirectoryInfo(folder.Path).EnumerateFiles("*", SearchOption.AllDirectories).Sum(file => file.Length) / 1e6, 50);
    }

    /// <summary>
    /// The index is rounded down: of 300 times it takes number 297 counted from 0, the third
    /// longest. An empty list would throw, which the 300 requests of a run rule out.
    /// </summary>
    private static double At99(List<double> times) => times.Order().ElementAt(times.Count * 99 / 100);

    private static async Task<(List<double> Calm, List<double> Beset, Dictionary<string, int> Told)> BesetAsync(
        string folder, BuiltInContent content)
    {
        using var log = new LogFile(Path.Combine(folder, "server.log"));
        await using var server = await LocalServer.StartAsync(new LocalServerOptions
        {
            DataDirectory = Path.Combine(folder, "server"), Content = content, Log = log.Write,
            Hosting = new HostingTerms(IPAddress.Loopback, Port: 0),
        });
        server.NewPlayers = PlayerStart.Veteran;
        using var tunnel = new HostTunnel(server.HostCode!);
        var settings = Path.Combine(AppContext.BaseDirectory, "settings", "servers.json");
        // The same server by two ways: the host uses its own address, the others the tunnel's.
        var (near, far) = (ServersFile.Load(settings, server.Address), ServersFile.Load(settings, tunnel.Address));
        using var host = await TestPlayer.SignInAsync(() => near, TimeProvider.System);
        using var guest = new TestPlayer(() => far, TimeProvider.System, server.HostCode!.Secret)
        {
            AssetHash = content.BuildInfo.AssetHash,
        };
        await guest.AuthorizeAsync();
        await guest.SignInAsync();
        await guest.AskPlatformAsync("requestMigrationCode", 0);
        using var stranger = new TestPlayer(() => far, TimeProvider.System);

        var calm = await PlayAsync(host, () => false, atLeast: 300);
        var siege = new Siege(server, guest, stranger, far, content.BuildInfo.TrialAssetHash);
        var attacks = siege.Begin();
        // Goes on until the loops have made all their attempts, yet for no fewer than 300
        // requests, so that the percentile has enough times.
        var beset = await PlayAsync(host, () => siege.Count < Requests, atLeast: 300);
        siege.IsOver = true;
        // Loops finish the attempt they are in. Waiting for them keeps the players and the server
        // alive until then, and passes on an exception that ended a loop.
        await Task.WhenAll(attacks);
        return (calm, beset, siege.Told);
    }

    /// <summary>The host's game: what it looks at and what it changes, one request after the other.</summary>
    private static async Task<List<double>> PlayAsync(TestPlayer host, Func<bool> goesOn, int atLeast)
    {
        var times = new List<double>();
        // The pause lies outside the measured time. At a tick every 20 ms, 300 requests take about
        // six seconds or more.
        using var pause = new PeriodicTimer(TimeSpan.FromMilliseconds(20));
        // Takes turns between an update of the home, a read and a rename. Renames come at i = 2,
        // 5, 8, 11, so the names end in 2, 5, 8, 1 and one differs from the next.
        for (var i = 0; i < atLeast || goesOn(); i++)
        {
            var start = Stopwatch.GetTimestamp();
            if (i % 3 == 0) await host.PostAsync<Response.Home.Update>(new Request.Home.Update());
            else if (i % 3 == 1) await host.PostAsync<Response.User.Gets>(new Request.User.Gets { tables = ["character"] });
            else await host.PostAsync<Response.User.Update>(new Request.User.Update { name = $"Aria {i % 10}" });
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            await pause.WaitForNextTickAsync();
        }
        return times;
    }

    private sealed class Siege(
        LocalServer server, TestPlayer guest, TestPlayer stranger, ServersFile far, string trialHash)
    {
        private readonly HttpClient _http = new();
        /// <summary>
        /// Starts ahead of the present and is lowered before use, so that each message has a
        /// smaller number than the one drawn before it, even across loops.
        /// </summary>
        private long _number = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 1_000_000;
        private int _count;

        /// <summary>
        /// Volatile because the loops read it on other threads than the one that sets it.
        /// </summary>
        public volatile bool IsOver;

        public int Count => _count;
        public Dictionary<string, int> Told { get; } = [];

        /// <summary>
        /// Starts 86 loops in all. The lambdas run anew for each attempt, so names and message
        /// numbers are made afresh.
        /// </summary>
        public Task[] Begin() =>
        [
            // The guest: numbers that fall, passwords, large requests, and a room that he enters again and again.
            .. Repeat("numbers that fall", AtOnce, () => Send(guest, guest.Prepare("api/user/update",
                new Request.User.Update { name = $"Borin {_count % 10}" }, messageId: $"{Interlocked.Decrement(ref _number)}"))),
            .. Repeat("passwords of a guest", Hashes, () => AskAsync(guest, "registerMigrationPassword", "secret")),
            .. Repeat("large requests", 2, () => Send(guest, guest.Prepare("api/user/gets",
                new Request.User.Gets { tables = [.. Enumerable.Repeat("character", 60_000)] }))),
            .. Repeat("rooms", 2, FloodRoomAsync),
            // The stranger: passwords of an unknown device, addresses that don't exist, and content that isn't offered.
            .. Repeat("passwords of a stranger", Hashes, () => AskAsync(stranger, "registerMigrationPassword", "secret")),
            .. Repeat("no routes", AtOnce, () => GetAsync("\u001b[2Jno/such/route")),
            .. Repeat("pages", AtOnce, () => GetAsync("web/announcement/70000110")),
            .. Repeat("content", 2, () => GetAsync($"assets/{trialHash}/a")),
            .. Repeat("forged requests", AtOnce, () => Send(stranger,
                new("api/user/update", new() { ["x-player-id"] = "100000001", ["x-signature"] = "a" }, new byte[100]))),
        ];

        /// <summary>
        /// Starts the loops at once and returns their tasks. An attempt counts whether it was
        /// answered or refused; an exception of another kind than those caught ends its loop and
        /// surfaces when the tasks are awaited.
        /// </summary>
        private IEnumerable<Task> Repeat(string what, int atOnce, Func<Task> attack)
        {
            Told[what] = 0;
            return Enumerable.Range(0, atOnce).Select(_ => Task.Run(async () =>
            {
                while (!IsOver)
                {
                    try
                    {
                        await attack();
                    }
                    catch (Exception e) when (e is HttpRequestException or WebSocketException or IOException
                        or OperationCanceledException)
                    {
                        // Refused, or thrown out.
                    }
                    Interlocked.Increment(ref _count);
                    lock (Told) Told[what]++;
                }
            })).ToArray();
        }

        private static async Task Send(TestPlayer player, Wire request) => (await player.SendAsync(request)).Dispose();

        private static Task AskAsync(TestPlayer player, string operation, params object?[] args) =>
            player.AskPlatformAsync(operation, args);

        /// <summary>
        /// An error status doesn't throw here, so a page that isn't found is simply an answer.
        /// </summary>
        private async Task GetAsync(string path) =>
            (await _http.GetAsync(new Uri(new Uri(far.Regions["EU"].Api), path))).Dispose();

        /// <summary>
        /// One connection: greets with a fresh ticket, enters, sets a large property, then sends a
        /// frame full of leaving and entering. Five seconds cover all of it; running out cancels
        /// the pending call, which Repeat takes as a refusal.
        /// </summary>
        private async Task FloodRoomAsync()
        {
            using var socket = new ClientWebSocket();
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(5));
            var ticket = server.RoomTickets.Issue(long.Parse(guest.XUID()), "room").appId!;
            // Turns http into ws, and https into wss just as well.
            var address = new Uri(far.Regions["EU"].Api.Replace("http", "ws") + RoomTickets.Path);
            await socket.ConnectAsync(address, limit.Token);
            var frame = new RoomFrameWriter().Byte((int)RoomRequest.Hello).Byte(RoomLimits.Protocol).Text(ticket);
            Enter(frame);
            frame.Byte((int)RoomRequest.SetPlayerProperties).Int(1).Text("large").Bytes(new byte[90 << 10]);
            await socket.SendAsync(frame.Written, WebSocketMessageType.Binary, true, limit.Token);
            // Refilled only after the first send has ended. The length is checked before a pair is
            // added, so the 100 bytes held back are there for the last pair.
            frame.Clear();
            while (frame.Length < RoomLimits.Frame - 100) Enter(frame.Byte((int)RoomRequest.Leave));
            await socket.SendAsync(frame.Written, WebSocketMessageType.Binary, true, limit.Token);
            var buffer = new byte[1 << 16];
            // Reads and drops what the server sends until it closes the connection or the time is
            // up.
            while ((await socket.ReceiveAsync(buffer, limit.Token)).MessageType != WebSocketMessageType.Close) { }
        }

        private static void Enter(RoomFrameWriter frame) => frame.Byte((int)RoomRequest.Enter)
            .Byte((int)RoomEntry.JoinOrCreate).Text("room").Text("Borin").Byte(3).Bool(true);
    }
}
