/*
 * Times the content step on a folder with one tune and its instruments, after an untimed first run
 * has built everything.
 */
namespace Tarnel.Bench;

/// <summary>What whoever writes music waits for after each change.</summary>
internal static class Scores
{
    private const string Tune = "bgm_boss03.score";

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var desk = new ScoreDesk("_instruments.score", Tune);
        desk.Compile();
        var time = Timing.BestOf(3, () =>
        {
            // Makes the tune look changed, though its contents stay the same.
            File.SetLastWriteTimeUtc(desk.PathOf(Tune), DateTime.UtcNow);
            desk.Compile();
        });
        yield return ("rendering the longest of the bosses' tunes again, s", time / 1000, 3);
    }
}
