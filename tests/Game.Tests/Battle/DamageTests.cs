using System.Numerics;
using MasterConverter;
using Tarnel.Battle;
using Tarnel.Engine.Timelines;
using Tarnel.Master;
using Tarnel.Master.Writing;
using static Tarnel.Master.EfficacyStatusType;

namespace Tarnel.Tests.Battle;

/// <summary>
/// Figures that were worked out by hand. No two statuses are alike, so none can stand in for another.
/// </summary>
public sealed class DamageTests : IDisposable
{
    private readonly Arena _arena = Arena.Duel(first: 1);
    private readonly EnemyDamageRateData _rates = new();
    private int _id = 100;

    public DamageTests()
    {
        Hero.ClearEfficacyGroup();
        Set(Hero, new() { Hp = 2003, Mp = 71, PhyAtk = 311, PhyDef = 83, MagAtk = 197, MagDef = 59, Luck = 130 });
        Set(Enemy, new() { Hp = 4999, Mp = 43, PhyAtk = 223, PhyDef = 101, MagAtk = 149, MagDef = 67, Luck = 900 });
        foreach (var rate in typeof(EnemyDamageRateData).GetFields().Where(rate => rate.FieldType == typeof(int)))
        {
            rate.SetValue(_rates, 10000);
        }
        Enemy.EnemyData!.DamageRateData = _rates;
        // What a combo is worth in the game is a matter of taste.
        _arena.Battle.BattleSettings.ComboDamageRatios =
            [new(10, 1.05f), new(25, 1.1f), new(50, 1.15f)];
    }

    private CharacterUnitController Hero => _arena.Hero;
    private EnemyUnitController Enemy => _arena.Enemy;

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void A_hit_deals_half_the_attack_less_a_quarter_of_the_defence()
    {
        var magic = new { DamageRatio = 10000, AttackCategory = AttackCategory.Magic };
        (string Sum, Damage Hit, int Value)[] cases =
        [
            ("155.5 - 25.25", Hit(), 130),
            ("98.5 - 16.75", Hit(magic), 81),
            ("a slash is physical", Hit(new { DamageRatio = 10000, AttackCategory = AttackCategory.Slash }), 130),
            ("both: 254 - 25.25", Hit(new { DamageRatio = 10000, AttackGroup = AttackGroup.MagicSpecial }), 228),
            ("the enemy's: 111.5 - 20.75", Hit(byEnemy: true), 90),
            ("the enemy's magic: 74.5 - 14.75", Hit(magic, byEnemy: true), 59),
            ("130 × 0.95", Hit(random: 0.95f), 123),
            ("130 × 1.05", Hit(random: 1.05f), 136),
            ("critical: 130 × 1.25", Hit(critical: true), 162),
            ("130 × 1.25 × 0.95", Hit(critical: true, random: 0.95f), 154),
            ("a combo of 9", Hit(combo: 9), 130),
            ("a combo of 50: 130 × 1.15", Hit(combo: 50), 149),
            ("a weak point: 130 × 1.5", Hit(part: 15000), 195),
            ("a shell: 130 × 0.5", Hit(part: 5000), 65),
            ("never nothing", Hit(new { DamageRatio = 1 }), 1),
            ("50 whole percent of 4999", Hit(new { DamageRatio = 5050, CurrentHpRatioAttack = true }), 2499),
            ("all but 7", Hit(new { DamageRatio = 7, FixedHpAttack = true, CurrentHpRatioAttack = true }), 4992),
        ];

        Assert.Equal(cases.Select(one => (one.Sum, one.Value)), cases.Select(one => (one.Sum, one.Hit.DamageValue)));

        Hero.MagicSpecialLevel = 10;
        Assert.Equal(364, Hit(new { DamageRatio = 10000, AttackGroup = AttackGroup.MagicSpecial }).DamageValue);
        Assert.Equal(130, Hit().DamageValue);
    }

