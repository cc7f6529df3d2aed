using System.Net;
using System.Runtime.InteropServices;
using Tarnel.Engine.Content;
using Tarnel.Server;
using Tarnel.Server.Hosting;

const string Usage = """
    Arguments: [DATA] [PORT] [--host [ADDRESS]] [--new-code]
    --host opens it to other machines, who find it at ADDRESS; with --new-code nobody new gets in with the code so far
    """;

var plain = args.TakeWhile(argument => !argument.StartsWith("--")).ToArray();
var options = args[plain.Length..];
var foundAt = options.SkipWhile(option => option != "--host").Skip(1).FirstOrDefault(option => !option.StartsWith("--"));
var address = IPAddress.None;
var port = 0;
if (plain.Length > 2 || options.Except(["--host", "--new-code", foundAt]).Any()
    || (foundAt is not null && !IPAddress.TryParse(foundAt, out address))
    || (plain.Length > 1 && !int.TryParse(plain[1], out port)))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

var settings = Path.Combine(AppContext.BaseDirectory, "settings");
var ports = LocalServerSettings.Load(settings);
var terms = new HostingTerms(foundAt is null ? null : address, ports.HostingPort, options.Contains("--new-code"));
var stop = new TaskCompletionSource();
void Stop(PosixSignalContext signal) { signal.Cancel = true; stop.TrySetResult(); }
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
try
{
    await using var server = await LocalServer.StartAsync(new LocalServerOptions
    {
        DataDirectory = plain.FirstOrDefault() ?? "data",
        Content = new BuiltInContent(ContentFolder.OfProgram()),
        Port = plain.Length > 1 ? port : ports.Port,
        Hosting = options.Contains("--host") ? terms : null,
        SettingsDirectory = settings,
        Log = Console.WriteLine,
    });
    if (server.HostCode?.Port is { } open && open != ports.HostingPort)
    {
        // The codes that friends have, and the way through a router, lead to the usual one.
        Console.Error.WriteLine(
            $"The server can't be open to others: another program has port {ports.HostingPort}. End that one, or write "
            + "another HostingPort into settings/local-server.json.");
        return 2;
    }
    server.NewPlayers = PlayerStart.Opening;
    Console.WriteLine($"The game server listens at {server.Address}");
    if (server.HostCode is { } code)
        Console.WriteLine($"Others join with: Orvane --join {code} (from the sources: ./play --join {code})");
    await stop.Task;
    return 0;
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The server can't start: {e.Message}");
    return 2;
}
