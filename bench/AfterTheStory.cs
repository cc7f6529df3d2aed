using System.Globalization;
using Tarnel.Bench.Story;
using Tarnel.Engine.Content;
using Tarnel.Tests.Battle;

namespace Tarnel.Bench;

/// <summary>
/// What waits for who has finished the story lasts: two weeks of an hour a day, on auto, of several players. The way to
/// the story's end is the same for all. AFTER_STORY_END names a folder that keeps it for the next run; with
/// AFTER_STORY_TRUST nothing is fought, and whoever has the suggested power wins.
/// </summary>
internal static class AfterTheStory
{
    private const int Week = 7;

    private static readonly int Days =
        int.Parse(Environment.GetEnvironmentVariable("AFTER_STORY_DAYS") ?? "15", CultureInfo.InvariantCulture);

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var own = new TemporaryFolder();
        var end = Environment.GetEnvironmentVariable("AFTER_STORY_END") ?? own.Path;
        if (!Directory.Exists(end) || !Directory.EnumerateFiles(end).Any())
            Task.WaitAll(OnThreadOfItsOwn(() => Evenings.FinishTheStory(end)));

        var players = new (string Name, double Value, double Bound)[StoryFights.Seeds][];
        Task.WaitAll([.. players.Select((_, i) => OnThreadOfItsOwn(() => players[i] = Play(end, i + 1)))]);
        return Enumerable.Range(0, players[0].Length)
            .Select(i => players.Select(figures => figures[i]).MaxBy(figure => figure.Value));
    }

    private static (string Name, double Value, double Bound)[] Play(string end, int seed)
    {
        var trusts = Environment.GetEnvironmentVariable("AFTER_STORY_TRUST") is not null;
        using var player = new Evenings(end, seed, trusts)
        {
            Tell = line => Console.Error.WriteLine($"{seed}: {line}"),
        };
        player.Play(Days);
        var (days, all) = (player.Days, player.Waiting);
        var (first, week, last) = (player.WonBy(1), player.WonBy(1 + Week), player.WonBy(Days));
        return
        [
            ($"of {all} fights that wait after the story, those won on the first evening", first, 16),
            ("and 12 against them", 12.0 / first, 1),
            ("those won after a week", week, 26),
            ("and 22 against them", 22.0 / week, 1),
            ("those that are left after two", all - last, 3),
            ("and 2 against them", 2.0 / (all - last), 1),
            ("evenings without anything new", days.Count(day => !day.IsNew), 0),
            ("10 lanterns against those that a week gives",
                10 / Enumerable.Range(1, Math.Max(1, days.Count - Week))
                    .Min(from => days.Skip(from).Take(Week).Sum(day => day.Lanterns)), 1),
        ];
    }

    /// <summary>As each world needs.</summary>
    private static Task OnThreadOfItsOwn(Action play) =>
        Task.Factory.StartNew(play, TaskCreationOptions.LongRunning);
}