    [Fact]
    public void Ten_offsets_add_up_and_eight_factors_multiply()
    {
        var ownElement = Enum.Parse<EfficacyStatusType>($"{Hero.AttributeType}Damage");
        Buff(Hero, (PhysicalAttack, 12000), (MagicalAttack, 30000), (AllDamage, 11100), (SkillDamage, 11300),
            (NormalDamage, 50000), (Enum.Parse<EfficacyStatusType>($"{Enemy.EnemyType}Damage"), 11700),
            (ownElement, 11900), (ownElement + 2, 12300), (AllDamageCut, 2000));
        Buff(Hero, PhysicalAttack, 30, EfficacyValueType.Direct);
        Buff(Enemy, (PhysicalDefence, 8000), (AllDamageCut, 9000), (AllDamage, 70000));
        Hero.CharacterData!.WeaponLevelSkillDamageRate = 0.07f;
        Hero.AddSkillLevelRatio(SkillNumber.Skill_1, 11000);
        Hero.AddSkillLevelRatio(SkillNumber.Skill_2, 40000);
        (_rates.MoonDamageRate, _rates.PhysicalDamageRate, _rates.WhipDamageRate) = (13000, 11000, 11500);
        (_rates.MoonDamageReduceRate, _rates.PhysicalDamageReduceRate, _rates.WhipDamageReduceRate) =
            (8500, 9500, 7500);
        Enemy.AddEfficacyDirectly(EfficacyCategory.Ailment, Arena.Sleep, false, false, false, null);
        var skill = new
        {
            DamageRatio = 18000, AttackGroup = AttackGroup.Skill, SkillNum = SkillNumber.Skill_1,
            WeaponType = WeaponType.Whip,
        };

        var hit = Hit(skill, part: 15000, critical: true, combo: 25, random: 1.03f);

        // (311 × 1.2 + 30) / 2 - 101 × 0.8 / 4
        Assert.Equal(181, hit.BaseDamage);
        // 197 × 3 / 2 - 67 / 4
        Assert.Equal(278, Hit(new { DamageRatio = 10000, AttackCategory = AttackCategory.Magic }).BaseDamage);
        // 0.5 + 0.3 + 0.1 + 0.15 + 0.07 + 0.11 + 0.13 + 0.17 + 0.19 + 0.23
        Assert.Equal(1.95f, hit.DamageScalingA, 0.0001f);
        // 1.1 × 1.8 × 1.25 × 1.1 × 0.9 × 0.85 × 0.95 × 0.75 × 1.2
        Assert.Equal(1.78072f, hit.DamageScalingB, 0.0001f);
        // 1.03 × 1.78072 × 181 × 2.95 = 979.3
        Assert.Equal(979, hit.DamageValue);
        Assert.Equal(1.6f, hit.DamageLabelRate, 0.0001f);
        Assert.Equal(1.1f, hit.DamageColorLabelRate, 0.0001f);
    }

    [Fact]
    public void An_enemy_can_be_immune_or_feed_on_a_hit()
    {
        _rates.MoonDamageReduceRate = 0;
        Assert.Equal(0, Hit().DamageValue);

        _rates.MoonDamageReduceRate = -5000;
        Enemy.Parameters.OnDamage(100);
        Land(Hit());
        Assert.Equal(4999 - 100 + 65, Enemy.Parameters.CurrentHp);

        Hero.DisableAttack = true;
        Assert.Equal(0, Hit().DamageValue);
    }

    [Fact]
    public void A_tenth_of_a_characters_luck_is_its_percent_of_critical_hits()
    {
        Assert.Equal((13, 0), (DamageTrigger.CriticalChance(Hero), DamageTrigger.CriticalChance(Enemy)));
        Buff(Hero, (Luck, 15000));
        Buff(Hero, Luck, 7, EfficacyValueType.Direct);
        Buff(Hero, CriticalRateUp, 350, EfficacyValueType.Direct);
        // (130 × 1.5 + 7) / 10 + 3.5
        Assert.Equal(23.7f, DamageTrigger.CriticalChance(Hero), 0.001f);

        var blow = Hero.AttackTriggers.First(trigger => trigger.AttackLabel == "AttackLabel1");
        blow.ReplaceAttackId();
        var hits = Enumerable.Range(0, 4000).Select(_ =>
        {
            Enemy.ClearHitDamageCollection();
            Enemy.DamageTrigger!.Damage(blow.Collider);
            return Enemy.HitDamageCollection[0].Damages[0];
        }).ToList();

        Assert.InRange(hits.Count(hit => hit.Critical), 948 - 90, 948 + 90);
        Assert.InRange(hits.Min(hit => hit.RandomDamageScaling), 0.95f, 0.951f);
        Assert.InRange(hits.Max(hit => hit.RandomDamageScaling), 1.049f, 1.05f);
    }

