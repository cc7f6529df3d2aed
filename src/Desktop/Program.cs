using Tarnel.Desktop;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Driving;

try
{
    var options = Options.Read(args);
    if (!options.Help) return GameRun.Run(options);
    SystemConsole.Tell(Console.Out, Options.Usage);
    return 0;
}
catch (Exception e)
    when (e is OptionException or DriveException or IOException or InvalidDataException or DocumentException)
{
    SystemConsole.Tell(Console.Error, e.Message);
    return 2;
}
