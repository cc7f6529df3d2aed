/*
 * Measures what a party does with and without its leader: the damage companions deal, whom they
 * leave standing, what they spend, where they stand, and how a held blow grows. Meet sets up the
 * fights of three against an enemy that is paused and can't fall, so that long runs stay
 * comparable; the charging test uses a duel instead. Damage is gathered from the enemy's OnDamage,
 * and places are read from the units after some time has run.
 */
using System.Numerics;
using Tarnel.Battle;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>What the player's hands are worth: what companions do with him and without, and a blow that he holds back grows.</summary>
public sealed class LeadTests
{
    private const int Axe = 1;

    [Fact]
    public void Companions_go_on_alone_but_need_him_before_a_boss_and_leave_the_element_attack_to_him()
    {
        using var arena = Meet(BattleAutoMode.SEMI_AUTO, enemy: Gloamhart);
        var (hero, dealt) = (arena.Hero, 0);
        // The leader's own hits count as nothing, so the sum shows only how much his lead adds to
        // the work of the others.
        arena.Enemy.OnDamage += hit => dealt += hit.SenderId == hero.SenderId ? 0 : hit.DamageValue;
        arena.Test.Run(5);
        var alone = Fight(arena.Step);
        BattleSwitches.Do(BattleSwitches.Deed.FillElements);
        var led = Fight(frames =>
        {
            // One tap in 30 frames, over as many frames as the fight without him, so that the two
            // sums can be compared. If the companions dealt 1000 alone, they must now deal more
            // than 1400.
            if (World.Current.Frame % 30 == 0) hero.OnTapAction(new() { IsButtonAction = true });
            arena.Step(frames);
        });
        Assert.True(alone > 0, "They stand still");
        Assert.True(led > 1.4 * alone, $"{led} against {alone}");
        // The elements were filled before the led fight, so if he can still use the attack after
        // it, no companion has taken it.
        Assert.True(hero.CanUseMagicSpecial(), "Somebody else has spent it");

        int Fight(Action<int> step)
        {
            dealt = 0;
            for (var frame = 0; frame < 20 * 60; frame++) step(1);
            return dealt;
        }
    }

    [Fact]
    public void Companions_hold_an_enemy_until_the_player_fells_it()
    {
        using var arena = Meet(BattleAutoMode.SEMI_AUTO);
        // Meet lets nobody fall; this is lifted here, as otherwise the enemy would survive for
        // that reason and not because the companions hold back.
        arena.Battle.IsUndead = null;
        arena.Test.Run(60);
        Assert.InRange(arena.Enemy.Parameters.CurrentHpRatio(), 0.29f, 0.4f);
        arena.Until(() =>
        {
            if (World.Current.Frame % 30 == 0) arena.Hero.OnTapAction(new() { IsButtonAction = true });
            return arena.Enemy.IsDead;
        }, "It stands");
    }

    [Fact]
    public void On_auto_the_leader_gives_the_element_attack_and_keeps_his_MP_for_the_strong()
    {
        using var arena = Meet(BattleAutoMode.AUTO);
        var given = 0;
        arena.Listeners.Add<BattleUseElementAttackEvent>(_ => given++);
        BattleSwitches.Do(BattleSwitches.Deed.FillElements);
        arena.Until(() => given == 1, "Nobody gives it");

        arena.Test.Run(40);
        Assert.InRange(arena.Hero.Parameters.CurrentMpRatio(), 0.5f, 1);
    }

    [Fact]
    public void Those_who_strike_at_one_enemy_share_out_the_ground_before_it()
    {
        using var arena = Meet(BattleAutoMode.AUTO);
        var (companions, struck, together) = (arena.Party[1..], new HashSet<int>(), 0);
        arena.Enemy.OnDamage += hit => struck.Add(hit.SenderId);
        arena.Test.Run(5);
        for (var frame = 0; frame < 20 * 60; frame++)
        {
            arena.Step();
            // Counts the frames in which the two stand nearly on one spot. At most 240 of the 1200
            // may be such, a fifth of the time.
            if (MathF.Abs(companions[0].Position.X - companions[1].Position.X) < 0.3f) together++;
        }
        Assert.InRange(together, 0, 4 * 60);
        // Each companion must have hit at least once, or they could keep apart simply by staying
        // out of the fight.
        Assert.Superset(companions.Select(unit => unit.SenderId).ToHashSet(), struck);
    }

