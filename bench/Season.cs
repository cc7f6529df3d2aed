using Tarnel.Tests;
using Tarnel.Tests.Battle;

namespace Tarnel.Bench;

/// <summary>The whole story by the screens alone, with what it asks of a player who grows by what it gives.</summary>
internal static class Season
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var game = TestGame.StartedAtHome();
        var player = new SeasonPlayer(game) { Done = Console.Error.WriteLine };
        player.Play(SeasonPlayer.IsStory);
        player.Ledger.Lines.ForEach(Console.WriteLine);
        var fights = player.Legs.Where(leg => leg.Chapter.IsBattleType).ToList();
        var (won, lost) = (fights.Count(leg => leg.Tries > leg.Losses), fights.Sum(leg => leg.Losses));
        return
        [
            ("chapters of the story that a player can't win", fights.Count - won, 0),
            ($"fights that he loses on the way, beside {won} that he wins", lost, 6),
            ("fights that he wins for each panel of a board that he opens", (double)won / player.Ledger.Panels, 1),
            ("minutes of fighting, with those lost and repeated", player.Minutes, 100),
            ($"recoveries of his stamina, which never falls below {player.LeastStamina}",
                player.Tonics + player.GemsForStamina, 0),
        ];
    }
}
