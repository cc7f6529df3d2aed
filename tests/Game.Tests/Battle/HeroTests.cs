/*
 * Checks how the player's character answers touches, switches and locked targets, and how he gets
 * round whoever stands in between. Each test builds an Arena with enemies at chosen places, steers
 * by touches through Drive, by OnTapAction or by direct calls, and lets Until play on until the
 * result shows or its limit in seconds has passed. In the tests of his ways, Hold comes first and
 * IsPauseCharacter is cleared after it, so that the characters' AI runs again.
 */
using Tarnel.Battle;
using static Tarnel.Battle.UnitState;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>What the player's fingers do, and what only the played character can.</summary>
public sealed class HeroTests
{
    private const int Odrick = 1;

    [Fact]
    public void A_tap_locks_on_or_attacks_a_flick_steps_a_swipe_runs_and_a_held_press_charges()
    {
        using var arena = Duel(Mossback, first: Odrick);
        var (hero, enemy, game) = (arena.Hero, arena.Enemy, arena.Test.Game);
        Toughen(enemy);
        arena.Face(3);
        arena.Test.Run(1);

        var (width, height) = (World.Current.Screen.Size.X, World.Current.Screen.Size.Y);
        var at = hero.MainCamera!.WorldToScreen(enemy.GetCenter());
        // Drive takes points on a 1920 by 1080 picture counted from the top, while the camera
        // gives pixels counted from the bottom. On a 960 by 540 screen, (480, 135) becomes "960
        // 810".
        var onEnemy = $"{at.X * 1920 / width:0} {1080 - at.Y * 1080 / height:0}";
        // The first tap on the enemy locks on to him, the second lets him go.
        foreach (var isLocked in new[] { true, false })
        {
            game.Drive($"tap {onEnemy}");
            arena.Until(() => hero.IsTargetLocked == isLocked, $"Locked: {!isLocked} after a tap on {onEnemy}", 1);
        }
        // Neither tap may have started an attack; only the next one, beside the enemy, does.
        Assert.Equal(UnitState.Wait, hero.UnitState);
        Do(Attack, "tap 960 200");
        Do(Move, "press 960 300", "drag 1300 300", "pause 0.5");
        game.Drive("release");
        arena.Until(() => hero.IsIdle, "It doesn't stop running");
        // The same kind of drag as for running, but released at once: the time the finger stays
        // down makes the difference.
        Do(UnitState.Step, "press 960 300", "drag 700 300", "release");
        Do(Charge, "press 960 300", "pause 0.8");
        game.Drive("release");

        // Starts from rest, so that a state left over from the gesture before can't be taken for
        // the new one, then gives the state one second to show.
        void Do(UnitState state, params string[] steps)
        {
            var seen = false;
            arena.Until(() => hero.IsIdle, $"It doesn't rest before {state}");
            game.Drive(steps);
            arena.Until(() => seen |= hero.UnitState == state, $"{string.Join(", ", steps)} does no {state}", 1);
        }
    }

    [Fact]
    public void Who_comes_in_near_an_enemy_with_full_charge_begins_with_a_special_attack()
    {
        using var arena = Duel(Mossback, size: 6, first: 0);
        var (battle, enemy) = (arena.Battle, arena.Enemy);
        Toughen(enemy);
        // Nearness and charge are both needed: near without charge, and charged but 12 away, he
        // only changes in.
        foreach (var (distance, charge, begins) in new[] { (2, 0, Change), (12, 100, Change), (2, 100, Special) })
        {
            arena.Until(() => battle.CheckCanMemberSwitch(1, out _) && arena.Hero.IsIdle, "Nobody can come in");
            // Asked again after the wait, since the condition above discards who is next.
            battle.CheckCanMemberSwitch(1, out var next);
            arena.Face(distance);
            var coming = battle.FindBattleTeamData(1)!.GetByActiveType(next).Ctrl!;
            // The charge belongs to the one who comes in, and must be full before the switch
            // decides how he begins.
            battle.SetChargePoint(coming.Object, charge);
            battle.SwitchMember(1, next);
            arena.Step(3);
            // Distance and charge are the same on both sides and only name the case in a failure.
            Assert.Equal((begins, distance, charge), (coming.UnitState, distance, charge));
        }
        // Fetched anew, because the switches have changed who is played; this is the one whose
        // special has begun in the last case.
        var hero = arena.Hero;
        Assert.InRange(Math.Abs(hero.Position.X - enemy.Position.X), 0.5f, 4);
        Assert.Equal(0, battle.GetChargePoint(hero.Object));
        arena.Until(() => hero.IsIdle, "The special doesn't end");
        Assert.True(enemy.Parameters.CurrentHpRatio() < 1);
        // Whatever fading belongs to coming in must be over: he is fully visible again.
        Assert.Equal(1, hero.MaterialController!.Alpha);
    }

