/*
 * Starts ./play with a file of scripted steps and reads its output to learn when they are done.
 * Play appends "quit" to the steps and stops the clock at the line that ends with it. Run plays
 * the first start once, then takes the best of three runs for each list of steps.
 */
using System.Diagnostics;
using Tarnel.Engine.Content;
using Tarnel.Engine.Raylib;

namespace Tarnel.Bench;

/// <summary>From ./play on a built tree to a title that takes a tap, for a known player, in seconds.</summary>
internal static class TitleStart
{
    private const int Runs = 3;
    private const string Tap = "click UITitleView/touchArea";

    /// <summary>Splash and notice stay so long by themselves.</summary>
    private const double Shown = 2 + 12;

    public static readonly string[] FirstStart =
    [
        "wait UIRegionSelectModal 60", "click euButton", "click UIGenericModal/positiveButton",
        "wait UITitleView 60", Tap, "click agreeButton", "gone UITitleView 60",
    ];

    public static readonly string[] Impatient =
    [
        "see UISplashView 60", "click UISplashView/button", "click UITitleNoticeView/button", Tap,
    ];

    private static readonly string[] Patient = ["see UITitleView 60", Tap];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var data = new TemporaryFolder();
        // Its time is dropped. The measured runs use the same data folder and so find what this
        // one leaves there.
        if (GameWindow.HasScreen) Play(data.Path, FirstStart);
        yield return ("./play to the first view, the splash (s)", Best(["see UISplashView 60"]), 1.5);
        yield return ("./play to a tap on the title, splash and notice tapped away (s)", Best(Impatient), 3);
        yield return ("./play to a tap on the title, both left alone (s)", Best(Patient), 3 + Shown);

        double Best(string[] steps) =>
            Windowed.Measure(() => Enumerable.Range(0, Runs).Min(_ => Play(data.Path, steps)));
    }

    /// <summary>Until the last step has been played.</summary>
    /// <param name="from">The step with which the clock starts, if not with the program.</param>
    public static double Play(string data, string[] steps, string? from = null, params string[] more)
    {
        var play = Path.Combine(ContentFolder.OfProgram().Paths[0], "..", "play");
        var drive = Path.Combine(data, "start.drive");
        File.WriteAllLines(drive, [.. steps, "quit"]);
        // Taken before the process starts, so its launch counts too, unless a line ending in the
        // given step sets the clock anew.
        var start = Stopwatch.GetTimestamp();
        string[] options = ["--data", data, "--language", "en", "--no-tutorials", "--drive", drive, .. more];
        using var process = Process.Start(new ProcessStartInfo(play, options) { RedirectStandardOutput = true })!;
        // Stays NaN if the program ends well without having printed the last step.
        var seconds = double.NaN;
        // Reading to the end before waiting keeps the program from blocking on a full pipe.
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (from is not null && line.EndsWith(from, StringComparison.Ordinal)) start = Stopwatch.GetTimestamp();
            if (line.EndsWith("quit", StringComparison.Ordinal)) seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
        process.WaitForExit();
        // A failed run throws, so its time can't become the best.
        return process.ExitCode == 0 ? seconds : throw new InvalidOperationException("The drive has failed");
    }
}
