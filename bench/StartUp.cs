/*
 * Compares how long the game takes to its first frame with a program that opens a bare window, as
 * a ratio of the best times. Ratio starts both as processes of their own, and UntilFirstFrame
 * times each from its launch to its first line of output. The bare window is this same executable,
 * started with EmptyWindow as its argument.
 */
using System.Diagnostics;
using Tarnel.Engine.Content;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Bench;

/// <summary>From ./play on a built tree to the first drawn frame, next to a program that only opens a window.</summary>
internal static class StartUp
{
    public const string EmptyWindow = "--empty-window";

    /// <summary>
    /// Both programs must print exactly this as their first line; anything else counts as a failed
    /// start.
    /// </summary>
    private const string Mark = "first frame";
    private const int Runs = 12;

    public static IEnumerable<(string Name, double Value, double Bound)> Run() =>
        [("./play to its first frame, a black one / an empty window's", Windowed.Measure(Ratio), 1.5)];

    private static double Ratio()
    {
        var play = Path.Combine(ContentFolder.OfProgram().Paths[0], "..", "play");
        var (empty, game) = (double.MaxValue, double.MaxValue);
        // They take turns, so that a busy spell of the machine falls on both, and the least time
        // of each is kept. 180 ms against 150 ms gives 1.2.
        for (var i = 0; i < Runs; i++)
        {
            empty = Math.Min(empty, UntilFirstFrame(Environment.ProcessPath!, EmptyWindow));
            game = Math.Min(game, UntilFirstFrame(play, "--fresh", "--first-frame"));
        }
        return game / empty;
    }

    public static int OpenEmptyWindow()
    {
        // Raylib logs to the standard output, where its messages would come before the mark.
        Lib.SetTraceLogLevel(Raylib_cs.TraceLogLevel.Error);
        Lib.InitWindow(1280, 720, "");
        Lib.BeginDrawing();
        Lib.ClearBackground(Raylib_cs.Color.Black);
        Lib.EndDrawing();
        // Printed after the frame is shown and before the window closes, so closing isn't timed.
        Console.WriteLine(Mark);
        Lib.CloseWindow();
        return 0;
    }

    private static double UntilFirstFrame(string program, params string[] arguments)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        // Waits for a line, or gets null when the program ends without one, which throws below.
        // The time is read before the wait for its exit.
        var line = process.StandardOutput.ReadLine();
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (!process.WaitForExit(TimeSpan.FromMinutes(1))) process.Kill();
        return line == Mark ? time : throw new InvalidOperationException($"{program} has drawn no frame");
    }
}
