using Tarnel.Engine.Content;

namespace Tarnel.Bench;

/// <summary>From the tap at home to a list of episodes that takes taps, the first time in a run.</summary>
internal static class QuestEntry
{
    private const string Tap = "click UIHomeView/quest/button";

    /// <summary>The cover, and the list's way in.</summary>
    private const double Animations = 0.1 + 0.22;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var data = new TemporaryFolder();
        string[] steps = [Tap, "wait UIQuestEpisodeView 30"];
        var seconds = Windowed.Measure(() =>
            Enumerable.Range(0, 3).Min(_ => TitleStart.Play(data.Path, steps, Tap, "--start", "veteran")) - Animations);
        yield return ("tap at home to the episodes, beyond the animations (s)", seconds, 0.5);
    }
}
