/*
 * Lets fighters play by chosen strategies and compares what they do. Fight plays one minute for
 * the policy and skill tests and returns a Tally of the watched member's deeds; the target and
 * exchange tests set up their own fights and look at targets or the active member. An Arena may
 * serve several fights in a row, provided each is left before the next begins.
 */
using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Master.StrategyPolicyType;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>What the player's choices for a character come to in a fight.</summary>
public sealed class StrategyTests(ITestOutputHelper output)
{
    /// <summary>The places of two fighters among all. The second's second skill heals.</summary>
    private const int Odrick = 1, Suvi = 2;

    [Fact]
    public void The_four_policies_play_as_their_names_say()
    {
        using var arena = new Arena();
        // Four fights one after the other in the same arena, which differ only in the policy.
        var (balancer, attacker, supporter, healer) = (Play(Balancer), Play(Attacker), Play(Supporter), Play(Healer));

        // The attacker must do over a tenth more damage than the best of the other three.
        Assert.True(attacker.Dealt > 1.1 * Math.Max(balancer.Dealt, Math.Max(supporter.Dealt, healer.Dealt)));
        Assert.True(attacker.Strikes > balancer.Strikes && attacker.Helps == 0);
        Assert.True(balancer is { Strikes: > 0, Helps: > 0 });
        Assert.True(supporter.Helps > balancer.Helps && supporter.Strikes < balancer.Strikes);
        Assert.True(healer is { Strikes: 0, Helps: 0 }, "With nobody hurt, it keeps its MP");

        Tally Play(StrategyPolicyType policy) => Fight(arena, Odrick, 1, (StrategyCategory.Policy, (int)policy));
    }

    /// <summary>
    /// At 0.62 of the third member's health only the healer helps, at 0.3 all but the attacker do.
    /// The arrays must keep the order of the enum, because Equal compares place by place.
    /// </summary>
    [Theory]
    [InlineData(0.62f, new[] { Healer })]
    [InlineData(0.3f, new[] { Balancer, Supporter, Healer })]
    public void A_healer_is_the_first_to_heal_and_an_attacker_never_does(float share, StrategyPolicyType[] healing)
    {
        using var arena = new Arena();
        Assert.Equal(healing, Enum.GetValues<StrategyPolicyType>()
            .Where(policy => Fight(arena, Suvi, share, (StrategyCategory.Policy, (int)policy)).Helps > 0));
    }

    [Fact]
    public void Skills_and_specials_can_be_forbidden_and_half_the_MP_kept()
    {
        using var arena = new Arena();
        var attacker = (StrategyCategory.Policy, (int)Attacker);

        var free = Fight(arena, Odrick, 1, attacker);
        // Choice 1 forbids, for skills as for specials; choice 2 for skills, used next, keeps half
        // the MP.
        var bound = Fight(arena, Odrick, 1, attacker, (StrategyCategory.Skill, 1), (StrategyCategory.SpecialAtk, 1));
        var thrifty = Fight(arena, Odrick, 1, attacker, (StrategyCategory.Skill, 2));

        Assert.True(free.Specials > 0);
        Assert.Equal((0, 0), (bound.Strikes, bound.Specials));
        // Thrift must show on both sides: at least one strike, yet fewer than without the limit.
        Assert.InRange(thrifty.Strikes, 1, free.Strikes - 1);
    }

    /// <summary>
    /// The last two numbers are places in the list of enemies given to Begin: 0 is the boss, 2 is
    /// the one the leader locks. "Another" therefore leaves 1 and 3, one for each companion.
    /// </summary>
    [Theory]
    [InlineData(StrategyTargetType.Nearby, 1, 1)]
    [InlineData(StrategyTargetType.Same, 2, 2)]
    [InlineData(StrategyTargetType.Another, 1, 3)]
    [InlineData(StrategyTargetType.Boss, 0, 0)]
    public void The_others_choose_their_targets_as_they_were_told(StrategyTargetType choice, int one, int other)
    {
        using var arena = new Arena();
        arena.Lend(size: 3, first: 0, (StrategyCategory.Target, (int)choice));
        arena.Begin(BattleAutoMode.MANUAL,
            Place(Gloamhart, x: 7), Place(Hushling, x: -1), Place(Hushling, x: 4, z: 3), Place(Hushling, x: 2));
        AIManager.Instance!.IsPauseEnemy = true;
        arena.Hero.LockTargetObject(arena.Battle.Enemies[2].Ctrl!);
        arena.Step(10);

        // Leaves out the leader and sorts, since it is open which companion takes which enemy.
        Assert.Equal([one, other], arena.Party[1..].Select(member => member.TargetController!.SenderId).Order());
    }

