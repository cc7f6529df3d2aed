/*
 * Plays fights through key and pointer commands and checks what the hero makes of them: presses
 * that come during another move, steps, switches, and the choice of whom and where he strikes. A
 * round mostly waits until he is idle, sets him before the enemy with Face, sends input through
 * Drive and then steps the arena with Until, whose limit decides whether a press counts as lost.
 * Many rounds share one arena, so each has to restore what the last one used up and let go of its
 * keys.
 */
using System.Numerics;
using Tarnel.Battle;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>Fights played by hand, on the keyboard.</summary>
public sealed class KeyPlayTests
{
    private const int Lance = 2;

    [Fact]
    public void A_press_that_comes_during_another_move_is_kept_also_while_a_direction_is_held()
    {
        using var arena = Duel(Mossback, first: Lance);
        var hero = arena.Hero;
        Toughen(arena.Enemy);
        // Each case names the running move, the key pressed during it and the state that must
        // follow. With three held keys for each of the six cases this makes 18 rounds.
        foreach (var (present, key, next) in new[]
        {
            (UnitState.Step, "J", UnitState.Attack), (UnitState.Step, "K", UnitState.UseSkill),
            (UnitState.UseSkill, "J", UnitState.Attack), (UnitState.UseSkill, "L", UnitState.UseSkill),
            (UnitState.KnockBack, "Space", UnitState.Step), (UnitState.KnockBack, "I", UnitState.Special),
        })
        {
            // F12 is held in the rounds without a direction, so that the same keydown and keyup
            // serve them too.
            foreach (var direction in new[] { Engine.Input.Key.F12, Engine.Input.Key.D, Engine.Input.Key.W })
            {
                arena.Until(() => hero.IsIdle, "It doesn't rest");
                arena.Face(1.2f);
                // Charge and MP are filled up in each round, or a skill or special could be
                // refused for what an earlier round has spent, and that would look like a lost
                // press.
                arena.Battle.SetChargePoint(hero.Object, 100);
                hero.Parameters.OnRecoverMp(999);
                arena.Test.Game.Drive($"keydown {direction}");
                // The move is commanded directly, so that the key under test is the only press in
                // the round. A step alone is given a way to go, towards negative X; the others get
                // a zero vector.
                hero.AddStateCommand(present, false, 1, 1, present == UnitState.Step ? -Vector3.UnitX : default);
                arena.Until(() => hero.UnitState == present, "It doesn't begin", 1);
                var animation = hero.TimelineAnimator.CurrentAnimation!;
                // The key comes when less than 0.2 of the animation is left, so the press has to
                // outlive the move that is still running.
                arena.Until(() => animation.Duration - animation.Player.Time < 0.2, "It doesn't near its end", 3);
                arena.Test.Game.Drive($"key {key}");
                // The state alone would not do: where L follows a skill, both moves are UseSkill,
                // and only another animation shows that the second has begun.
                arena.Until(() => hero.UnitState == next && hero.TimelineAnimator.CurrentAnimation != animation,
                    $"{key} with {direction} in {present} is lost", 0.5f);
                arena.Test.Game.Drive($"keyup {direction}");
            }
        }
    }

    [Fact]
    public void A_step_ends_a_chain_in_any_of_its_frames()
    {
        using var arena = Duel(Mossback, first: Lance);
        var hero = arena.Hero;
        Toughen(arena.Enemy, hero);
        // Each round presses Space one frame later after the second blow, from 0 to 19 frames, so
        // that no single frame of the chain can swallow it.
        for (var frame = 0; frame < 20; frame++)
        {
            arena.Until(() => hero.IsIdle, "It doesn't rest");
            arena.Face(1);
            arena.Test.Game.Drive("key J", "pause 0.25", "key J");
            arena.Step(frame);
            arena.Test.Game.Drive("key Space");
            // The short limit proves that the step breaks into the chain. A step that waited for
            // the blows to end would come too late.
            arena.Until(() => hero.UnitState == UnitState.Step, $"Pressed in frame {frame} it is lost", 0.1f);
        }
    }

