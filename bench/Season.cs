using Tarnel.Bench.Story;
using Tarnel.Tests.Battle;

namespace Tarnel.Bench;

/// <summary>
/// The whole game from its first start to the end of the story, by the screens alone, with what it asks of a player who
/// grows by what it gives. Of several who play it, the worst counts.
/// </summary>
internal static class Season
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var seasons = new (string Name, double Value, double Bound)[StoryFights.Seeds][];
        // A world has a thread of its own.
        Task.WaitAll([.. seasons.Select((_, i) =>
            Task.Factory.StartNew(() => seasons[i] = Play(100 * (i + 1)), TaskCreationOptions.LongRunning))]);
        return Enumerable.Range(0, seasons[0].Length).Select(i => seasons.Select(figures => figures[i])
            .MaxBy(figure => figure.Value));
    }

    private static (string Name, double Value, double Bound)[] Play(int seed)
    {
        using var game = SeasonPlayer.PlayTheOpening();
        var player = new SeasonPlayer(game, seed: seed)
        {
            Hands = new GoodPlayer().Lead, Done = leg => Console.Error.WriteLine($"{seed}: {leg}"),
        };
        player.Play(SeasonPlayer.IsStory);
        player.Ledger.Lines.ForEach(line => Console.Error.WriteLine($"{seed}: {line}"));
        var fights = player.Fights.ToList();
        var (won, lost) = (fights.Count(leg => leg.Tries > leg.Losses), fights.Sum(leg => leg.Losses));
        return
        [
            ("chapters of the story that a player can't win", fights.Count - won, 0),
            ("fights that he loses on the way", lost, 3),
            ("strength that he needs to win one, against what it suggests", fights.Max(leg => leg.Power), 1.1),
            ("fights that he wins for each panel of a board that he opens", (double)won / player.Ledger.Panels, 1),
            ("minutes of fighting, with those lost and repeated", player.Minutes, 100),
            ("recoveries of his stamina", player.Tonics + player.GemsForStamina, 0),
        ];
    }
}
