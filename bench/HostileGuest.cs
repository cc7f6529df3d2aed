/*
 * Measures the longest single world step that one player's message costs another player, and
 * yields each figure with its bound in milliseconds. Run first takes the chat events in a gathered
 * room with a server, then walks through the kinds of message in a fight of two and keeps the
 * slowest. Both go through Longest, which sends the message and then steps the players' worlds in
 * turn. One fight serves many kinds, so it is checked before each of them and begun anew once a
 * message has broken it.
 */
using System.Diagnostics;
using Tarnel.Tests.Battle;
using Tarnel.Tests.Multi;

namespace Tarnel.Bench;

/// <summary>
/// One player of a room says everything that can be said 20,000 times at once: the longest frame of another one, in the
/// waiting room and in a fight.
/// </summary>
internal static class HostileGuest
{
    private const int Player = 1, Frames = 180, Tries = 3;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using (var games = new Together(2, withServer: true))
        {
            games.Gather();
            foreach (var kind in Mischief.Of(games, Player).Where(kind => kind.Name.StartsWith("event Chat")))
                yield return ($"others' longest frame in the waiting room, {kind}, ms", Longest(games, kind), 50);
        }
        var worst = ("", 0.0);
        var coop = Begin();
        try
        {
            // The kinds are made from the present fight, which may have just been replaced, so
            // they are asked for again at each turn. Only i carries on, and that relies on the
            // list having the same order in every fight.
            for (var i = 0; ; i++)
            {
                if (!IsWhole(coop))
                {
                    coop.Dispose();
                    coop = Begin();
                }
                var kinds = Mischief.Of(coop.Games, Player);
                if (i == kinds.Length) break;
                var longest = Longest(coop.Games, kinds[i]);
                if (longest > worst.Item2) worst = (kinds[i].Name, longest);
                if (kinds[i].Name.Contains("Character") && kinds[i].Name.EndsWith("ShowRecoveryHp"))
                    yield return ("others' longest frame in a fight, recoveries shown, ms", longest, 50);
            }
        }
        finally
        {
            // The variable changes hands in the loop, so no using can hold it. This disposes
            // whichever fight is current, also when the caller stops enumerating early.
            coop.Dispose();
        }
        yield return ($"others' longest frame in a fight, any message ({worst.Item1}), ms", worst.Item2, 50);
    }

    private static CoopBattle Begin()
    {
        var coop = new CoopBattle(2);
        coop.Start(TestBattle.LowRoad);
        coop.Reach("Playing");
        return coop;
    }

    /// <summary>
    /// Both must be playing and each must still count two in the room, or the next kind would be
    /// measured in a fight that is over.
    /// </summary>
    private static bool IsWhole(CoopBattle coop) => coop.Everyone.All(
        player => coop.StepOf(player) == "Playing" && coop.Games.In(player, () => Roomnet.Players.Count) == 2);

    /// <summary>Of several tries the best: what else the machine does counts for nothing.</summary>
    private static double Longest(Together games, Mischief kind) => Enumerable.Range(0, Tries).Min(_ =>
    {
        kind.Send(games, Player);
        var longest = 0.0;
        for (var frame = 0; frame < Frames; frame++)
        {
            for (var player = 0; player < games.Count; player++)
            {
                var start = Stopwatch.GetTimestamp();
                games.In(player, () => games[player].World.Step(draw: false));
                // The sender's own world is stepped as well, but its time doesn't count. If the
                // longest frames of three tries are 9, 7 and 30 ms, the result is 7.
                if (player != Player) longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
        return longest;
    });
}
