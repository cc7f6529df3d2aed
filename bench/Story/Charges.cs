/*
 * Compares the damage a second of a weapon's chain of attacks with that of its charged attack, for
 * axe and whip. Run lends a single fighter with the weapon, starts a battle under manual control
 * and has DamageASecond perform each move several times in it. The battle is left before the next
 * weapon's begins.
 */
using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Models;
using Tarnel.Tests.Battle;

namespace Tarnel.Bench.Story;

/// <summary>Who holds the attack until it is full deals more than in a chain of the same time.</summary>
internal static class Charges
{
    private const int Rounds = 8;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var test = new TestBattle();
        foreach (var weapon in new[] { WeaponType.Axe, WeaponType.Whip })
        {
            var fighters = test.Quick.Fighters.Select(test.Game.Get<Masters>().Character.Require).ToList();
            // The fighter is chosen by his position in the list of Fighters, which the rows keep.
            test.LendParty(size: 1, level: 20, fighters.FindIndex(row => row.WeaponType == weapon));
            test.Start(mode: BattleAutoMode.MANUAL, asksServer: false);
            var chain = DamageASecond(test, Rehearsal.Move.Chain);
            var charge = DamageASecond(test, Rehearsal.Move.Charge);
            // 180 frames are 3 seconds, against 2 by default.
            var held = DamageASecond(test, Rehearsal.Move.Charge, chargeFrames: 180);
            test.Leave();
            // The bound asks the charge for at least a tenth more than the chain: 100 against 120
            // gives 0.83, under 0.91.
            yield return ($"damage a second of the {weapon}'s chain against its full charge", chain / charge, 1 / 1.1);
            yield return ($"against one that is held for 3 s", chain / held, 1 / 1.1);
        }
    }

    /// <summary>To the nearest enemy.</summary>
    private static double DamageASecond(TestBattle test, Rehearsal.Move move, int chargeFrames = 120)
    {
        var (dealt, frames) = (0, 0);
        for (var round = 0; round < Rounds; round++)
        {
            var enemy = Rehearsal.Arrange()[0];
            // Kept in a variable so that the same handler can be removed after the round; left on,
            // it would count later hits twice.
            Action<IDamage> count = hit => dealt += hit.DamageValue;
            enemy.OnDamage += count;
            var work = Rehearsal.PerformAsync(move, chargeFrames);
            // Frames add up over the rounds, but only while the move is being performed.
            for (; !work.IsCompleted; frames++) test.World.Step(draw: false);
            enemy.OnDamage -= count;
        }
        // 3,000 damage in 600 frames is 300 a second.
        return 60.0 * dealt / frames;
    }
}
