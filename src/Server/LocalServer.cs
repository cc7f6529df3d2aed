using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Tarnel.Engine.Preferences;
using Tarnel.Rooms;
using Tarnel.Server.Assets;
using Tarnel.Server.Hosting;
using Tarnel.Server.Http;
using Tarnel.Server.Pages;
using Tarnel.Server.Platform;
using Tarnel.Server.Players;
using Tarnel.Server.Rooms;
using Tarnel.Server.Store;

namespace Tarnel.Server;

/// <summary>The game server on this machine, reachable from this machine only unless it is hosting.</summary>
public sealed class LocalServer : ILocalServer, IAsyncDisposable, IDisposable
{
    private static readonly TimeSpan MostPatience = TimeSpan.FromSeconds(2);

    private readonly WebApplication _application;
    private readonly Database _database;
    private readonly ServerSwitch _switch;
    private readonly MovableTime _time;
    private readonly RoomService _rooms;
    private readonly HostDoor? _door;

    private LocalServer(
        WebApplication application, Database database, ServerSwitch serverSwitch, MovableTime time, AssetServer assets,
        RoomService rooms, HostDoor? door)
    {
        _rooms = rooms;
        _door = door;
        _time = time;
        _switch = serverSwitch;
        _application = application;
        _database = database;
        Assets = assets;
        var addresses = application.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!;
        var all = addresses.Addresses.Select(address => new Uri(address)).ToArray();
        Address = all.Single(address => address.Scheme == Uri.UriSchemeHttp);
        HostCode = all.FirstOrDefault(address => address.Scheme == Uri.UriSchemeHttps) is { } open
            ? door!.CodeAt(open)
            : null;
    }

    /// <summary>The root under which all routes lie.</summary>
    public Uri Address { get; }

    /// <summary>What players on other machines join with; null where it isn't open to them.</summary>
    public HostCode? HostCode { get; }

    /// <summary>The content that it offers for download.</summary>
    public AssetServer Assets { get; }

    /// <summary>The rooms of co-op play; tests meet in them without a network.</summary>
    public RoomHub Rooms => _rooms.Hub;
    public RoomTickets RoomTickets => _rooms.Tickets;

    /// <inheritdoc cref="Database.RestoredFrom"/>
    public Mended? RestoredFrom => _database.RestoredFrom;

    public ServerCondition Condition
    {
        get => _switch.Condition;
        set => _switch.Condition = value;
    }

    public PlayerStart NewPlayers
    {
        get => _switch.NewPlayers;
        set => _switch.NewPlayers = value;
    }

    public int? NextRoomNumber
    {
        get => _switch.NextRoomNumber;
        set => _switch.NextRoomNumber = value;
    }

    public static async Task<LocalServer> StartAsync(LocalServerOptions options)
    {
        Directory.CreateDirectory(options.DataDirectory);
        var database = new Database(Path.Combine(options.DataDirectory, Database.FileName));
        HostDoor? door = null;
        try
        {
            var serverSwitch = new ServerSwitch();
            var limits = new GuestLimits(options.Time);
            var assets = new AssetServer(Path.Combine(options.DataDirectory, "assets"), options.Content);
            var time = new MovableTime(options.Time);
            var log = new ServerLog(options.Log, options.Time);
            var rooms = new RoomService(time, log);
            serverSwitch.Stopped += rooms.DropAll;
            if (options.Hosting is { } terms) door = new HostDoor(terms, options.DataDirectory, options.Time);
            var serve = Compose(
                options with { Time = time }, database, serverSwitch, assets, rooms, limits, door?.Invitation, log);
            var application = CreateApplication(options.Port, kestrel => door?.Open(kestrel, limits));
            application.UseWebSockets();
            application.Run(serve);
            await application.StartAsync();
            return new LocalServer(application, database, serverSwitch, time, assets, rooms, door);
        }
        catch
        {
            door?.Dispose();
            database.Dispose();
            throw;
        }
    }

    public void MoveClock(TimeSpan by) => _time.Move(by);

    // On another thread: the caller's may be the frame loop's, which no longer runs.
    public void Dispose() => Task.Run(() => DisposeAsync().AsTask()).GetAwaiter().GetResult();

    public async ValueTask DisposeAsync()
    {
        await _rooms.EndAsync();
        // What a screen saves as the window closes is still answered.
        using (var patience = new CancellationTokenSource(MostPatience)) await _application.StopAsync(patience.Token);
        await _application.DisposeAsync();
        _door?.Dispose();
        _database.Dispose();
    }

    private static RequestDelegate Compose(
        LocalServerOptions options, Database database, ServerSwitch serverSwitch, AssetServer assets,
        RoomService rooms, GuestLimits limits, Invitation? invitation, ServerLog log)
    {
        // The addresses in this file are for clients; the server itself reads only keys and constants.
        var servers =
            ServersFile.Load(Path.Combine(options.SettingsDirectory, "servers.json"), new Uri("http://127.0.0.1/"));
        var tables = new TableReader(options.Content, TableSettings.Load(options.SettingsDirectory));
        var master = Masters.OpenedOnDemand(tables);
        var documents = new Rules.Documents(options.Content);
        var players = new PlayerStore(database, id => documents.StandIns.FirstOrDefault(standIn => standIn.userId == id)
            ?.Create(master, options.Time.GetUtcNow().ToUnixTimeSeconds()));
        var accounts = new PlatformAccounts(database, servers, limits, invitation);
        var logins = new Logins(database);
        var transfers = new Transfers(database, accounts, logins, players);
        var offers = PlatformSettings.Load(options.SettingsDirectory);
        var customers = new Customers(accounts, players);
        var catalogue = new Catalogue(offers, master, customers);
        var platform = new PlatformApi(
            [
                accounts.Operations, transfers.Operations, new SocialLinks(accounts, logins, transfers).Operations,
                offers.Operations, catalogue.Operations, new Orders(offers, catalogue, customers).Operations,
                new Statements(catalogue, customers).Operations, new SpendingGuards(catalogue, customers).Operations,
            ],
            transfers.PasswordOperations, database, servers, limits, log, options.Time);
        var maintenance = new Maintenance(
            Path.Combine(options.DataDirectory, "maintenance.json"), servers, options.Time, serverSwitch);
        var settings = LocalServerSettings.Load(options.SettingsDirectory);
        var api = new GameApi(
            servers, settings, maintenance, serverSwitch, accounts, transfers, players, master,
            Masters.OpenedOnDemand(tables), assets, documents,
            rooms.Tickets, rooms.Hub, offers.Products, limits, log, options);
        var pages = new WebPages(options.Content, tables);

        return context => (context.Request.Path.Value ?? "") switch
        {
            _ when serverSwitch.Condition == ServerCondition.Stopped => Drop(context),
            var path when path.StartsWith("/maintenance/") => maintenance.Serve(context),
            var path when path.StartsWith(PlatformApi.Root) => platform.Serve(context),
            var path when path.StartsWith(AssetServer.Route) => assets.Serve(context),
            var path when WebPages.Has(path) => pages.Serve(context),
            "/" + RoomTickets.Path => rooms.Serve(context),
            _ => api.Serve(context),
        };
    }

    private static Task Drop(HttpContext context)
    {
        context.Abort();
        return Task.CompletedTask;
    }

    private static WebApplication CreateApplication(int port, Action<KestrelServerOptions> openFurther)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, port);
            openFurther(kestrel);
            kestrel.Limits.MaxRequestBodySize = GuestLimits.Body;
            kestrel.AddServerHeader = false;
        });
        return builder.Build();
    }
}