    [Fact]
    public void A_switch_that_is_asked_for_during_a_move_comes_after_it_but_not_in_another_team()
    {
        using var arena = Duel(Mossback, size: 6, first: Lance);
        Toughen(arena.Enemy);
        foreach (var present in new[] { UnitState.UseSkill, UnitState.KnockBack })
        {
            foreach (var direction in new[] { Engine.Input.Key.F12, Engine.Input.Key.D })
            {
                arena.Until(() => arena.Hero.IsIdle, "It doesn't rest");
                arena.Face(5);
                // Taken anew in each round, because the switch at the end of the last one has put
                // somebody else in front.
                var hero = arena.Hero;
                arena.Test.Game.Drive($"keydown {direction}");
                hero.AddStateCommand(present, false, 1, 1, default);
                arena.Until(() => hero.UnitState == present, "It doesn't begin", 1);
                arena.Step(5);
                arena.Test.Game.Drive("key Q");
                // The press must not act at once: the same hero is still there, and the switch is
                // awaited only afterwards.
                Assert.Equal(hero, arena.Hero);
                arena.Until(() => arena.Hero != hero, $"A switch with {direction} in {present} is lost", 5);
                arena.Test.Game.Drive($"keyup {direction}");
            }
        }

        arena.Until(() => arena.Hero.IsIdle, "It doesn't rest");
        var others = arena.Battle.FindBattleTeamData(2)!;
        arena.Hero.AddStateCommand(UnitState.UseSkill, false, 1, 1, default);
        arena.Step(5);
        // Q asks for a switch during the skill, and D2 then changes to the other team. If the
        // request outlived that change, it would replace that team's main fighter during the
        // pause, and the check below would find somebody else.
        arena.Test.Game.Drive("key Q", "key D2", "pause 3");
        Assert.Equal(others.Main.Ctrl, arena.Hero);
    }

    [Fact]
    public void A_step_begins_with_its_key_and_a_slow_press_of_one_who_cannot_charge_is_a_blow()
    {
        using var arena = Duel(Mossback, first: Lance);
        Toughen(arena.Enemy);
        arena.Face(1.2f);
        arena.Test.Game.Drive("keydown Space");
        // Checked before the key is let go of, so the step must come from the press and not from
        // the release.
        Assert.Equal(UnitState.Step, arena.Hero.UnitState);
        arena.Test.Game.Drive("keyup Space");

        arena.Until(() => arena.Hero.IsIdle, "It doesn't rest");
        arena.Test.Game.Drive("press 1788 964", "pause 0.5", "release");
        arena.Until(() => arena.Hero.UnitState == UnitState.Attack, "The slow press is lost", 0.5f);
    }

    /// <summary>Else the next step without a direction would lead into the enemy.</summary>
    [Fact]
    public void A_direction_that_is_let_go_of_while_nobody_listens_is_forgotten()
    {
        using var arena = Duel(Mossback, size: 2, first: Lance);
        Toughen(arena.Enemy);
        // The same key leads away and back. D is let go of in between, where the fight doesn't
        // hear it.
        foreach (var awayAndBack in new[] { "P", "D2" })
        {
            arena.Face(7);
            arena.Test.Game.Drive("keydown D", "pause 0.1", $"key {awayAndBack}", "pause 1", "keyup D",
                $"key {awayAndBack}", "pause 1");
            arena.Until(() => arena.Hero.IsIdle, "It doesn't rest");
            arena.Face(3);
            var from = arena.Hero.Position.X;
            arena.Test.Game.Drive("key Space", "pause 0.3");
            // D leads towards positive X, where the enemy stands. A step without a direction must
            // take him back by 0.5 to 3; a remembered D would carry him forward and make the
            // difference positive.
            Assert.InRange(arena.Hero.Position.X - from, -3, -0.5f);
        }
    }

    /// <summary>The picture hardly shows how deep in the street somebody stands.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(Lance)]
    [InlineData(4)]
    [InlineData(9)]
    public void A_blow_beside_an_enemy_hits_however_deep_in_the_street_he_stands(int first)
    {
        using var arena = Duel(Mossback, first: first);
        var (hero, enemy) = (arena.Hero, arena.Enemy);
        enemy.DisableInertiaMove = true;
        foreach (var mode in new[] { BattleAutoMode.MANUAL, BattleAutoMode.SEMI_AUTO })
        {
            arena.Battle.AutoMode = mode;
            foreach (var depth in new[] { 0.7f, 1, 1.5f, -1.5f })
            {
                // The key that leads towards the enemy's depth: at -1.5 the hero stands at
                // negative Z and W brings him nearer, at 0.7 it is S.
                var into = depth < 0 ? Engine.Input.Key.W : Engine.Input.Key.S;
                foreach (var direction in new[] { Engine.Input.Key.F12, Engine.Input.Key.D, into })
                {
                    arena.Until(() => hero.IsIdle, "It doesn't rest");
                    // Toughened in each round, as the hit is told by life below 1 and the last
                    // round's wound would otherwise pass for a new one.
                    Toughen(enemy);
                    arena.Face(1.2f, depth);
                    arena.Test.Game.Drive($"keydown {direction}", "key J");
                    arena.Until(() => enemy.Parameters.CurrentHpRatio() < 1,
                        $"{hero.WeaponType} misses at {depth} on {mode} with {direction}", 1);
                    arena.Test.Game.Drive($"keyup {direction}");
                }
            }
        }
    }

