using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Master.EfficacyAilmentType;
using static Tarnel.Master.EfficacyValueType;
using Common = Tarnel.Master.EfficacyCommonType;
using Status = Tarnel.Master.EfficacyStatusType;

namespace Tarnel.Tests.Battle;

public sealed class EfficacyTests
{
    private long _lastId = 9000;

    [Fact]
    public void Slot_zero_stacks_other_slots_keep_their_strongest_and_groups_multiply()
    {
        using var ring = new Sparring();
        var statuses = ring.Foe.StatusEfficacyController;
        (float Expected, (int Group, int Slot, EfficacyValueType Type, int Value)[] Held)[] cases =
        [
            (130, [(1, 0, Ratio, 12000), (1, 0, Ratio, 11000)]),
            (120, [(1, 1, Ratio, 12000), (1, 1, Ratio, 11000)]),
            (70, [(1, 1, Ratio, 12000), (1, 1, Ratio, 7000)]),
            (120, [(1, 1, Ratio, 12000), (1, 1, Ratio, 8000)]),
            (135, [(1, 1, Ratio, 12000), (1, 2, Ratio, 11500)]),
            (230, [(1, 1, Ratio, 12000), (2, 1, Ratio, 15000), (3, 0, Direct, 50)]),
            (107, [(1, 0, Direct, 7), (1, 0, Ratio, 12000)]),
            (100, [(1, 2, Ratio, 10000), (1, 2, Ratio, 10000)]),
        ];
        foreach (var (expected, held) in cases)
        {
            statuses.Clear();
            foreach (var (group, slot, type, value) in held)
                Buff(ring.Foe, Status.PhysicalAttack, value, type, group, slot);
            Assert.Equal(expected, statuses.Value(100, Status.PhysicalAttack), 0.001);
        }

        // Every status has a factor of its own, so that no two can be mixed up.
        statuses.Clear();
        foreach (var type in Enum.GetValues<Status>().Skip(3)) Buff(ring.Foe, type, 10000 + 100 * (int)type);
        Assert.Equal([103, 104, 105, 106, 107], new[]
        {
            StatusType.PhysicalAttack, StatusType.PhysicalDefence, StatusType.MagicalAttack, StatusType.MagicalDefence,
            StatusType.Luck,
        }.Select(type => MathF.Round(statuses.Value(100, type))));
        Assert.Equal(1.39f, statuses.EfficacyValue(AttributeType.Fire, Ratio), 0.0001);
        Assert.Equal(1.26f, statuses.EfficacyValue(AttributeType.Earth, AttackGroup.Skill, Ratio), 0.0001);
        Assert.Equal(1.63f, statuses.EfficacyValue(AttributeType.Wood, AttackGroup.MagicSpecial, Ratio), 0.0001);
        Assert.Equal(1, statuses.EfficacyValue(AttributeType.All, Ratio));
        Assert.Equal(86, statuses.ValueInt(50, Status.UseMPCut));
        Assert.Equal(1_730_000, statuses.ValueInt(1_000_000, Status.UseMPCut));
    }

    [Fact]
    public void A_buff_keeps_the_gauge_as_full_ages_only_on_the_field_and_shares_its_effect()
    {
        using var ring = new Sparring();
        var (foe, statuses) = (ring.Foe, ring.Foe.StatusEfficacyController);
        Give(foe, hp: 50, of: 100);
        var first = Buff(foe, Status.Hp, 12000, duration: 0.5f);
        var second = Buff(foe, Status.Luck, 5, Direct, group: 2);
        Assert.Equal((60, 120), (foe.Parameters.CurrentHp, foe.Parameters.MaxHp));

        statuses.EfficacyPaused = true;
        ring.Run(60);
        statuses.EfficacyPaused = false;
        Assert.InRange(ring.RunUntil(() => !statuses.HasEfficacy(first.EfficacyId)), 30, 31);
        Assert.Equal((50, 100), (foe.Parameters.CurrentHp, foe.Parameters.MaxHp));
        Assert.Contains(52, Sparring.PlayingEffects);

        statuses.RemoveIfUnlimited(second.EfficacyId);
        ring.Run(1);
        Assert.DoesNotContain(52, Sparring.PlayingEffects);
        Assert.Equal([EfficacyBufType.Buf, EfficacyBufType.Debuf, EfficacyBufType.Debuf], new[]
        {
            Buff(foe, Status.AllDamageCut, 8000), Buff(foe, Status.AllDamage, 8000), Buff(foe, Status.Luck, -1, Direct),
        }.Select(buff => buff.BufType));
    }

