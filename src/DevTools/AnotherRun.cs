using System.Diagnostics;

namespace Tarnel;

/// <summary>Opens the program once more beside this one, for what has a player of its own.</summary>
internal static class AnotherRun
{
    public static void Start(string option) => Process.Start(Environment.ProcessPath!, [option]).Dispose();
}
