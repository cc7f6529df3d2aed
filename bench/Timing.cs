using System.Diagnostics;

namespace Tarnel.Bench;

internal static class Timing
{
    /// <summary>Milliseconds of the fastest run: what else the machine does only adds.</summary>
    public static double BestOf(int runs, Action work)
    {
        var best = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return best;
    }

    /// <summary>Milliseconds on all threads, the graphics driver's too, in the cheapest run.</summary>
    public static double LeastProcessorTime(int runs, Action work) => Enumerable.Range(0, runs).Min(_ =>
    {
        var before = Environment.CpuUsage.TotalTime;
        work();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    });
}