    [Fact]
    public void Ailments_wear_resistance_down_and_the_stronger_displaces_the_weaker()
    {
        using var ring = new Sparring();
        var (hero, ailments) = (ring.Hero, ring.Hero.AilmentEfficacyController);
        hero.Parameters.Origin.DurabilityData.Stun = hero.Parameters.Current.DurabilityData.Stun = 100;
        var (locks, unlocks) = (ring.Hear<BattleDisableActionEvent>(), ring.Hear<BattleEnableActionEvent>());
        Assert.False(Ail(hero, Stun, rate: 0));
        Assert.Equal([(false, 60), (false, 20), (true, 100)], Enumerable.Range(0, 3).Select(
            _ => (Ail(hero, Stun, wear: 40), hero.Parameters.GetAilmentDurability(Stun))));

        Assert.Equal([true, false, true, false],
            new[] { Sleep, Stun, Blackout, Sleep }.Select(type => Ail(hero, type)));
        Assert.Equal([Blackout], ailments.GetEfficacyTypes());
        Assert.True(Ail(hero, Berserk) && Ail(hero, Slow, [2, 7000]) && Ail(hero, Slow, [2, 5000])
            && Ail(hero, Slow, [2, 9000]));
        Assert.Equal((0.5f, 1), (ailments.EfficacyValue(Slow), ailments.EfficacyValue(Sleep)));
        Assert.Equal((true, false), (ailments.RemoveEfficacyOnDamage(), ailments.RemoveEfficacyOnDamage()));
        Assert.Equal([Berserk, Slow], ailments.GetEfficacyTypes());
        Assert.Equal((3, 3), (locks.Count, unlocks.Count));
        Assert.Null(AilmentEfficacy.Create(new() { Type = Snowman }, null));

        foreach (var (cure, type, effect) in new[]
        {
            (Common.RecoverySlow, Slow, 39), (Common.RecoveryPoison, Poison, 41), (Common.RecoveryStun, Stun, 55),
            (Common.RecoverySleep, Sleep, 54), (Common.RecoveryBlackout, Blackout, 21),
        })
        {
            Assert.True(Ail(hero, type, [1, 1], [9]));
            Assert.Contains(effect, Sparring.PlayingEffects);
            Apply(hero, cure);
            Assert.Equal([Berserk], ailments.GetEfficacyTypes());
        }
        Apply(hero, Common.RecoveryAilmentAll);
        Assert.False(ailments.HasActiveEfficacies());
    }

    [Fact]
    public void Only_the_strongest_poison_ticks_and_a_characters_is_capped()
    {
        using var ring = new Sparring();
        Give(ring.Foe, hp: 10000, of: 10000);
        Ail(ring.Foe, Poison, [1, 10], [1]);
        Ail(ring.Foe, Poison, [1, 30], [2]);
        ring.Run(250);
        Assert.Equal(60, Sparring.Lost(ring.Foe));

        // 5% would be 500; half of the better attack, 200 raised by a tenth, is 110.
        ring.Foe.ClearEfficacyGroup();
        ring.Hero.PassiveSkillController.Clear();
        (ring.Hero.Parameters.Origin.StatusData.PhyAtk, ring.Hero.Parameters.Origin.StatusData.MagAtk) = (150, 200);
        Buff(ring.Hero, Status.MagicalAttack, 11000);
        Ail(ring.Foe, Poison, [2, 500], [1, 0.5f], sender: ring.Hero);
        ring.Run(65);
        Assert.Equal(60 + 110, Sparring.Lost(ring.Foe));
    }

