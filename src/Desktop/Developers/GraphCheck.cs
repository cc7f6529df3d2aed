using Tarnel.Engine.Content;

namespace Tarnel.Desktop;

/// <summary>Names the faults of the graphs as a compiler does, with neither window, game nor server.</summary>
internal static class GraphCheck
{
    public static int Run()
    {
        var content = ContentFolder.OfProgram();
        var faults = ContentCheck.CheckGraphsAsync(content).GetAwaiter().GetResult();
        foreach (var fault in faults)
            Console.WriteLine($"{Path.Combine(content.Paths[0], fault.File)}({fault.Line}): error : {fault.What}");
        return faults.Count > 0 ? 1 : 0;
    }
}