    [Fact]
    public void Each_hit_of_a_frame_is_credited_with_what_it_took_and_counts_as_it_was_before_HP_fell()
    {
        List<int> credits = [];
        _arena.Listeners.Add<BattleEnemyDamageEvent>(hit => credits.Add(hit.Damage));

        Land(Hit(new { DamageRatio = 5000, CurrentHpRatioAttack = true, HateRatio = 200 }), Hit());
        Assert.Equal(2499 + 130, Enemy.GetReceivedDamage(1));
        Assert.Equal(2 * 2499, Enemy.GetHateAmountList()[1], 0.5f);
        Land(Hit(), Hit(new { DamageRatio = 900_000 }));

        Assert.Equal([2499, 130, 130, 4999 - 2499 - 260], credits);
    }

    [Fact]
    public void Who_is_held_at_a_threshold_credits_only_what_he_has_lost()
    {
        List<int> credits = [];
        _arena.Listeners.Add<BattleEnemyDamageEvent>(hit => credits.Add(hit.Damage));
        Enemy.AIController!.ModeCache = new(new(AIMode.Mode.BATTLE, default, [], LeastHp: 50));

        Land(Hit(), Hit(new { DamageRatio = 900_000 }));

        Assert.Equal(2499, Enemy.Parameters.CurrentHp);
        Assert.Equal([130, 2500 - 130], credits);
    }

    [Fact]
    public void Of_the_parts_that_one_attack_touches_the_softest_counts_and_it_drains_up_to_a_limit()
    {
        Hero.Parameters.OnDamage(1000);
        var attack = new { DamageRatio = 10000, DrainHpRatio = 5000, DrainHpRatioUpperLimit = 80 };

        Enemy.AddHitDamageCollection(Hero.AttackTriggers[0], Hit(attack));
        Enemy.AddHitDamageCollection(Hero.AttackTriggers[0], Hit(attack, part: 15000));
        _arena.Step();

        Assert.Equal((4999 - 195, 1003 + 80), (Enemy.Parameters.CurrentHp, Hero.Parameters.CurrentHp));
    }

    [Fact]
    public void Durabilities_run_out_into_a_stagger_and_a_fall_unless_armour_holds()
    {
        Enemy.Parameters.Origin.DurabilityData = new() { Knockback = 20, Down = 60 };
        Enemy.Parameters.ResetCurrentDurability();
        var blow = new { DamageRatio = 100, KnockBackDamage = 12, DownDamage = 20, DownImpactY = 150 };
        Enemy.SuperArmor = true;
        UnitState[] expected = [UnitState.Wait, UnitState.Wait, UnitState.KnockBack, UnitState.Down];
        foreach (var state in expected)
        {
            Land(Hit(blow));
            Assert.Equal(state, Enemy.UnitState);
            Enemy.SuperArmor = false;
        }

        _arena.Until(() => Enemy.Position.Y > 0.2f, "It isn't thrown", 1);
        _arena.Until(() => Enemy.IsLyingDown, "It doesn't lie", 3);
        _arena.Until(() => Enemy.IsIdle, "It doesn't get up", 5);
        Assert.Equal((0, 60), (Enemy.Position.Y, Enemy.Parameters.Current.DurabilityData.Down));
    }

    private static void Set(UnitController unit, UnitStatusData statuses) =>
        (unit.Parameters.Origin.StatusData, unit.Parameters.Current.StatusData) = (statuses, statuses.Clone());