    [Theory]
    [InlineData(StrategyTargetType.Another)]
    [InlineData(StrategyTargetType.Boss)]
    public void No_strategy_turns_the_player_away_from_whom_he_strikes(StrategyTargetType choice)
    {
        using var arena = new Arena();
        arena.Lend(size: 3, first: 0, (StrategyCategory.Target, (int)choice));
        arena.Begin(BattleAutoMode.MANUAL, Place(Gloamhart, x: 7), Place(Hushling, x: 1), Place(Hushling, x: 4, z: 3));
        AIManager.Instance!.IsPauseEnemy = true;
        var struck = arena.Battle.Enemies[1].Ctrl!;
        Toughen(struck);
        for (var frame = 0; frame < 90; frame++)
        {
            // Chosen anew in every frame and checked after the step, so even a single frame with
            // another target fails.
            arena.Hero.SelectAttackTarget(struck);
            arena.Step();
            Assert.Same(struck, arena.Hero.TargetController);
        }
    }

    [Fact]
    public void A_member_in_trouble_makes_way_for_a_buddy_who_is_strong_enough()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 6, level: 10, first: Suvi + 1);
        arena.Begin(BattleAutoMode.AUTO, Place(Mossback));
        Toughen(arena.Enemy);
        var team = arena.Battle.Party[1];
        AIManager.Instance!.IsPauseEnemy = true;
        // Nobody heals her.
        foreach (var unit in arena.Party) unit.Parameters.SetMpByRatio(0);

        team.Main.Ctrl!.Parameters.SetHpByRatio(0.15f);
        // One more than the buddy has, so for 6 seconds she must stay out although the member is
        // at 0.15 of her health.
        arena.Battle.RecommendCombatPower = team.Sub1.CombatPower + 1;
        arena.Test.Run(6);
        Assert.Same(team.Main, team.ActiveMember);

        // Now the two are equal, and that is enough for the exchange.
        arena.Battle.RecommendCombatPower--;
        arena.Until(() => team.ActiveMember == team.Sub1, "Nobody comes in", 10);
    }

    /// <summary>
    /// Three of a minute against one who only stands there; the second is watched, the third may be hurt.
    /// </summary>
    private Tally Fight(Arena arena, int fighter, float thirdsHp, params (StrategyCategory, int)[] choices)
    {
        // The party starts one place before the fighter, which makes the fighter Party[1], the one
        // watched below. The leader at 0 wouldn't do.
        arena.Lend(size: 3, first: fighter - 1, choices);
        arena.Begin(BattleAutoMode.AUTO, Place(Gloamhart));
        AIManager.Instance!.IsPauseEnemy = true;
        Toughen(arena.Enemy);
        arena.Party[2].Parameters.SetHpByRatio(thirdsHp);
        var (unit, tally) = (arena.Party[1], new Tally());
        // Nobody else may heal.
        foreach (var other in arena.Party.Except([unit])) other.Parameters.SetMpByRatio(0);
        // The enemy reports hits from the whole party; only those of the watched member are added.
        arena.Enemy.OnDamage += hit => tally.Dealt += hit.SenderId == unit.SenderId ? hit.DamageValue : 0;
        // 3600 frames are a minute. The state before is updated in the loop's header, so the
        // continue below doesn't skip it.
        for (var (frame, before) = (0, unit.UnitState); frame < 60 * 60; frame++, before = unit.UnitState)
        {
            arena.Step();
            // Counts only a change of state, so a skill that lasts 80 frames is one and not 80.
            if (unit.UnitState == before) continue;
            // Slot 1 counts as a strike and any other slot as help.
            if (unit.UnitState == UnitState.Special) tally.Specials++;
            else if (unit is { UnitState: UnitState.UseSkill, UseSkillSlotId: 1 }) tally.Strikes++;
            else if (unit.UnitState == UnitState.UseSkill) tally.Helps++;
        }
        output.WriteLine($"{string.Join(' ', choices)}: {tally}");
        arena.Test.Leave();
        return tally;
    }

    /// <summary>
    /// Being a record, it prints its counters by name in the test's output.
    /// </summary>
    private sealed record Tally
    {
        public int Dealt, Strikes, Helps, Specials;
    }
}