    [Fact]
    public void Recoveries_give_what_was_worked_out_by_hand()
    {
        using var ring = new Sparring();
        var (hero, foe) = (ring.Hero, ring.Foe);
        hero.PassiveSkillController.Clear();
        hero.Parameters.Origin.StatusData.MagAtk = 200;
        Buff(hero, Status.RecoveryHPUp, 12000);
        Buff(hero, Status.RecoveryMPUp, 15000);
        Buff(foe, Status.GivenRecoveryHPUp, 11000);
        Buff(foe, Status.GivenRecoveryMPUp, 13000);
        foe.AddDefeatUnit(hero);
        foe.AddDefeatUnit(hero);
        (int Gain, Common Type, int[] Values, UnitController? Giver)[] cases =
        [
            (143, Common.RecoveryHp, [5000, 10], hero),
            (145, Common.RecoveryHp, [5000, 12], hero),
            (198, Common.RecoveryMp, [5000, 10], hero),
            (207, Common.RecoveryHp, [2000, 7], null),
            (107, Common.RecoveryMp, [2000, 7], null),
            (207, Common.RecoveryHp, [2000, 7, 0, 0, 0, 0, 0, 1], hero),
            (414, Common.RecoveryHp, [2000, 7, 0, 0, 0, 0, 0, 1, 1], hero),
            (999, Common.RecoveryHp, [30000], null),
        ];
        foreach (var (gain, type, values, giver) in cases)
        {
            Give(foe, hp: 1, of: 1000);
            (foe.Parameters.Origin.StatusData.Mp, foe.Parameters.Current.StatusData.Mp) = (500, 1);
            Apply(foe, type, values, sender: giver);
            Assert.Equal(gain, foe.Parameters.CurrentHp + foe.Parameters.CurrentMp - 2);
        }

        // Delayed, once a second, and also off the field.
        Give(foe, hp: 1, of: 1000);
        Apply(foe, Common.RecoveryHp, [0, 50, 0, 0, 0, 0, 1], [1], duration: 2.5f);
        foe.CommonEfficacyController.EfficacyPaused = true;
        Assert.Equal(1, foe.Parameters.CurrentHp);
        ring.Run(300);
        Assert.Equal(101, foe.Parameters.CurrentHp);
    }

    [Fact]
    public void Each_kind_of_target_reaches_its_units()
    {
        using var ring = new Sparring(sub: Sparring.Ferrywoman);
        var (hero, foe, battle) = (ring.Hero, ring.Foe, ring.Battle);
        hero.SetTargetObject(foe);
        foe.SetTargetObject(hero);
        UnitController sub = hero.BattleTeamData!.Sub1.Ctrl!, second = battle.Party[1].ActiveMember.Ctrl!,
            third = battle.Party[2].ActiveMember.Ctrl!;
        UnitController[] enemies = [.. battle.Enemies.Select(enemy => enemy.Ctrl!)], actives = [hero, second, third],
            members = [hero, sub, second, third];
        (EfficacyTarget Kind, UnitController Of, int Id, UnitController[] Reached)[] cases =
        [
            (EfficacyTarget.Invalid, hero, 1, []), (EfficacyTarget.Self, foe, 0, [foe]),
            (EfficacyTarget.TargetEnemy, hero, 0, [foe]), (EfficacyTarget.TargetEnemy, foe, 0, []),
            (EfficacyTarget.TargetCharacter, foe, 0, [hero]), (EfficacyTarget.AllyAllActive, hero, 0, actives),
            (EfficacyTarget.AllyMyPartyActive, hero, 0, actives), (EfficacyTarget.AllyAll, foe, 0, members),
            (EfficacyTarget.SelectAllyActive, hero, 2, [second]),
            (EfficacyTarget.SelectAllyMyPartyActive, hero, 3, [third]),
            (EfficacyTarget.AllEnemyActive, hero, 0, enemies),
            (EfficacyTarget.AllActive, foe, 0, [.. enemies, .. actives]),
            (EfficacyTarget.All, hero, 0, [.. enemies, .. members]), (EfficacyTarget.SelectEnemy, hero, 99999, []),
            (EfficacyTarget.SelectEnemy, hero, Array.IndexOf(enemies, foe), [foe]),
            (EfficacyTarget.AllyMyTeam, hero, 0, [hero, sub]), (EfficacyTarget.AllyMyTeamInActive, hero, 0, [sub]),
            (EfficacyTarget.AllBossActive, hero, 0, [.. enemies.Where(enemy => enemy.IsBoss)]),
        ];
        Assert.All(cases, one => Assert.Equal(one.Reached, one.Of.GetTargets(one.Kind, one.Id)));
    }