    /// <summary>Of one row, whose columns are an object's properties.</summary>
    private static T Table<T>(object row) where T : IMasterContainer<T>, new() => new T().GetRoot(new(TableWriter.Write(
        MasterTables.All[typeof(T).Name.Replace("Container", "")],
        [row.GetType().GetProperties().ToDictionary(column => column.Name, column => column.GetValue(row)!)])));

    [Fact]
    public void A_ranking_battle_counts_what_each_side_has_really_lost()
    {
        List<(int, bool)> dealt = [], taken = [];
        _arena.Listeners.Add<BattleRankingPlayerDealtDamageEvent>(told => dealt.Add((told.Damage, told.IsTargetBoss)));
        _arena.Listeners.Add<BattleRankingPlayerTakenDamageEvent>(told => taken.Add((told.Damage, told.IsBossAttack)));
        _arena.Battle.Ranking.IsRankingBattle = true;
        Enemy.Parameters.Current.StatusData.Hp = 200;
        foreach (var hit in new[] { Hit(), Hit(), Hit() }) Enemy.AddDamage(hit);
        Hero.AddDamage(Hit(byEnemy: true));
        _arena.Step();
        Assert.Equal([(130, false), (70, false)], dealt);
        Assert.Equal([(90, false)], taken);
    }

    [Fact]
    public void A_ranking_battle_counts_no_blow_on_who_is_held_at_a_threshold()
    {
        var dealt = 0;
        _arena.Listeners.Add<BattleRankingPlayerDealtDamageEvent>(told => dealt += told.Damage);
        _arena.Battle.Ranking.IsRankingBattle = true;
        var health = Enemy.Parameters.CurrentHp;
        Enemy.AIController!.ModeCache = new(new(AIMode.Mode.BATTLE, default, [], LeastHp: 50));
        for (var blow = 0; blow < 3; blow++) Land(Hit(new { DamageRatio = 900_000 }));
        Assert.Equal(health - Enemy.Parameters.CurrentHp, dealt);
    }

    [Fact]
    public void An_attack_may_be_another_one_at_the_second_level_of_its_skill()
    {
        foreach (var level in new[] { 1, 2 })
        {
            Hero.AddSkillLevel(SkillNumber.Skill_2, level);
            var volume = new SceneObject("Volume", Hero.Object).Add(new SkillLevelAttackTrigger
            {
                SkillNumber = SkillNumber.Skill_2, MasterAttackIdLevel1 = 10100501, MasterAttackIdLevel2 = 10100502,
                AttributeTypeLevel1 = AttributeType.Fire, AttributeTypeLevel2 = AttributeType.Moon,
            });
            _arena.Step(2);
            Assert.Equal((10100500 + level, level == 1 ? AttributeType.Fire : AttributeType.Moon),
                (volume.MasterAttackId, volume.AttributeType));
        }
    }

    [Fact]
    public void A_blow_is_heard_by_what_struck_and_by_its_weight()
    {
        var magic = new { DownDamage = 30, AttackCategory = AttackCategory.Magic };
        (string Cue, Damage Hit)[] cases =
        [
            ("BTL_CHOP_HIT01", Hit(new { MasterAttackId = 1, DownDamage = 4 })),
            ("BTL_CHOP_HIT04", Hit(new { MasterAttackId = 2, DownDamage = 4 })),
            ("BTL_CHOP_HIT02", Hit(new { DownDamage = 4 }, critical: true)),
            ("BTL_CHOP_HIT02", Hit(new { DownDamage = 20 })),
            ("BTL_CHOP_HIT03", Hit(new { DownDamage = 20, ImpulseGain = 0.3f })),
            ("BTL_MAGIC_HIT03", Hit(magic)),
            ("BTL_GUARD_HIT", Hit(part: 5000)),
        ];

        Assert.Equal(cases.Select(one => one.Cue), cases.Select(one => one.Hit.HitSeCueName));
    }

