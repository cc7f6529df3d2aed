using System.Runtime.InteropServices;
using Tarnel.Engine.Content;
using Tarnel.Server;

// Arguments: the data directory, the port.
var settings = Path.Combine(AppContext.BaseDirectory, "settings");
await using var server = await LocalServer.StartAsync(new LocalServerOptions
{
    DataDirectory = args.ElementAtOrDefault(0) ?? "data",
    Content = new BuiltInContent(ContentFolder.OfProgram()),
    Port = args.Length > 1 ? int.Parse(args[1]) : LocalServerSettings.Load(settings).Port,
    SettingsDirectory = settings,
    Log = Console.WriteLine,
});
Console.WriteLine($"The game server listens at {server.Address}");

var stop = new TaskCompletionSource();
void Stop(PosixSignalContext signal) { signal.Cancel = true; stop.TrySetResult(); }
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
await stop.Task;
