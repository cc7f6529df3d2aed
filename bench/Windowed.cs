using System.Runtime.InteropServices;
using Tarnel.Engine.Raylib;

namespace Tarnel.Bench;

/// <summary>For figures that need a window.</summary>
internal static class Windowed
{
    public const double Skipped = double.NegativeInfinity;

    /// <summary>A driver that draws in software can crash any program by threads of its own.</summary>
    public static void DrawOnOneThread()
    {
        const string Threads = "LP_NUM_THREADS";
        if (!OperatingSystem.IsLinux()) return;
        // The runtime's list is for the programs that benches start; the driver reads that of the C library.
        Environment.SetEnvironmentVariable(Threads, "0");
        _ = setenv(Threads, "0", 1);
    }

    public static double Measure(Func<double> measure) => GameWindow.HasScreen ? measure() : Skipped;

    [DllImport("libc", CharSet = CharSet.Ansi)]
    private static extern int setenv(string name, string value, int replaces);
}