    [Fact]
    public void A_blow_on_who_is_held_at_a_threshold_is_seen_and_heard_to_do_nothing_unless_it_may_break_a_charge()
    {
        Enemy.AIController!.ModeCache = new(new(AIMode.Mode.BATTLE, default, [], LeastHp: 50));
        foreach (var isCharging in new[] { false, true })
        {
            Land(Hit(new { DamageRatio = 900_000 }));
            _arena.Test.Run(2);
            if (isCharging) Enemy.BreakParam.BeginChargeAction(5000);
            var hit = Hit(part: 15000);
            Land(hit);
            var number = Assert.Single(
                _arena.Test.World.Scenes.All<UIBattleDamage>(), view => view.Object.IsActive).entity;
            Assert.Equal(isCharging ? (UIBattleConstant.DamageType.WEAK, 195) : (UIBattleConstant.DamageType.RESIST, 0),
                (number.type, number.value));
            Assert.Equal(!isCharging, hit.HitSeCueName == "BTL_GUARD_HIT");
        }
    }

    [Fact]
    public void An_enemys_blow_is_heavy_if_it_was_announced_and_else_heard_by_what_it_takes()
    {
        var hit = Hit(new { DamageRatio = 10000, DownDamage = 50, ImpulseGain = 1f }, byEnemy: true);
        var heard = new[] { 100, 10, 5 }.Select(blows =>
        {
            Hero.Parameters.Origin.StatusData.Hp = blows * hit.DamageValue;
            return hit.HitSeCueName;
        });
        Assert.Equal(["BTL_DAMAGE01", "BTL_DAMAGE02", "BTL_DAMAGE03"], heard);

        Hero.Parameters.Origin.StatusData.Hp = 100 * hit.DamageValue;
        Enemy.TimelineAnimator.AddAnimation("Announced", new Timeline().Add(
            new MessageBarSignal { MessageType = UIBattleConstant.MessageType.ENEMY_SKILL }));
        Enemy.PlayAnimation("Announced");
        Assert.Equal("BTL_DAMAGE03", hit.HitSeCueName);
    }

    [Fact]
    public void What_was_struck_is_heard_where_it_stands()
    {
        _arena.Face(2);
        Enemy.EnemyData!.EnemyType = EnemyType.Plant;
        SoundManager.Instance.StopSe();
        _arena.Step();
        Land(Hit(new { DownDamage = 20 }));
        var heard = SoundManager.Instance.Module.GetActiveSources().ToDictionary(one => one.SoundKey!, one => one.Handle!);

        var (body, blow) = (heard["BTL_BODY_WOOD"].pan3dAngle, heard["BTL_CHOP_HIT02"].pan3dAngle);
        Assert.True(body > blow, $"the enemy, to the right, is heard at {body}, the hero at {blow}");
    }

    private Damage Hit(object? attack = null, int part = 10000, bool critical = false, int combo = 0,
        float random = 1, bool byEnemy = false)
    {
        var (from, to) = byEnemy ? (Enemy, Hero) : ((UnitController)Hero, (UnitController)Enemy);
        var blow = Table<MasterAttackContainer>(attack ?? new { DamageRatio = 10000 });
        var body = Table<MasterDamageContainer>(new { MasterDamageId = part / 5000 - 1, DamageRatio = part });
        return new Damage(blow.DataList[0], body.DataList[0], from, from, to, AttributeType.Moon,
            HitEffectType.NORMAL, Vector3.Zero, critical, Direction.Right, combo) { RandomDamageScaling = random };
    }

    private void Land(params Damage[] hits)
    {
        foreach (var (i, hit) in hits.Index()) Enemy.AddHitDamageCollection(Hero.AttackTriggers[i], hit);
        _arena.Step();
    }

    private void Buff(UnitController unit, params (EfficacyStatusType Type, int Ratio)[] ratios)
    {
        foreach (var (type, ratio) in ratios) Buff(unit, type, ratio, EfficacyValueType.Ratio);
    }

    private void Buff(UnitController unit, EfficacyStatusType type, int value, EfficacyValueType kind) =>
        unit.AddStatusEfficacy(
            new() { Id = ++_id, GroupId = _id, Type = type, ValueType = kind, Value = value, Duration = 99 },
            null, equipmentEfficacy: false);
}
