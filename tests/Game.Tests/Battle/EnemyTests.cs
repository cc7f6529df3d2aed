/*
 * Fights battles against creatures and bosses from the shipped data and checks their attacks,
 * phases, weak points and the ways in which a stage is won. A test sets up an arena, either with
 * Duel or by lending a party and calling Begin, then gives orders or deals wounds and waits with
 * Until, which fails with its message if the condition doesn't come true in time. Hold, or the
 * pause of the AI, decides whether enemies act by themselves or only on the test's orders.
 * Playing, Bare and Suffer at the end translate what happens on the field into numbers: the attack
 * being played, the parts that can be hit, and the frames of warning and hit.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Effects;
using Tarnel.Master;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>The shipped creatures and bosses.</summary>
public sealed class EnemyTests(ITestOutputHelper output)
{
    /// <summary>
    /// The numbers are those in the names of the attack animations, so they serve both to order an
    /// attack and to recognise it through Playing. Fall isn't ordered here but awaited as the
    /// answer to a broken charge or a struck weak point.
    /// </summary>
    private const int Gather = 5, Fall = 6, HalfWake = 8;

    /// <summary>Frames that a player gets to see a warning and answer it.</summary>
    private const int Reaction = 20;

    /// <summary>Each attack with the distance at which it hits; below 0 is behind.</summary>
    public static TheoryData<long, (int Number, float Distance)[]> Attacks => new()
    {
        { Hushling, [(1, 1.1f), (2, 2.2f)] },
        { Mossback, [(1, 3.5f), (2, 5), (3, 1.3f)] },
        { Cinderwing, [(1, 4), (2, 3.5f)] },
        { Bramblekin, [(1, 1.1f), (2, 1.2f)] },
        { Rillspite, [(1, 4.5f), (2, 2)] },
        { Palewick, [(1, 5), (2, 1.2f)] },
        { Stillheron, [(1, 2), (2, 1)] },
        { Wickmole, [(1, 1.2f), (2, 4)] },
        { Numbell, [(1, 1.2f), (2, 1.8f)] },
        { PaleSexton, [(5, 1.2f), (5, 5), (11, 1.2f), (11, 5)] },
        { Undertow, [(5, 1.2f), (5, -1.2f)] },
        { Gloamhart, [(1, 2.5f), (2, 5), (3, 2.5f), (4, 5), (8, -2)] },
        { OldDrowse, [(1, 2.5f), (2, 2.5f), (3, 4), (4, 3.2f), (9, 1.8f), (9, -1.8f)] },
        { Snuffer, [(1, 2.6f), (2, 2), (3, 5), (4, 5), (10, 5)] },
    };

    /// <summary>
    /// Each attack is played twice from the same distance. Whoever stays must be hit at least 40
    /// frames after the warning, and whoever runs must not be hit at all. As the runner starts 20
    /// frames after the warning, he has at least 20 frames to get out.
    /// </summary>
    [Theory]
    [MemberData(nameof(Attacks))]
    public void An_attack_hits_who_stays_and_is_announced_early_enough_to_get_away(
        long enemyId, (int Number, float Distance)[] attacks)
    {
        using var arena = Duel(enemyId);
        // One arena serves the whole row of attacks, so both have to outlast all of them.
        Toughen(arena.Hero, arena.Enemy);
        foreach (var (number, distance) in attacks)
        {
            var (warned, hit) = Suffer(arena, number, distance, flees: false);
            output.WriteLine($"Attack {number} is announced in frame {warned} and hits in frame {hit}");
            // Both frames can be null, and a comparison with null is false. An attack that never
            // warns or never hits therefore fails here too.
            Assert.True(hit - warned >= 40, $"Attack {number} is announced in frame {warned} and hits in frame {hit}");
            Assert.True(Suffer(arena, number, distance, flees: true).Hit is null, $"Nobody escapes attack {number}");
        }
    }

    /// <summary>
    /// The charge has an HP of its own, BreakParam.HpMax. The first round deals exactly that much
    /// and breaks it, so the party stays unhurt; the second deals one less, and everybody is
    /// struck.
    /// </summary>
    [Theory]
    [InlineData(Gloamhart)]
    [InlineData(OldDrowse)]
    [InlineData(Snuffer)]
    public void A_charge_strikes_everybody_unless_it_is_broken(long bossId)
    {
        using var arena = Duel(bossId, size: 3);
        var (boss, party) = (arena.Enemy, arena.Party);
        arena.Face(6);

        arena.Attack(Gather);
        arena.Until(() => boss.BreakParam.IsChargeAction, "It doesn't charge");
        arena.Wound(boss, boss.BreakParam.HpMax);
        arena.Until(() => Playing(boss) == Fall, "It doesn't fall", 1);
        arena.Test.Run(2);
        // A slight blow while it lies there must not end its special state. Until it gets up, it
        // takes one and a half times the damage.
        arena.Wound(boss, 1);
        Assert.True(boss.BreakParam.IsSpecialKnockback);
        Assert.Equal(1.5f, Openness());
        arena.Until(() => boss.IsIdle, "It doesn't get up", 8);
        Assert.Equal(1, Openness());
        Assert.All(party, member => Assert.Equal(1, member.Parameters.CurrentHpRatio()));

        arena.Attack(Gather);
        arena.Until(() => boss.BreakParam.IsChargeAction, "It doesn't charge again");
        // One point short of breaking it.
        arena.Wound(boss, boss.BreakParam.HpMax - 1);
        arena.Until(() => boss.IsIdle, "The charge doesn't end", 12);
        // The charge has to hurt each member noticeably and still leave everybody alive.
        Assert.All(party, member => Assert.InRange(member.Parameters.CurrentHpRatio(), 0.3f, 0.85f));

        float Openness() =>
            boss.StatusEfficacyController.EfficacyValue(EfficacyStatusType.AllDamageCut, EfficacyValueType.Ratio);
    }

    [Fact]
    public void A_charge_that_another_attack_cuts_off_leaves_no_light_behind()
    {
        using var arena = Duel(OldDrowse);
        arena.Face(6);
        arena.Attack(Gather);
        arena.Until(() => arena.Enemy.BreakParam.IsChargeAction, "It doesn't charge");
        Assert.Single(Lights());

        // Ordered while the charge is running, so the charge gets neither to its blow nor to being
        // broken, and its clean-up has to happen on this third way out.
        arena.Attack(HalfWake);
        arena.Until(() => Playing(arena.Enemy) == HalfWake, "It doesn't wake", 1);
        Assert.Empty(Lights());
        Assert.False(arena.Enemy.BreakParam.IsChargeAction);

        // Picks out timeline effects with a DestroyTime of 0. They have no time of their own at
        // which they would go, so one that is left behind would stay.
        static IEnumerable<VfxManager.Vfx> Lights() =>
            VfxManager.Instance!.Playing.Where(vfx => vfx is { IsTimelineEffect: true, DestroyTime: 0 });
    }

    /// <summary>
    /// Both measures grow by their first value with each fall: once, twice, three times. The first
    /// fall comes from a broken charge and the second from plain down damage, and both have to
    /// count.
    /// </summary>
    [Fact]
    public void Old_Drowse_is_harder_to_fell_after_each_fall_however_he_came_by_it()
    {
        using var arena = Duel(OldDrowse);
        var boss = arena.Enemy;
        Toughen(boss);
        arena.Face(6);
        // Charge() doesn't only read a number: it starts a charge and returns in the middle of it.
        // The wound below breaks that very charge.
        var (first, charge) = (boss.Parameters.Current.DurabilityData.Down, Charge());

        arena.Wound(boss, boss.BreakParam.HpMax);
        arena.Until(() => boss.BreakParam.DownTime > 0, "He isn't broken", 5);
        arena.Until(() => boss.IsIdle, "He doesn't get up", 12);
        Assert.Equal((2 * first, 2 * charge), (boss.Parameters.Current.DurabilityData.Down, Charge()));

        // The comparison above has started another charge, which must be over before he can be
        // felled in the ordinary way.
        arena.Until(() => boss.IsIdle, "The charge doesn't end", 14);
        // Exactly his durability after the first fall, so this also shows that the doubled value
        // is the one in force.
        boss.AddDamage(new InstantDamage(1, boss.Position) { DownDamage = 2 * first });
        arena.Until(() => boss.UnitState == UnitState.Down, "He doesn't fall", 2);
        arena.Step();
        Assert.Equal(3 * first, boss.Parameters.Current.DurabilityData.Down);

        int Charge()
        {
            arena.Attack(Gather);
            arena.Until(() => boss.BreakParam.IsChargeAction, "He doesn't charge");
            return boss.BreakParam.HpMax;
        }
    }

    [Fact]
    public void Whoever_Old_Drowse_sits_down_on_does_him_good()
    {
        using var arena = Duel(OldDrowse);
        Toughen(arena.Hero);
        // At half of his health there is room for a gain. The attack is first played against a
        // hero who escapes, to show that the gain comes from the hit and not from the attack
        // itself.
        arena.Enemy.Parameters.SetHpByRatio(0.5f);
        var health = arena.Enemy.Parameters.CurrentHp;
        Suffer(arena, 9, distance: 1.8f, flees: true);
        Assert.Equal(health, arena.Enemy.Parameters.CurrentHp);
        Suffer(arena, 9, distance: 1.8f, flees: false);
        Assert.True(arena.Enemy.Parameters.CurrentHp > health);
    }

    [Fact]
    public void Two_bosses_in_one_place_part_and_a_small_enemy_moves_neither()
    {
        using var arena = new Arena();
        arena.Test.LendParty(1, level: 10);
        // Two bosses on exactly the same spot, where there is no direction between them in which
        // to part.
        arena.Begin(BattleAutoMode.MANUAL, Place(Gloamhart, x: 4), Place(Gloamhart, x: 4), Place(Hushling, x: 8));
        arena.Hold();
        UnitController[] enemies = [.. arena.Battle.Enemies.Select(enemy => enemy.Ctrl!)];
        arena.Test.Run(3);
        var apart = enemies[0].Position;
        Assert.True(Vector3.Distance(apart, enemies[1].Position) > 0.8f);

        // Puts the small one right into the boss. The comparison afterwards is exact, so not even
        // a slight push is allowed.
        Put(enemies[2], apart, Direction.Left);
        arena.Test.Run(1);
        Assert.Equal(apart, enemies[0].Position);
    }

    [Fact]
    public void A_broken_boss_that_dies_stays_on_the_ground()
    {
        using var arena = Duel(Gloamhart);
        var boss = arena.Enemy;
        arena.Face(6);
        arena.Attack(Gather);
        arena.Until(() => boss.BreakParam.IsChargeAction, "It doesn't charge");
        arena.Wound(boss, boss.BreakParam.HpMax);
        arena.Until(() => Playing(boss) == Fall, "It doesn't fall", 1);
        arena.Test.Run(2);
        arena.Wound(boss, boss.Parameters.CurrentHp);
        arena.Until(() => boss.UnitState == UnitState.Dead, "It doesn't die", 1);
        arena.Step(2);
        var death = boss.TimelineAnimator.CurrentAnimation!;
        // It lies on the ground already, so two frames after its death it has to be in the last
        // clip and must not get up to fall once more.
        Assert.Equal(death.ClipCount - 1, death.CurrentClipIndex());
    }

    /// <summary>
    /// Soft and hard are the distances at which the hero meets the weak point or the rest of the
    /// body; below 0 he strikes from behind. Old Drowse has the same distance for both, because his
    /// weak point is bare only during the attack given last. For the others that number is 0 and
    /// nothing is ordered.
    /// </summary>
    [Theory]
    [InlineData(Gloamhart, -1.8f, 2.2f, 0)]
    [InlineData(Snuffer, -1.6f, 1.6f, 0)]
    [InlineData(OldDrowse, 2, 2, Gather)]
    public void A_weak_point_takes_half_as_much_again_and_enough_of_that_brings_the_boss_down(
        long bossId, float soft, float hard, int bares)
    {
        using var arena = Duel(bossId, first: 1);
        var boss = arena.Enemy;
        List<float> parts = [];
        boss.OnDamage += hit => parts.Add(hit.DamageRatio);

        Strike(hard);
        if (bares > 0) arena.Attack(bares);
        Strike(soft);
        // Exactly two entries: each blow lands once, the first without an addition and the second
        // with half as much again.
        Assert.Equal([0, 0.5f], parts);

        arena.Until(() => boss.IsIdle, "It doesn't come to rest");
        Toughen(arena.Hero);
        // Books an eighth of its life on the weak point without a blow. The AI answers to that, so
        // it is let go only now; before, it would have disturbed the two measured strikes.
        boss.AddReceivedDamage(boss.EnemyData!.WeakPointDamageId, boss.Parameters.MaxHp / 8);
        AIManager.Instance!.IsPauseEnemy = false;
        arena.Until(() => Playing(boss) == Fall, "It doesn't stumble", 10);

        void Strike(float distance)
        {
            arena.Face(distance);
            arena.Hero.AddStateCommand(UnitState.Attack);
            // The hero is still idle until he has taken the order. Without these frames the wait
            // below would be over before the blow begins.
            arena.Step(2);
            arena.Until(() => arena.Hero.IsIdle, "The blow doesn't end");
        }
    }

    /// <summary>
    /// Each share of health is held for 60 * 70 frames while the AI chooses freely. A phase passes
    /// if it brings at least two numbers not seen before and a mode not seen before. Playing gives
    /// 0 between attacks, so in the first phase that 0 is one of the two.
    /// </summary>
    [Theory]
    [InlineData(Gloamhart, new[] { 1, 0.5f }, AttributeType.Water)]
    [InlineData(OldDrowse, new[] { 1, 0.4f }, AttributeType.Wind)]
    [InlineData(Snuffer, new[] { 1, 0.65f, 0.3f }, AttributeType.Light)]
    public void Each_phase_brings_new_attacks_and_the_last_a_new_weakness(
        long bossId, float[] phases, AttributeType element)
    {
        using var arena = Duel(bossId, size: 3);
        var boss = arena.Enemy;
        // Taken before the fight, to be compared with the rate in the last phase; a higher rate
        // means more damage from this element.
        var before = boss.GetAttributeTypeDamageRate(element);
        var (seen, modes) = (new HashSet<int>(), new HashSet<AIMode.Mode>());
        Toughen(arena.Party);
        AIManager.Instance!.IsPauseEnemy = false;
        foreach (var share in phases)
        {
            var known = seen.Count;
            for (var frame = 0; frame < 60 * 70; frame++, arena.Step())
            {
                // Nobody strikes back, and some of its attacks do it good.
                if (boss.Parameters.CurrentHpRatio() > share) boss.Parameters.SetHpByRatio(share);
                seen.Add(Playing(boss));
            }
            output.WriteLine($"{boss.AIController!.CurrentAIMode}: {string.Join(' ', seen)}");
            Assert.True(
                seen.Count >= known + 2 && modes.Add(boss.AIController.CurrentAIMode), $"Nothing new at {share}");
        }
        Assert.True(boss.GetAttributeTypeDamageRate(element) > before);
    }

    [Fact]
    public void Old_Drowse_calls_hushlings_back_and_they_flee_when_he_falls()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Place(OldDrowse), Place(Hushling, x: 5, z: 2, summonGroup: 1),
            Place(Hushling, x: -5, summonGroup: 1), Place(Palewick, x: 6, summonGroup: 2));
        var (boss, enemies) = (arena.Enemy, arena.Battle.Enemies);
        // Only the boss has to die for a win, so the followers can be alive when he falls and have
        // to flee.
        arena.Battle.StageClearCondition = StageClearCondition.KillBossEnemy;
        Toughen(arena.Hero);
        // Those with a summon group are in the list from the beginning but have no health yet, so
        // only the boss counts.
        Assert.Equal(1, Present());

        for (var round = 1; round <= 2; round++)
        {
            arena.Until(() => Present() == 3, "Nobody comes", 90);
            arena.Until(() => enemies[1].Ctrl!.UnitState == UnitState.Attack, "They don't fight");
            // The same two entries are used again in the second round, and their count of
            // appearances goes up.
            Assert.Equal(round, enemies[1].StageEnemyData.AppearCount);
            foreach (var called in enemies[1..3]) arena.Wound(called.Ctrl!, called.CurrentHp);
        }
        // Low enough for the phase in which he calls the second group, the palewick at index 3.
        boss.Parameters.SetHpByRatio(0.4f);
        // Waits until it has finished appearing, so that the boss dies with a follower who is
        // really in the fight.
        arena.Until(() => enemies[3] is { CurrentHp: > 0, Ctrl.UnitState: not UnitState.Appear }, "Nothing worse comes");
        arena.Wound(boss, boss.Parameters.CurrentHp);

        arena.Until(() => arena.Battle.IsWin && !enemies.Exists(enemy => enemy.IsActive), "The field isn't cleared");
        Assert.True(enemies[3].Ctrl!.IsEscaped);

        int Present() => enemies.Count(enemy => enemy.CurrentHp > 0);
    }

    /// <summary>
    /// The deeds add up. After each one, exactly the conditions met so far may report a win, which
    /// shows both that a condition is met in time and that none is met too early.
    /// </summary>
    [Fact]
    public void Each_condition_of_a_stage_is_met_by_its_own_deed()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Place(OldDrowse), Place(Gloamhart, x: 8), Place(Hushling, x: 5, z: 2));
        arena.Hold();
        var (battle, hero) = (arena.Battle, arena.Hero);
        (battle.DisableBattleFinish, battle.StageClearConditionValue) = (true, 3050);
        var units = battle.Enemies.ConvertAll(enemy => enemy.Ctrl!);
        List<StageClearCondition> met = [];
        (Action Deed, StageClearCondition Meets)[] deeds =
        [
            (() => hero.Parameters.SetHpByRatio(0.3f), StageClearCondition.PlayerCharacterHpRatio),
            (() => units[..2].ForEach(boss => boss.Parameters.SetHpByRatio(0.3f)), StageClearCondition.BossHpRatio),
            (() => arena.Wound(units[0], 999_999), StageClearCondition.KillAnyBossEnemy),
            (() => arena.Wound(units[1], 999_999), StageClearCondition.KillBossEnemy),
            (() => arena.Wound(units[2], 999_999), StageClearCondition.KillAllEnemy),
        ];
        foreach (var (deed, meets) in deeds)
        {
            deed();
            met.Add(meets);
            // Sets each condition in turn and asks the same battle about it. Both sides are
            // sorted, so the order of the enum doesn't matter.
            Assert.Equal(met.Order(), Enum.GetValues<StageClearCondition>().Where(condition =>
            {
                battle.StageClearCondition = condition;
                return battle.IsWin;
            }).Order());
        }
    }

    [Fact]
    public void A_boss_marks_whom_it_is_after()
    {
        using var arena = Duel(Gloamhart, size: 3);
        var (boss, party) = (arena.Enemy, arena.Party);
        // Goes back to the first target at the end, so the sign must also return to somebody it
        // has already left.
        foreach (var target in new[] { party[1], party[2], party[1] })
        {
            boss.SetTargetObject(target);
            arena.Test.Run(0.5f);
            // Single demands that there is one sign only, however often the target changes.
            var sign = VfxManager.Instance!.Playing.Single(vfx => vfx.VfxData.MasterEffectId % 1000 == 139).VfxInstance!;
            Assert.True(sign.IsPlaying);
            // The first point belongs to the boss and the other two to the target.
            Assert.Equal([boss, target, target],
                sign.BindPoints.Select(point => point.Target!.Object.GetAbove<UnitController>()));
        }
        arena.Wound(boss, 999_999);
        arena.Test.Run(1);
        Assert.False(ShowsWhomItIsAfter());
    }

    /// <summary>
    /// An effect may still be among the playing ones when nothing of it can be seen any more. What
    /// counts is therefore whether its particles of this name are still there.
    /// </summary>
    private static bool ShowsWhomItIsAfter() => VfxManager.Instance!.Playing.Any(vfx =>
        vfx.VfxData.MasterEffectId % 1000 == 139
        && vfx.VfxInstance!.Object.GetBelow<Particles>().Any(specks => specks.On == "hatetarget1" && specks.Count > 0));

    [Fact]
    public void A_bramblekin_hides_a_palewick_mends_and_a_shaken_mossback_takes_half()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10, first: 1);
        arena.Begin(
            BattleAutoMode.MANUAL, Place(Mossback), Place(Bramblekin, x: 7, z: 3), Place(Palewick, x: 6, z: -2));
        var (mossback, bush) = (arena.Enemy, arena.Battle.Enemies[1].Ctrl!);
        Toughen(arena.Hero);
        arena.Test.Run(2);
        Assert.True(bush is { IsMimicry: true, StatusVisible: false });
        arena.Until(() => bush is { IsMimicry: false, StatusVisible: true }, "It never shows itself", 8);

        mossback.Parameters.SetHpByRatio(0.3f);
        // The hero gives no help, so a rise above 0.3 has to come from the palewick.
        arena.Until(() => mossback.Parameters.CurrentHpRatio() > 0.3f, "Nobody mends it");

        arena.Until(() => mossback.IsIdle, "It doesn't rest");
        // One point of damage with a great deal of knock-back shakes it and leaves its life almost
        // as it was.
        mossback.AddDamage(new InstantDamage(1, default) { KnockBackDamage = 999 });
        arena.Until(() => mossback.UnitState == UnitState.Guard, "It doesn't draw in", 8);
        // The parts are switched a little after the state changes. While it is drawn in, only part
        // 5 can be hit; when it comes out, 1 and 2 can.
        arena.Step(3);
        Assert.Equal([5], Bare(mossback));
        arena.Until(() => mossback.UnitState == UnitState.Attack, "It doesn't come out", 4);
        Assert.Equal([1, 2], Bare(mossback));
    }

    /// <summary>
    /// The parts that can be hit tell its posture: 5 while it stands on guard, 4 while its beak is
    /// stuck after the stab, and 1 once it is free.
    /// </summary>
    [Fact]
    public void A_heron_that_is_struck_while_it_stands_stabs_and_has_its_neck_out_until_its_beak_is_free()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Place(Stillheron));
        var (heron, hero) = (arena.Enemy, arena.Hero);
        Toughen(hero, heron);
        arena.Until(() => heron.UnitState == UnitState.Guard, "It doesn't stand still");
        arena.Step(3);
        Assert.Equal([5], Bare(heron));
        // A single point is enough; the answer depends on being struck, not on the size of the
        // wound.
        arena.Wound(heron, 1);
        arena.Until(() => Playing(heron) == 1, "It doesn't mind", 0.5f);
        arena.Until(() => Bare(heron).SequenceEqual([4]), "Its beak isn't stuck", 2);
        arena.Until(() => Bare(heron).SequenceEqual([1]), "Its beak stays stuck", 3);
    }

    [Fact]
    public void Nothing_reaches_a_mole_below_the_ground_and_it_comes_up_where_its_target_stood()
    {
        using var arena = Duel(Wickmole);
        var (mole, hero) = (arena.Enemy, arena.Hero);
        arena.Face(4);
        // Noted before the order, because the mole has to come to the place where the hero was
        // then. A distance of up to 0.4 is accepted.
        var place = hero.Position;
        arena.Attack(2);
        arena.Until(() => mole.IgnoreTarget, "It doesn't dig", 2);
        Assert.Empty(Bare(mole));
        arena.Until(() => hero.IsInsidePrediction(), "Nobody is warned", 3);
        Assert.InRange(Vector3.Distance(place, mole.Position), 0, 0.4f);
        arena.Until(() => !mole.IgnoreTarget, "It doesn't come up", 2);
        Assert.Equal([1], Bare(mole));
        arena.Until(() => mole.IsIdle, "It doesn't rest", 5);
    }

    /// <summary>
    /// The three get their orders at frames 1, 30 and 60, 59 frames apart in all, and yet their
    /// warnings may differ by no more than 4 frames.
    /// </summary>
    [Fact]
    public void When_one_bell_tolls_all_that_swing_toll_with_it()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Place(Numbell), Place(Numbell, x: 4, z: 2), Place(Numbell, x: 5, z: -2));
        arena.Hold();
        var bells = arena.Battle.Enemies.ConvertAll(enemy => enemy.Ctrl!);
        int[] frames = [0, 0, 0];
        for (var frame = 1; frame < 400; frame++)
        {
            // Dividing whole numbers turns the frames 1, 30 and 60 into the indices 0, 1 and 2.
            if (frame is 1 or 30 or 60) bells[frame / 30].AddStateCommand(UnitState.Attack, false, 2, 0, StateCommand.AllClips);
            arena.Step();
            for (var i = 0; i < 3; i++)
            {
                // Keeps the first frame in which the warning is visible. A bell that never warns
                // stays at 0 and fails the comparison of the largest and the smallest below.
                if (frames[i] == 0 && bells[i].Prediction!.IsActiveSelf) frames[i] = frame;
            }
        }
        Assert.InRange(frames[0], 150, 250);
        Assert.InRange(frames.Max() - frames.Min(), 0, 4);
    }

    [Fact]
    public void Enemies_that_share_a_life_lose_it_together()
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        var places = new[] { Place(Hushling), Place(Hushling, x: 6), Place(Hushling, x: 5, z: 2) };
        // Only the first two share a group; the third is there to show that it isn't touched.
        places[0].enemySyncGroupId = places[1].enemySyncGroupId = 1;
        arena.Begin(BattleAutoMode.MANUAL, places);
        arena.Hold();
        var units = arena.Battle.Enemies.ConvertAll(enemy => enemy.Ctrl!);
        var full = units[2].Parameters.MaxHp;
        arena.Wound(units[0], 50);
        arena.Wound(units[1], 30);
        // 50 and 30 were dealt to different bodies, and each of the two has lost 80.
        Assert.Equal([full - 80, full - 80, full], units.Select(unit => unit.Parameters.CurrentHp));
        // Struck at the second one, while the wait below looks at the first.
        arena.Wound(units[1], full);
        arena.Until(() => arena.Battle.Enemies[0].StageEnemyData.IsDefeated, "The other lives on", 3);
        Assert.Equal(full, units[2].Parameters.CurrentHp);
    }

    [Fact]
    public void A_boss_who_is_to_be_worn_down_lives_and_counts_as_beaten()
    {
        using var arena = Duel(Gloamhart);
        var (battle, boss) = (arena.Battle, arena.Enemy);
        (battle.StageClearCondition, battle.StageClearConditionValue) = (StageClearCondition.BossHpRatio, 2000);
        arena.Wound(boss, boss.Parameters.MaxHp / 2);
        Assert.False(battle.IsWin);
        arena.Wound(boss, 999_999);
        Assert.Equal((1, true), (boss.Parameters.CurrentHp, battle.IsWin));
        // Being counted as beaten comes later than the win, and it doesn't need his death.
        arena.Until(() => battle.Enemies[0].StageEnemyData.IsDefeated, "He isn't counted", 12);
        Assert.True(boss.IsAlive);
    }

    [Theory]
    [InlineData(UnitState.Attack)]
    [InlineData(UnitState.Down)]
    public void Who_has_given_in_breaks_off_his_blow_or_gets_up_and_shows_it_before_anybody_cheers(UnitState before)
    {
        const long frozenHart = 5008003, rimeling = 5001003;
        using var arena = new Arena();
        arena.Test.LendParty(size: 3, level: 30);
        arena.Begin(BattleAutoMode.MANUAL, Place(frozenHart), Place(rimeling, x: 2, z: 1));
        var (battle, boss, follower) = (arena.Battle, arena.Enemy, arena.Battle.Enemies[1].Ctrl!);
        (battle.StageClearCondition, battle.StageClearConditionValue) = (StageClearCondition.BossHpRatio, 1100);
        // Cheering belongs to the end of the last wave, and the test waits for it.
        battle.IsLastWave = true;
        Toughen(arena.Party);
        arena.Until(() => boss.UnitState == UnitState.Attack, "He doesn't strike");
        // Forced, as he is in the middle of a blow and would otherwise not have to obey.
        if (before == UnitState.Down) boss.AddStateCommand(new StateCommand(before) { IsForceChange = true });
        arena.Until(() => boss.UnitState == before, "He doesn't fall", 1);
        // Places the hero on the far side of the boss, where the boss would hide him. The check of
        // the depth at the end can pass only if he has moved to the other side.
        arena.Hero.SetPosition(boss.Position + Vector3.UnitZ);
        arena.Wound(boss, boss.Parameters.MaxHp);
        // Taken at the moment when he gives in. An attack that was already on its way must not
        // cost the party anything after that.
        var health = arena.Party.Sum(unit => unit.Parameters.CurrentHp);

        // Attack 10 is how he shows that he has given in. Nobody may have cheered when it begins.
        arena.Until(() => Playing(boss) == 10, "He keeps his ice", 4);
        Assert.DoesNotContain(arena.Party, unit => unit.HasCheered);
        arena.Until(() => arena.Hero.HasCheered, "Nobody cheers", 4);

        Assert.Equal(health, arena.Party.Sum(unit => unit.Parameters.CurrentHp));
        Assert.Equal((true, true), (boss.IsAlive, follower.IsEscaped));
        arena.Step(60);
        Assert.All(arena.Party, unit => Assert.True(unit.Position.Z < boss.Position.Z, "He hides who has won"));
        Assert.False(ShowsWhomItIsAfter());
    }

    /// <summary>Also where a companion strikes in the same moment.</summary>
    [Theory]
    [InlineData(StageClearCondition.BossHpRatio, 0.201f, 1)]
    [InlineData(StageClearCondition.KillBossEnemy, 1, 999_999)]
    public void A_boss_whom_an_element_attack_brings_to_his_end_counts_as_beaten_by_it(
        StageClearCondition end, float health, int lastBlow)
    {
        using var arena = Duel(Gloamhart);
        // The result belongs to the quest and not to the battle; the flag read at the end is set
        // there.
        var (battle, boss, result) = (arena.Battle, arena.Enemy, arena.Test.Quest.BattleResultData);
        (battle.StageClearCondition, battle.StageClearConditionValue) = (end, 2000);
        boss.Parameters.SetHpByRatio(health);
        var before = boss.Parameters.CurrentHp;
        arena.Face(2);
        // The special attack needs full elements, and collecting them in the fight would take
        // long.
        BattleSwitches.Do(BattleSwitches.Deed.FillElements);
        arena.Hero.TryUseMagicSpecial();
        arena.Until(() => boss.Parameters.CurrentHp < before, "It doesn't hurt him", 12);
        Assert.True(boss.IsAlive);
        // The element attack has struck but hasn't felled him yet when this blow comes in between.
        // In the first case he starts at 0.201, just above his limit, and 1 point is added; in the
        // second the blow itself is deadly. Both have to be put down to the element attack.
        arena.Wound(boss, lastBlow);
        arena.Until(() => battle.Enemies[0].StageEnemyData.IsDefeated, "He isn't counted", 12);
        Assert.True(result.IsDefeatBossWithElementAttack);
    }

    /// <summary>Also to one who lies on the ground just then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_elder_hands_on_his_office_with_the_crook_that_shows_it(bool liesDown)
    {
        const long elderSexton = 5006004, youngSexton = 5006005;
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        var (first, second) = (Place(elderSexton), Place(youngSexton, x: 5, z: 2));
        (first.bossPriority, second.bossPriority) = (1, 2);
        arena.Begin(BattleAutoMode.MANUAL, first, second);
        var (elder, young) = (arena.Enemy, arena.Battle.Enemies[1].Ctrl!);
        Toughen(arena.Hero);
        Assert.Equal((true, false, true), (HasCrook(elder), HasCrook(young), arena.Battle.IsFirstPriorityBoss(elder)));
        elder.Parameters.SetHpByRatio(0.4f);
        arena.Until(() => Playing(elder) == 8, "He keeps it");
        if (liesDown) young.AddStateCommand(new StateCommand(UnitState.Down) { IsForceChange = true });
        // The office changes hands before the crook does, so the two are awaited one after the
        // other.
        arena.Until(() => arena.Battle.IsFirstPriorityBoss(young), "He keeps it");
        arena.Until(() => HasCrook(young), "Nobody takes it", 8);
        Assert.False(HasCrook(elder));

        // Both calls of Single demand that a sexton has exactly one switcher with exactly one
        // part, so the crook can't be mistaken for something else.
        static bool HasCrook(EnemyUnitController sexton) =>
            sexton.Object.GetBelow<PartsSwitcher>().Single().PartsObjects.Single().ActiveSelf;
    }

    /// <summary>The last one gives in at 30 %, and before that he freezes over.</summary>
    [Theory]
    [InlineData(5002003, 4)]
    [InlineData(Gloamhart, 7)]
    [InlineData(5008003, 7)]
    public void Who_is_held_at_a_threshold_gets_up_and_ends_that_part_at_once_however_often_he_is_struck(
        long bossId, int turn)
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Place(bossId));
        var boss = arena.Enemy;
        Toughen(arena.Hero);
        // LeastHp is the floor below which he can't be wounded, and his AI sets it only after it
        // has begun. A blow before that would go through.
        arena.Until(() => boss.AIController!.LeastHp > 0, "He doesn't begin");
        boss.AddStateCommand(new StateCommand(UnitState.Down) { IsForceChange = true });
        arena.Until(() => boss.UnitState == UnitState.Down, "He doesn't fall", 1);
        // Would leave him 1 point if there were no floor. He is held at the floor instead, while
        // he lies on the ground.
        arena.Wound(boss, boss.Parameters.MaxHp - 1);
        Assert.True(boss.IsHeld);
        // Ten blows in 140 frames. They must neither keep him down nor throw him back out of the
        // attack with which he ends this part.
        for (var blow = 0; blow < 10; blow++)
        {
            arena.Wound(boss, 100);
            arena.Step(14);
        }
        Assert.Equal((UnitState.Attack, turn), (boss.UnitState, Playing(boss)));
    }

    /// <summary>However hard the blow: who goes for the young one first sees it too.</summary>
    [Fact]
    public void An_elder_hands_on_his_office_as_soon_as_the_young_one_is_struck()
    {
        const long elderSexton = 5006004, youngSexton = 5006005;
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        // No priorities are given here, unlike where the elder is worn down himself.
        arena.Begin(BattleAutoMode.MANUAL, Place(elderSexton), Place(youngSexton, x: 5, z: 2));
        var (elder, young) = (arena.Enemy, arena.Battle.Enemies[1].Ctrl!);
        Toughen(arena.Hero);
        arena.Test.Run(3);
        // Meant to leave 1 point, but the floor stops it at about 0.4. This alone has to make the
        // elder hand on his office, as his own health is still full at the end.
        arena.Wound(young, young.Parameters.CurrentHp - 1);
        Assert.InRange(young.Parameters.CurrentHpRatio(), 0.35f, 0.45f);
        arena.Until(() => Playing(elder) == 8, "He keeps it", 8);
        arena.Until(() => Playing(young) == 9, "Nobody takes it", 8);
        // With the floor at 0 the young one can be beaten; before that he has to have taken the
        // office with attack 9.
        arena.Until(() => young.AIController!.LeastHp == 0, "He can't be beaten", 8);
        Assert.Equal(1, elder.Parameters.CurrentHpRatio());
    }

    /// <summary>As when a party gets up again that had felled the elder before it fell.</summary>
    [Fact]
    public void A_young_sexton_to_whom_nobody_can_hand_on_anything_can_be_beaten()
    {
        using var arena = Duel(5006005);
        var young = arena.Enemy;
        Toughen(arena.Hero);
        AIManager.Instance!.IsPauseEnemy = false;
        arena.Until(() => young.AIController!.LeastHp > 0, "He doesn't fight");
        // The same blow is dealt twice. Here the floor catches it; below, after the floor has gone
        // without any elder to lift it, it brings him down to 1.
        arena.Wound(young, young.Parameters.CurrentHp - 1);
        arena.Until(() => young.AIController!.LeastHp == 0, "He waits for ever");
        arena.Wound(young, young.Parameters.CurrentHp - 1);
        Assert.Equal(1, young.Parameters.CurrentHp);
    }

    [Fact]
    public void Of_bosses_with_the_same_priority_the_last_one_counts_in_the_fight_and_the_first_is_shown_before_it()
    {
        const long elderSexton = 5006004, youngSexton = 5006005;
        using var arena = new Arena();
        StageEnemyData[] bosses = [Place(elderSexton), Place(youngSexton, x: 5, z: 2)];
        arena.Begin(BattleAutoMode.MANUAL, bosses);
        // Two rules for the same pair: in the battle the last of equals is first in rank, while
        // the preview shows the path of the first.
        Assert.Equal(youngSexton, arena.Battle.GetFirstPriorityBoss()?.EnemyId);
        var loader = arena.Test.Game.Get<EnemyLoader>();
        Assert.Equal([loader.GetAssetPath(elderSexton)],
            loader.GetPreview([new StageEnemies { stageEnemyDatas = [.. bosses] }]).Paths);
    }

    [Fact]
    public void A_boss_is_heard_as_it_enters_and_a_wave_that_joins_the_fight_is_not()
    {
        using var arena = new Arena();
        HashSet<FenwaSoundHandler> heard = [];
        // Collects in every frame, because a sound may be over before the test looks. It is
        // registered before Begin, or the entrance would be missed.
        arena.Test.World.On(FramePhase.Streams, () =>
            heard.UnionWith(SoundManager.Instance.Module.GetActiveSources().Select(source => source.Handle!)));
        arena.Begin(BattleAutoMode.MANUAL, Place(Gloamhart), Place(Hushling, x: 6, summonGroup: 1));
        string[] entrance = ["BTL_SYS_LAND02", "ENEMY_GLOAMHART_ATTACK"];
        Assert.Equal(entrance, Told());

        arena.Hold();
        // Forgets the entrance, so that only what the joining wave brings is left to be found.
        heard.Clear();
        arena.Test.Game.Await(arena.Battle.Enemies[1].AppearAsync());
        Assert.Empty(Told());

        // Takes only the voices of enemies and the landing sounds, and sorts them, which is why
        // the expected list is in alphabetical order and not in the order of hearing.
        string[] Told() => [.. from sound in heard
            let cue = sound.soundKey
            where cue.StartsWith("ENEMY_", StringComparison.Ordinal) || cue.StartsWith("BTL_SYS_LAND", StringComparison.Ordinal)
            orderby cue
            select cue];
    }

    /// <summary>
    /// The cases name the chapter, the stage counted from 1, and the attack number of the leader's
    /// entrance.
    /// </summary>
    [Theory]
    [InlineData(210010001201, 6, 4)]
    [InlineData(210010001202, 6, 10)]
    [InlineData(210010001103, 5, 7)]
    [InlineData(210010001202, 5, 7)]
    [InlineData(210010001302, 5, 4)]
    public void A_leader_of_a_new_kind_shows_itself_once_and_not_for_long(long chapterId, int stage, int entrance)
    {
        using var test = new TestBattle();
        test.LendParty(size: 6, level: 20);
        test.Enter(chapterId);
        // The quest counts its stages from 0.
        test.Quest.GoToStage(stage - 1);
        test.Quest.AutoMode = BattleAutoMode.AUTO;
        test.Reach("Playing");
        var leader = test.Battle.Enemies[0].Ctrl!;
        // The party fights by itself here and could otherwise kill the leader within the 15
        // seconds that are watched.
        Toughen(leader);
        List<int> began = [];
        var seen = 0;
        for (var frame = 0; frame < 60 * 15; frame++)
        {
            var before = Playing(leader);
            test.World.Step(draw: false);
            if (Playing(leader) != entrance) continue;
            // Only the change into the entrance is noted, so a long entrance counts once and a
            // repeated one twice. Single below rejects the second.
            if (before != entrance) began.Add(frame);
            // Counts the frames in which the entrance plays and a director has the camera at the
            // same time. Between 60 and 90 of them are allowed.
            if (VirtualCameraManager.Instance!.Directors.Count > 0) seen++;
        }
        Assert.InRange(Assert.Single(began), 0, 60 * 4);
        Assert.InRange(seen, 60, 90);
        test.AssertNoErrors();
    }

    [Fact]
    public void A_crier_loses_patience_at_half_its_life_though_one_blow_follows_the_other()
    {
        const long frostCrier = 5001004;
        using var arena = new Arena();
        arena.Test.LendParty(size: 1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Place(frostCrier), Place(Hushling, x: 6), Place(Hushling, x: 6, z: 2));
        var crier = arena.Enemy;
        Toughen(arena.Hero, crier);
        arena.Test.Run(3);
        crier.Parameters.SetHpByRatio(0.5f);
        // Strikes every 15 frames with heavy knock-back, so it hardly gets a quiet moment. Within
        // 240 frames it must still come to attack 6.
        for (var frame = 0; frame < 240 && Playing(crier) != 6; frame++)
        {
            if (frame % 15 == 0) crier.AddDamage(new InstantDamage(1, default) { KnockBackDamage = 999 });
            arena.Step();
        }
        Assert.Equal(6, Playing(crier));
        // The attack has to lead into the new mode and not just be played.
        arena.Until(() => crier.AIController!.CurrentAIMode == AIMode.Mode.MODE_1, "It forgets why", 5);
    }

    /// <summary>
    /// The ids of the parts that are active at the moment and can be hit. An empty list means that
    /// nothing can reach the enemy.
    /// </summary>
    private static long[] Bare(EnemyUnitController enemy) =>
        [.. enemy.DamageTriggers.Where(part => part.Object.IsActive).Select(part => part.MasterDamageId)];

    /// <summary>
    /// Takes the number behind "Battle_Attack" in the animation's id: an id that ends in
    /// "Battle_Attack06" gives 6. No animation, another name or something behind it that isn't a
    /// number gives 0.
    /// </summary>
    private static int Playing(EnemyUnitController enemy) =>
        enemy.TimelineAnimator.CurrentAnimation?.Id.Split("Battle_Attack") is [_, var number]
            && int.TryParse(number, out var read)
            ? read
            : 0;

    /// <summary>A patch, a sign, a landing mark or a bullet that is still on its way warns.</summary>
    private static (int? Warned, int? Hit) Suffer(Arena arena, int number, float distance, bool flees)
    {
        var (hero, enemy, bullets) = (arena.Hero, arena.Enemy, BulletSpawner.Instance!);
        // Effects left by the attack before could change this one. He must also be idle and not
        // invincible, or he would neither run nor lose health.
        hero.ClearEfficacyGroup();
        arena.Until(() => hero is { IsIdle: true, IsInvincible: false }, "The hero doesn't recover");
        arena.Face(distance, depth: 0.05f);
        var (hp, warned, hit) = (hero.Parameters.CurrentHp, default(int?), default(int?));
        arena.Attack(number);
        // The enemy is still idle until it takes the order, so the first three frames run in any
        // case. Bullets can outlive the attack, and the round isn't over before the last one has
        // gone.
        for (var frame = 0; frame < 3 || !enemy.IsIdle || bullets.Bullets.Count > 0; frame++)
        {
            Assert.True(frame < 900, $"Attack {number} doesn't end");
            arena.Step();
            // Only the first frame of the warning and of the loss is kept.
            if (hero.IsInsidePrediction() || bullets.Bullets.Count > 0) warned ??= frame;
            if (hero.Parameters.CurrentHp < hp) hit ??= frame;
            // Into the depth, and once the floor ends there, past the enemy.
            if (flees && frame >= warned + Reaction)
            {
                // Warned in frame 30, he runs into the depth from frame 50 to 85 and sideways from
                // 86. As long as there is no warning the comparison with null is false, and he
                // stands still.
                hero.AddMoveCommand(true, hero.RunSpeed, frame < warned + Reaction + 36 ? new(0, 0, 1) : new(1, 0, 0));
            }
        }
        // A hit of null means that his health never fell, which is what the caller wants to see of
        // someone who flees.
        return (warned, hit);
    }
}