    [Fact]
    public void Whom_the_player_has_locked_on_to_is_fought_on_auto_too_until_he_falls()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 2, level: 10);
        arena.Begin(BattleAutoMode.AUTO, Place(Mossback, x: 2), Place(Mossback, x: 8));
        // The enemies keep still, so what happens is the hero's choice alone.
        AIManager.Instance!.IsPauseEnemy = true;
        var (hero, near, far) = (arena.Hero, arena.Battle.Enemies[0].Ctrl!, arena.Battle.Enemies[1].Ctrl!);
        Toughen(near, far);

        hero.LockTargetObject(far);
        // The other one stands at 2 and the locked one at 8, so for ten seconds he has a nearer
        // target that he must leave alone.
        arena.Test.Run(10);
        Assert.Same(far, hero.TargetController);
        Assert.True(far.Parameters.CurrentHpRatio() < 1);

        arena.Wound(far, 1_000_000);
        // The lock ends with the one it was on, and the choice falls back to whoever is left.
        arena.Until(() => !hero.IsTargetLocked && hero.TargetController == near, "He stays");

        // Whom the player no longer steers may choose again.
        hero.LockTargetObject(near);
        arena.Battle.ChangePlayer(2);
        Assert.False(hero.IsTargetLocked);
    }

    [Theory]
    [InlineData(Hushling, true)]
    [InlineData(Mossback, true)]
    [InlineData(OldDrowse, true)]
    [InlineData(Snuffer, true)]
    [InlineData(Snuffer, false)]
    [InlineData(OldDrowse, true, true)]
    public void He_gets_past_whoever_stands_before_the_one_he_is_after(long inTheWay, bool isLocked, bool isPair = false)
    {
        const long sealedOff = 93;
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        float[] row = isPair ? [-0.8f, 0.8f] : [0];
        // The one he is after is placed last, so that index ^1 finds him behind one enemy as well
        // as behind a pair.
        arena.Begin(BattleAutoMode.SEMI_AUTO, [.. row.Select(z => Place(inTheWay, x: 1, z)), Place(Mossback, x: 6)]);
        arena.Hold();
        AIManager.Instance!.IsPauseCharacter = false;
        var (hero, run) = (arena.Hero, new Treadmill());
        var (near, far) = (arena.Battle.Enemies[0].Ctrl!, arena.Battle.Enemies[^1].Ctrl!);
        Toughen(near, far);
        Put(hero, new(-2, 0, 0), Direction.Right);
        // Without a lock, the damage rate of the one in front has to be reason enough for him to
        // choose the other by himself.
        if (isLocked) hero.LockTargetObject(far);
        else near.SetDamageRate(sealedOff);
        arena.Until(() =>
        {
            if (World.Current.Frame % 8 == 0) hero.OnTapAction(new() { IsButtonAction = true });
            // Has to see him on each poll, as it adds up over the whole way.
            run.Watch(hero);
            return far.Parameters.CurrentHpRatio() < 1;
        }, "He doesn't get there", 6);
        // Arriving within the six seconds isn't enough: what the treadmill has counted may be 0.7
        // s at most.
        Assert.InRange(run.Seconds, 0, 0.7f);
    }

    [Theory]
    [InlineData(0.2f, 2.1f, 0, 3)]
    [InlineData(1, 2.5f, 0.5f, 1.5f)]
    public void He_gets_round_a_corner_to_whoever_stands_close_behind(float start, float x, float z, float seconds)
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        arena.Begin(BattleAutoMode.SEMI_AUTO, Place(Mossback, x: 1), Place(Mossback, x, z));
        arena.Hold();
        AIManager.Instance!.IsPauseCharacter = false;
        var (hero, target) = (arena.Hero, arena.Battle.Enemies[1].Ctrl!);
        Toughen(arena.Battle.Enemies[0].Ctrl!, target);
        Put(hero, new(start, 0, -0.8f), Direction.Right);
        hero.LockTargetObject(target);
        arena.Until(() =>
        {
            if (World.Current.Frame % 8 == 0) hero.OnTapAction(new() { IsButtonAction = true });
            // Only the target's HP counts; a blow that lands on the one at the corner doesn't end
            // the wait.
            return target.Parameters.CurrentHpRatio() < 1;
        }, "He doesn't get there", seconds);
    }

    /// <summary>
    /// Fighter, enemies in a row, and the x and z where he starts. The last enemy of a row is the
    /// one he is locked on to.
    /// </summary>
    public static TheoryData<int, (long Id, float X, float Z)[], float, float> Rows => new()
    {
        { 1, [(Snuffer, 0.81f, -0.64f), (Hushling, 0.88f, 0.03f), (Stillheron, 1.6f, -0.15f)], -0.85f, -0.85f },
        { 2, [(Snuffer, 0.65f, -0.38f), (Mossback, 0.65f, 0.99f), (Snuffer, 2.26f, 0.91f)], -1.27f, -0.37f },
        { 2, [(Mossback, 1.42f, -0.09f), (Stillheron, 1.35f, 0.75f), (Hushling, 2.45f, -0.02f)], 0.18f, 0.19f },
    };

    [Theory]
    [MemberData(nameof(Rows), DisableDiscoveryEnumeration = true)]
    public void He_does_not_run_to_and_fro_before_those_who_stand_side_by_side(
        int fighter, (long Id, float X, float Z)[] enemies, float x, float z)
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10, fighter);
        arena.Begin(BattleAutoMode.SEMI_AUTO, [.. enemies.Select(enemy => Place(enemy.Id, enemy.X, enemy.Z))]);
        arena.Hold();
        AIManager.Instance!.IsPauseCharacter = false;
        var hero = arena.Hero;
        Put(hero, new(x, 0, z), Direction.Right);
        hero.LockTargetObject(arena.Battle.Enemies[^1].Ctrl!);
        arena.Until(() =>
        {
            if (World.Current.Frame % 8 == 0) hero.OnTapAction(new() { IsButtonAction = true });
            // Here a blow on any of them will do, since the question is whether he comes to strike
            // at all within four seconds.
            return arena.Battle.Enemies.Exists(enemy => enemy.Ctrl!.Parameters.CurrentHpRatio() < 1);
        }, "He strikes nobody", 4);
    }

    [Fact]
    public void A_character_at_ease_does_something_else_after_half_a_minute()
    {
        using var arena = Duel();
        var hero = arena.Hero;
        hero.SetMode(CharacterUnitController.Mode.Normal);
        // Still too early for the other animation. With the seven seconds allowed below, it has to
        // begin between 25 and 32 seconds.
        arena.Test.Run(25);
        Assert.NotEqual("Normal_IdleAction", Playing());
        arena.Until(() => Playing() == "Normal_IdleAction", "It only stands", 7);
        // It must also end by itself and give way to the plain idle animation.
        arena.Until(() => Playing() == "Normal_QtrFront_Idle", "It never stops", 7);

        string Playing() => hero.TimelineAnimator.CurrentAnimation!.Id;
    }
}