    [Fact]
    public void The_other_common_efficacies_do_their_work_and_end()
    {
        using var ring = new Sparring();
        var (hero, foe) = (ring.Hero, ring.Foe);
        Apply(hero, Common.SuperArmor, duration: 0.1f);
        Apply(hero, Common.AddChargePoint, [2500]);
        Apply(hero, Common.ComboTimerUp, floats: [1.5f]);
        Apply(hero, Common.ComboTimerUp, floats: [2]);
        Apply(hero, Common.PassiveSkill, [(int)EfficacyTarget.Self], duration: 0.1f);
        ring.Run(3);
        Assert.True(hero.SuperArmor && hero.PassiveSkillController.IsActive(902));
        Assert.Equal(25, ring.Battle.GetChargePoint(hero.Object));
        Assert.Equal(1.5f, hero.CommonEfficacyController.EfficacyValue(Common.ComboTimerUp));
        ring.Run(10);
        Assert.False(hero.SuperArmor || hero.PassiveSkillController.IsActive(902));

        (int[], int)[] drains = [([5000], int.MaxValue), ([5000, 0, 0, 3], 3), ([5000, 0, 8], 0)];
        foreach (var (values, most) in drains)
        {
            hero.CommonEfficacyController.Clear();
            Apply(hero, Common.RecoveryHPByAttack, values);
            Give(hero, hp: 1, of: 100000);
            Give(foe, hp: 100000, of: 100000);
            ring.Play(hero, "'tracks': { 'HitTrack': [{ 'attackId': 10101001, 'center': [1.7, 0.5, 0] }] }",
                frames: 20);
            Assert.Equal(Math.Min(Sparring.Lost(foe) / 2, most), hero.Parameters.CurrentHp - 1);
        }

        Give(foe, hp: 150, of: 1000);
        Apply(foe, Common.Damage, [0, 60], duration: -1);
        ring.Run(2);
        Assert.Equal((90, false), (foe.Parameters.CurrentHp, foe.Parameters.IsSuicide));
        Assert.False(foe.CommonEfficacyController.HasEfficacy(Common.Damage));
        Apply(foe, Common.Damage, [1000, 60]);
        Assert.True(foe.Parameters.IsSuicide);
    }

    private static void Give(UnitController unit, int hp, int of) =>
        (unit.Parameters.Current.StatusData.Hp, unit.Parameters.Origin.StatusData.Hp) = (hp, of);

    private static T[] Ten<T>(T[]? first) => [.. first ?? [], .. new T[10 - (first?.Length ?? 0)]];

    private StatusEfficacy Buff(
        UnitController unit, Status status, int value, EfficacyValueType type = Ratio, int group = 1, int slot = 0,
        float duration = 0)
    {
        var buff = new StatusEfficacy(new()
        {
            Id = ++_lastId, Type = status, Value = value, ValueType = type, GroupId = group, SlotId = slot,
            Duration = duration,
        });
        unit.StatusEfficacyController.Add(buff);
        return buff;
    }

    private bool Ail(
        UnitController unit, EfficacyAilmentType type, int[]? values = null, float[]? floats = null, int wear = 9999,
        int rate = 10000, UnitController? sender = null) =>
            unit.AilmentEfficacyController.Add(AilmentEfficacy.Create(new()
        {
            Id = ++_lastId, Type = type, Rate = rate, DurabilityDamage = wear, IntValues = Ten(values),
            FloatValues = Ten(floats),
        }, sender)!, checkRate: true);

    private void Apply(
        UnitController unit, Common type, int[]? values = null, float[]? floats = null, float duration = 0,
        UnitController? sender = null) => unit.AddCommonEfficacy(new()
        {
            Id = ++_lastId, Type = type, Duration = duration, IntValues = Ten(values), FloatValues = Ten(floats),
            LongValues = Ten([902L]),
        }, sender);
}