    [Fact]
    public void A_place_that_no_longer_reaches_the_enemy_is_changed_for_one_that_does()
    {
        using var arena = Meet(BattleAutoMode.AUTO);
        var companion = arena.Party[1];
        arena.Until(() => companion.TargetController == arena.Enemy, "He has no enemy");
        var body = arena.Enemy.DamageTrigger!.Collider!;
        // The long reach comes first: a place found for 6 may be too far off for 1, and must then
        // be given up instead of kept.
        foreach (var reach in new Vector3[] { new(6, 1, 0.5f), new(1, 1, 0.3f) })
        {
            var gap = companion.AIController!.Places.FindPlace(reach) - arena.Enemy.Position;
            Assert.InRange(MathF.Abs(gap.X), 0, body.Bounds.Extents.X + reach.X);
            Assert.InRange(MathF.Abs(gap.Z), 0, body.Bounds.Extents.Z + reach.Z);
        }
    }

    [Theory]
    [InlineData(-4, 12)]
    [InlineData(2, -12)]
    public void Who_follows_the_player_stands_beside_him_where_all_are_seen(float heroAt, float enemyAt)
    {
        using var arena = Meet(BattleAutoMode.SEMI_AUTO, enemyAt);
        foreach (var unit in arena.Party) Put(unit, new(heroAt, 0, 0), Direction.Right);
        arena.Test.Run(4);
        var places = arena.Party.Select(unit => unit.Position.X).Order().ToArray();
        // Sorted by X, neighbours must be 0.4 to 2 apart: not within one another, though all began
        // on one spot, and not scattered out of sight.
        for (var i = 1; i < places.Length; i++) Assert.InRange(places[i] - places[i - 1], 0.4f, 2);
    }

    [Fact]
    public void Beside_a_leader_in_a_corner_each_finds_a_place_and_stays_there()
    {
        using var arena = Meet(BattleAutoMode.SEMI_AUTO, enemyAt: 12);
        // A point far outside the stage, so the nearest position on it is its corner.
        var corner = StageManager.Instance!.GetNearestPosition(new(-100, 0, 100));
        foreach (var (unit, x, z) in arena.Party.Zip([0.9f, 3.5f, 4.5f], [-0.2f, -1.2f, -1.2f]))
            Put(unit, corner + new Vector3(x, 0, z), Direction.Right);
        arena.Test.Run(4);
        var places = Places();
        for (var i = 1; i < places.Length; i++) Assert.InRange(places[i] - places[i - 1], 0.4f, 2);
        arena.Test.Run(2);
        // Compared exactly, so even a slight shuffle along the street during the last 2 would
        // fail.
        Assert.Equal(places, Places());

        float[] Places() => [.. arena.Party.Select(unit => unit.Position.X).Order()];
    }

    [Fact]
    public void A_blow_that_is_held_back_grows_by_steps()
    {
        using var arena = Duel(Mossback, first: Axe);
        Toughen(arena.Enemy);
        var dealt = 0;
        arena.Enemy.OnDamage += hit => dealt += hit.DamageValue;
        var (tapped, half, full) = (Hold(0.3f), Hold(1.3f), Hold(2));
        Assert.True(half > 1.5 * tapped && full > 1.5 * half, $"{tapped}, {half}, {full}");

        int Hold(float seconds)
        {
            arena.Until(() => arena.Hero.IsIdle && arena.Enemy.IsIdle, "They don't rest");
            arena.Face(1.2f);
            dealt = 0;
            // The charge is asked for anew in each frame, and the blow falls once that stops. The
            // three calls hold it for 18, 78 and 120 frames, and each must deal more than one and
            // a half times the damage of the one before.
            for (var frame = 0; frame < seconds * 60; frame++)
            {
                arena.Hero.AddStateCommand(UnitState.Charge);
                arena.Step();
            }
            arena.Until(() => arena.Hero.IsIdle, "It doesn't end");
            return dealt;
        }
    }

    /// <summary>Three of a party before one who stands a little away and never falls.</summary>
    private static Arena Meet(BattleAutoMode mode, float enemyAt = 6, long enemy = Hushling)
    {
        var arena = new Arena();
        arena.Test.LendParty(size: 3, level: 10);
        arena.Begin(mode, Place(enemy, enemyAt));
        // The enemy doesn't act, so what happens in the fight comes from the party alone.
        AIManager.Instance!.IsPauseEnemy = true;
        arena.Battle.IsUndead = _ => true;
        return arena;
    }
}
