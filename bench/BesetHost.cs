/*
 * Starts a server that hosts, signs in its owner directly and a guest through a tunnel, and times
 * what the owner or a single request has to wait under load. RunAsync goes through four trials in
 * a fixed order: the guest's arrival with a veteran's data, a request that repeats one party,
 * passwords sent at the same time, and large bodies from connections that never sign in. The later
 * trials use the guest whom the first one signed in. WaitAsync is the common yardstick: it sends
 * small requests as the host, one after another, while the load runs.
 */
using System.Diagnostics;
using System.Net;
using HTTPComm;
using Tarnel.Engine.Content;
using Tarnel.Server;
using Tarnel.Server.Hosting;
using Tarnel.Server.Players;
using Tarnel.Tests.Server;
using Request = Tarnel.ApiSchema.Payload.Request.Api;
using Response = Tarnel.ApiSchema.Payload.Response.Api;

namespace Tarnel.Bench;

/// <summary>What a guest or a stranger does to a host's server once, and how long the host's own game waits for it.</summary>
internal static class BesetHost
{
    /// <summary>
    /// The labels of the results spell out 4,091, 24 and 60, so a change here needs one there too.
    /// </summary>
    private const int Parties = 4091, Passwords = 24, Connections = 60, BodyBytes = 1_000_000;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        // Blocks until all is done, so the folder and the content are disposed only after the
        // server that uses them. Task.Run keeps the awaits off the caller's context, where
        // blocking could lock up.
        return Task.Run(() => RunAsync(folder.Path, content)).Result;
    }

    private static async Task<(string Name, double Value, double Bound)[]> RunAsync(string folder, BuiltInContent content)
    {
        var settings = Path.Combine(AppContext.BaseDirectory, "settings", "servers.json");
        // A second, separate server makes the save that the guest brings along.
        var brought = await PlayAtHomeAsync(Path.Combine(folder, "home"), content, settings);
        await using var server = await LocalServer.StartAsync(new LocalServerOptions
        {
            DataDirectory = Path.Combine(folder, "host"), Content = content,
            Hosting = new HostingTerms(IPAddress.Loopback, Port: 0),
        });
        server.NewPlayers = PlayerStart.Veteran;
        using var tunnel = new HostTunnel(server.HostCode!);
        // Both lead to the same server: near at its own address, far through the tunnel.
        var (near, far) = (ServersFile.Load(settings, server.Address), ServersFile.Load(settings, tunnel.Address));
        using var host = await TestPlayer.SignInAsync(() => near, TimeProvider.System);
        // Unmeasured requests, so that the costs of the first calls don't appear as a wait of the
        // host.
        for (var i = 0; i < 100; i++) await LookAsync(host);

        // The first of all guests, with all that a veteran has.
        using var guest = new TestPlayer(() => far, TimeProvider.System, server.HostCode!.Secret)
        {
            AssetHash = content.BuildInfo.AssetHash,
        };
        await guest.AuthorizeAsync();
        var arrival = await WaitAsync(host, () => guest.SignInWithAsync(brought));

        var parties = (await guest.PostAsync<Response.Party.Multi.Gets>(new Request.Party.Multi.Gets())).multiParties!;
        // The same party 4,091 times, so the request is long but names a single id.
        var again = Enumerable.Repeat(parties[0], Parties).ToArray();
        var naming = double.MaxValue;
        for (var i = 0; i < 10; i++)
        {
            // Made anew for each try and outside the clock; just the sending and its answer are
            // timed, and the best of ten counts.
            var request = guest.Prepare<Response.Party.Multi.Sets>(
                new Request.Party.Multi.Sets { partyId = parties[0].partyId, multiParties = again });
            naming = Math.Min(naming, await TimeAsync(() => guest.SendAsync(request)));
        }

        foreach (var player in new[] { host, guest }) await player.AskPlatformAsync("requestMigrationCode", 0);
        // The host's first password goes unmeasured, so the timed one below doesn't bear the cost
        // of a first call.
        await host.AskPlatformAsync("registerMigrationPassword", "warm");
        // ToArray starts all 24 at once. Left as a query, they would start at WhenAll, after the
        // host's password had been timed.
        var passwords = Enumerable.Range(0, Passwords)
            .Select(_ => guest.AskPlatformAsync("registerMigrationPassword", "secret")).ToArray();
        // Gives the guest's passwords a head start, so that the host's meets them under way.
        await Task.Delay(TimeSpan.FromMilliseconds(50), TimeProvider.System);
        var password = await TimeAsync(() => host.AskPlatformAsync("registerMigrationPassword", "mine"));
        await Task.WhenAll(passwords);

        // The host's longest wait with no load, over the same three seconds that SendBodiesAsync
        // lasts. It is subtracted from the loaded wait, so the result shows what the bodies add.
        var quiet = await WaitAsync(host, () => Task.Delay(TimeSpan.FromSeconds(3), TimeProvider.System));
        var bodies = await WaitAsync(host, () => SendBodiesAsync(new Uri(far.Regions["EU"].Api)));
        return
        [
            ("host's longest wait while the first guest arrives, ms", arrival, 100),
            ("a request that names a party 4,091 times, ms", naming, 5),
            ("the host's password while a guest has 24 hashed, ms", password, 500),
            ("host's longest wait while a stranger sends 60 large bodies at once, against a quiet server, ms", bodies - quiet, 100),
        ];
    }

    private static async Task<string> PlayAtHomeAsync(string folder, BuiltInContent content, string settings)
    {
        string key;
        await using (var home = await LocalServer.StartAsync(new() { DataDirectory = folder, Content = content }))
        {
            home.NewPlayers = PlayerStart.Veteran;
            var servers = ServersFile.Load(settings, home.Address);
            using var player = await TestPlayer.SignInAsync(() => servers, TimeProvider.System);
            key = player.PublicKey;
        }
        // Read after the block has disposed the server, so nothing is still writing to the folder.
        return $"{Traveller.Read(folder, key)}";
    }

    private static Task LookAsync(TestPlayer host) => host.PostAsync<Response.Home.Update>(new Request.Home.Update());

    private static async Task<double> TimeAsync(Func<Task> work)
    {
        var start = Stopwatch.GetTimestamp();
        await work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>The longest of the host's requests while that goes on.</summary>
    private static async Task<double> WaitAsync(TestPlayer host, Func<Task> mischief)
    {
        // The next request goes out as soon as the last is answered. One that begins during the
        // load counts in full, even if it ends later. Awaiting the load afterwards brings its
        // exceptions to light.
        var (longest, going) = (0.0, Task.Run(mischief));
        while (!going.IsCompleted) longest = Math.Max(longest, await TimeAsync(() => LookAsync(host)));
        await going;
        return longest;
    }

    private static async Task SendBodiesAsync(Uri server)
    {
        // All connections share one array and one deadline. The deadline is checked between sends,
        // so a body already on its way may end after it.
        var (body, end) = (new byte[BodyBytes], Stopwatch.GetTimestamp() + (3 * Stopwatch.Frequency));
        using var http = new HttpClient();
        await Task.WhenAll(Enumerable.Range(0, Connections).Select(async i =>
        {
            while (Stopwatch.GetTimestamp() < end)
            {
                // A message can't be sent twice, so each turn makes its own. Even connections post
                // to the first path and odd ones to the second.
                var request = new HttpRequestMessage(
                    HttpMethod.Post, new Uri(server, i % 2 == 0 ? "api/user/client/id" : "api/home/update"))
                {
                    Content = new ByteArrayContent(body),
                };
                request.Headers.Add("x-player-id", "100000001");
                try
                {
                    (await http.SendAsync(request)).Dispose();
                }
                catch (HttpRequestException)
                {
                    // Refused before all was sent.
                }
            }
        }));
    }
}
