using System.Net;
using System.Runtime.InteropServices;
using Tarnel.Engine.Content;
using Tarnel.Server;
using Tarnel.Server.Hosting;

// Arguments: the data directory, the port, and "--host [ADDRESS]" to open it to other machines.
var isHosting = args.Contains("--host");
var plain = args.TakeWhile(argument => argument != "--host").ToArray();
var foundAt = args.SkipWhile(argument => argument != "--host").Skip(1).FirstOrDefault();
var settings = Path.Combine(AppContext.BaseDirectory, "settings");
var ports = LocalServerSettings.Load(settings);
await using var server = await LocalServer.StartAsync(new LocalServerOptions
{
    DataDirectory = plain.ElementAtOrDefault(0) ?? "data",
    Content = new BuiltInContent(ContentFolder.OfProgram()),
    Port = plain.Length > 1 ? int.Parse(plain[1]) : ports.Port,
    Hosting = isHosting ? new(foundAt is null ? null : IPAddress.Parse(foundAt), ports.HostingPort) : null,
    SettingsDirectory = settings,
    Log = Console.WriteLine,
});
Console.WriteLine($"The game server listens at {server.Address}");
if (server.HostCode is { } code) Console.WriteLine($"Others join with: ./play --join {code}");

var stop = new TaskCompletionSource();
void Stop(PosixSignalContext signal) { signal.Cancel = true; stop.TrySetResult(); }
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
await stop.Task;
