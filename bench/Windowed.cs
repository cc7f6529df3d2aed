using Tarnel.Engine.Raylib;

namespace Tarnel.Bench;

/// <summary>For figures that need a window.</summary>
internal static class Windowed
{
    public const double Skipped = double.NegativeInfinity;

    public static double Measure(Func<double> measure) => GameWindow.HasScreen ? measure() : Skipped;
}
