using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Server;
using Tarnel.Server.Hosting;

namespace Tarnel.Desktop;

/// <summary>What a run plays on: the server inside the program, or the road to a host's.</summary>
internal sealed record GameServer(Uri Address, LocalServer? Own, HostTunnel? Host) : IDisposable
{
    public static async Task<GameServer> StartAsync(
        Options options, DataFolder data, BuiltInContent content, LogFile log)
    {
        if (options.HostCode is { } code)
        {
            var tunnel = new HostTunnel(code);
            return new(tunnel.Address, null, tunnel);
        }
        var settings = Path.Combine(AppContext.BaseDirectory, "settings");
        var server = await LocalServer.StartAsync(new LocalServerOptions
        {
            DataDirectory = data.Server, Content = content, Log = log.Write, ServesDebugRoutes = Tools.AreHere,
            Time = options.WallClock,
            // A drive draws and finds the same each time.
            Random = options.Drive is null ? Random.Shared : new Random(1),
            Hosting = options.Host is null
                ? null
                : new HostingTerms(
                    options.HostAddress, LocalServerSettings.Load(settings).HostingPort, options.NewCode),
        });
        server.Assets.TrialDuration = TimeSpan.FromSeconds(6);
        if (options.Download) server.Assets.AnnouncedHash = content.BuildInfo.TrialAssetHash;
        if (server.HostCode is { } open)
        {
            var news = $"Others join with --join {open}";
            if (open.Port != LocalServerSettings.Load(settings).HostingPort)
                news = $"The usual port is taken: until the next start others come in by port {open.Port}.\n{news}";
            // The game begins meanwhile.
            Task.Run(() => SystemConsole.Tell(Console.Out, news)).Forget("Telling the code");
        }
        return new(server.Address, server, null);
    }

    public void Dispose()
    {
        Own?.Dispose();
        Host?.Dispose();
    }
}