    [Fact]
    public void No_blow_takes_its_fighter_into_danger_or_where_he_is_led_away_from()
    {
        using var arena = Duel(Mossback);
        var (hero, enemy) = (arena.Hero, arena.Enemy);
        Toughen(enemy);
        // Two reasons to stay where he is: in the announced rounds a danger zone is shown, in the
        // others S leads him away from the enemy's depth.
        foreach (var (mode, direction, isAnnounced) in new[]
        {
            (BattleAutoMode.MANUAL, Engine.Input.Key.F12, true), (BattleAutoMode.MANUAL, Engine.Input.Key.S, false),
            (BattleAutoMode.SEMI_AUTO, Engine.Input.Key.D, true), (BattleAutoMode.SEMI_AUTO, Engine.Input.Key.S, false),
        })
        {
            arena.Battle.AutoMode = mode;
            arena.Until(() => hero.IsIdle, "It doesn't rest");
            arena.Face(0.6f, -1.5f);
            if (isAnnounced) enemy.Prediction!.Play(Direction.Left, 0, 0, 2, 1);
            arena.Test.Game.Drive($"keydown {direction}", "key J", "pause 0.4", $"keyup {direction}");
            // He starts at a depth of -1.5, so he may come less than 0.2 nearer to the enemy's
            // line while he strikes.
            Assert.True(hero.Position.Z < -1.3f, $"On {mode} with {direction} he comes to {hero.Position}");
            enemy.Prediction!.Stop();
        }
    }

    [Fact]
    public void Companions_follow_the_player_out_of_danger()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 3, level: 10, Lance);
        arena.Begin(BattleAutoMode.MANUAL, Place(Snuffer));
        arena.Hold();
        var (boss, companions) = (arena.Enemy, arena.Party[1..]);
        Toughen([boss, .. arena.Party]);
        foreach (var unit in arena.Party) Put(unit, new Vector3(-1.5f, 0, 0), Direction.Right);
        foreach (var unit in companions) unit.OnTapAction(new() { IsButtonAction = true });
        arena.Until(() => companions.All(unit => unit.UnitState == UnitState.Attack), "They don't strike", 1);
        boss.Prediction!.Play(Direction.Left, 0, 0, 9, 2);
        arena.Test.Game.Drive("keydown A", "key Space", "pause 0.1", "keyup A");
        // The player's step alone has to end their blows, for the pause of the characters is
        // lifted only after this check.
        Assert.DoesNotContain(companions, unit => unit.UnitState == UnitState.Attack);
        AIManager.Instance!.IsPauseCharacter = false;
        arena.Until(() => !companions.Any(unit => unit.IsInsidePrediction()), "They stay", 2);
    }

    [Fact]
    public void Who_runs_from_one_enemy_towards_another_strikes_the_other()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10, Lance);
        arena.Begin(BattleAutoMode.MANUAL, Place(Mossback, x: -1.2f), Place(Mossback, x: 2.4f));
        arena.Hold();
        var (hero, left, right) = (arena.Hero, arena.Battle.Enemies[0].Ctrl!, arena.Battle.Enemies[1].Ctrl!);
        Toughen(left, right);
        hero.SetPosition(default);
        hero.UpdatePrevPosition();
        hero.SetDirection(Direction.Left);
        // Everything but the held key speaks for the left enemy: it is at 1.2 instead of 2.4, he
        // faces it and it is his target. So only D can turn the blow to the right.
        hero.SetTargetObject(left);

        arena.Test.Game.Drive("keydown D", "pause 0.25", "key J", "keyup D", "pause 0.5");
        Assert.Equal((1, true), (left.Parameters.CurrentHpRatio(), right.Parameters.CurrentHpRatio() < 1));
    }
}
