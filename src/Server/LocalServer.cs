using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Tarnel.Master;
using Tarnel.Server.Assets;
using Tarnel.Server.Http;
using Tarnel.Server.Platform;
using Tarnel.Server.Players;
using Tarnel.Server.Rules;

namespace Tarnel.Server;

/// <summary>The game server on this machine, reachable from this machine only.</summary>
public sealed class LocalServer : IAsyncDisposable, IDisposable
{
    private readonly WebApplication _application;
    private readonly Database _database;

    private LocalServer(WebApplication application, Database database, AssetServer assets)
    {
        _application = application;
        _database = database;
        Assets = assets;
        var addresses = application.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!;
        Address = new Uri(addresses.Addresses.Single());
    }

    /// <summary>The root under which all routes lie.</summary>
    public Uri Address { get; }

    /// <summary>The content that it offers for download.</summary>
    public AssetServer Assets { get; }

    public static async Task<LocalServer> StartAsync(LocalServerOptions options)
    {
        // The addresses in this file are for clients; the server itself reads only keys and constants.
        var servers = ServersFile.Load(
            Path.Combine(options.SettingsDirectory, "servers.json"), new Uri("http://127.0.0.1/"));
        var settings = LocalServerSettings.Load(options.SettingsDirectory);
        Directory.CreateDirectory(options.DataDirectory);
        var database = new Database(Path.Combine(options.DataDirectory, "server.db"));
        try
        {
            var maintenance = new Maintenance(Path.Combine(options.DataDirectory, "maintenance.json"), servers, options.Time);
            var platform = new PlatformAccounts(database, servers);
            var master = new MasterData(new TableReader(options.Content, TableSettings.Load(options.SettingsDirectory)));
            var assets = new AssetServer(Path.Combine(options.DataDirectory, "assets"), options.Content);
            var api = new GameApi(servers, settings, maintenance, platform, new PlayerStore(database), master, assets, options);

            var application = CreateApplication(options.Port);
            application.Run(context => context.Request.Path.Value switch
            {
                var path when path!.StartsWith("/maintenance/") => maintenance.Serve(context),
                var path when path!.StartsWith(AssetServer.Route) => assets.Serve(context),
                "/platform/authorize" => platform.Serve(context),
                _ => api.Serve(context),
            });
            await application.StartAsync();
            return new LocalServer(application, database, assets);
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    // On another thread: the caller's may be the frame loop's, which no longer runs.
    public void Dispose() => Task.Run(() => DisposeAsync().AsTask()).GetAwaiter().GetResult();

    public async ValueTask DisposeAsync()
    {
        await _application.DisposeAsync();
        _database.Dispose();
    }

    private static WebApplication CreateApplication(int port)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, port);
            kestrel.Limits.MaxRequestBodySize = GameApi.BodyLimit;
            kestrel.AddServerHeader = false;
        });
        return builder.Build();
    }
}
