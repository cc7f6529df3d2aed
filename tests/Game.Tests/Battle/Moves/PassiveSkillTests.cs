/*
 * Checks how passive skills are judged, applied and taken back, from single conditions up to whole
 * battles. Condition and Skill build the data with ids from one counter, and the tests look for
 * the status that a skill grants to see whether it is in force. The test of each condition goes
 * without the controller: it creates a condition, gives it an owner, lets something happen and
 * asks for the verdict. Most others add skills to a PassiveSkillController, let frames pass and
 * count the statuses or the health that result.
 */
using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Master.PassiveSkillConditionType;

namespace Tarnel.Tests.Battle;

public sealed class PassiveSkillTests
{
    /// <summary>
    /// Raised before each use, so the first id is 9001. xUnit makes a new instance for each test,
    /// which starts the count again.
    /// </summary>
    private long _lastId = 9000;

    /// <summary>One that <c>PassiveSkillCondition.Create</c> lacks would never hold, without a word.</summary>
    [Fact]
    public void Battles_judge_all_conditions_but_those_of_the_clock_and_of_events()
    {
        using var ring = new Sparring();
        // The expected types stand in the order of the enum's values, as GetValues returns them. A
        // type added to the enum without a case in Create would make the other list longer and
        // fail here.
        Assert.Equal([Invalid, LimitedEvent, PassiveSkillConditionType.Timer],
            Enum.GetValues<PassiveSkillConditionType>()
                .Where(type => PassiveSkillCondition.Create(Condition(type)) is null));
    }

    [Fact]
    public void Each_condition_holds_when_it_should_and_only_then()
    {
        using var ring = new Sparring(sub: Sparring.Ferrywoman);
        var (hero, foe) = (ring.Hero, ring.Foe);
        var sub = ring.Battle.Members.Single(member => member.Ctrl?.CharacterId == Sparring.Ferrywoman).Ctrl!;
        var kind = (int)foe.EnemyType;
        // These are actions and not calls: Judge runs them only once the condition exists and has
        // its owner, so that it can notice what happens.
        Action nothing = () => { }, hit = () => Strike(hero, foe), crit = () => Strike(hero, foe, critical: true);
        Action Raise<T>(T payload) => () => EventDispatcher.I.RaiseEvent(payload);
        Action Slow(UnitController unit, Action then) => () =>
        {
            unit.AddAilmentEfficacy(new() { Type = Master.EfficacyAilmentType.Slow, DurabilityDamage = 9999 }, null,
                checkRate: false);
            then();
        };
        // With 1000 as the full health, 300 is exactly the 3000 of 10000 that the status cases ask
        // for. It satisfies both the lower and the higher condition, while 301 fails the one and
        // 299 the other, so the border belongs to both.
        Action Health(UnitController unit, int hp, Action then) => () =>
        {
            (unit.Parameters.Origin.StatusData.Hp, unit.Parameters.Current.StatusData.Hp) = (1000, hp);
            then();
        };
        Action Begin(AttackGroup group, CharacterUnitController who) =>
            Raise(new BattleAttackGroupByActiveConditionEvent { AttackGroup = group, CharacterUnitController = who });
        Action Aim(UnitController at) => () => ring.Row.ForEach(enemy => enemy.SetTargetObject(at));

        (PassiveSkillConditionType Type, int[] Values, Action Holds, Action Fails, UnitController? Owner)[] cases =
        [
            (QuestStart, [], Raise(new BattleStageStartEvent()), Raise(new BattleStageStartEvent { StageIndex = 1 }),
                hero),
            (QuestStart, [], Raise(new BattleStageStartEvent()),
                Raise(new BattleStageStartEvent { QuestStarted = true }), hero),
            (PassiveSkillConditionType.StageStart, [], Raise(new BattleStageStartEvent { StageIndex = 1 }), nothing,
                hero),
            (StageEnd, [], Raise(new BattleGoToNextStageEvent()), nothing, hero),
            (OnDamage, [], () => Strike(foe, hero), hit, hero),
            (OnAttack, [], hit, () => Strike(foe, hero), hero),
            (Critical, [], crit, hit, hero),
            (EnemyTypeByDamage, [kind], hit, () => Strike(hero, sub), hero),
            (EnemyTypeByAttack, [kind], () => Strike(foe, hero), nothing, foe),
            (EfficacyAilmentTypeByDamage, [0], Slow(foe, hit), Slow(hero, hit), hero),
            (EfficacyAilmentTypeByAttack, [0], Slow(hero, hit), Slow(foe, hit), hero),
            (PassiveSkillConditionType.EfficacyAilmentType, [0], Slow(hero, nothing), Slow(foe, nothing), hero),
            (AttackCategoryByAttack, [(int)AttackCategory.Slash], hit, () => Strike(hero, foe, 10100501), hero),
            (AttackCategoryByAttack, [(int)AttackCategory.Blow], () => Strike(hero, foe, 10100501), hit, hero),
            (AttackCategoryByAttack, [(int)AttackCategory.Thrust], () => Strike(hero, foe, 10100801), hit, hero),
            (AttackCategoryByAttack, [(int)AttackCategory.Magic], () => Strike(hero, foe, 10109901), hit, hero),
            (AttributeTypeByAttack, [(int)AttributeType.Fire], () => Strike(hero, foe, attribute: AttributeType.Fire),
                hit, hero),
            (AttackGroupByAttack, [(int)AttackGroup.MagicSpecial], () => Strike(hero, foe, 10109901), hit, hero),
            (WeaponTypeByAttack, [(int)WeaponType.Sword], hit, () => Strike(hero, foe, 10100501), hero),
            (AttackGroupByActive, [(int)AttackGroup.Skill], Begin(AttackGroup.Skill, hero),
                Begin(AttackGroup.Normal, hero), hero),
            (AttackGroupByActive, [(int)AttackGroup.Skill], Begin(AttackGroup.Skill, hero),
                Begin(AttackGroup.Skill, sub), hero),
            (DefeatEnemy, [], () => hero.AddDefeatUnit(foe), hit, hero),
            (ComboCount, [1], () => ring.Battle.Combo.DoCombo(0, isLocal: true), nothing, hero),
            (Targeted, [], Aim(hero), Aim(sub), hero),
            (NotTargeted, [], Aim(sub), Aim(hero), hero),
            (LowerStatusType, [1, 3000], Health(hero, 300, nothing), Health(hero, 301, nothing), hero),
            (HigherStatusType, [1, 3000], Health(hero, 300, nothing), Health(hero, 299, nothing), hero),
            (AttackTargetLowerStatusType, [1, 3000], Health(foe, 300, hit), Health(foe, 300, nothing), hero),
            (AttackTargetHigherStatusType, [1, 3000], Health(foe, 300, hit), Health(foe, 299, hit), hero),
        ];
        foreach (var (type, values, holds, fails, owner) in cases)
        {
            // The failing action has to be judged first, as Judge clears blows and ailments but
            // not health, targets or the combo: in the ComboCount row the empty action must be
            // seen before DoCombo has run.
            Assert.True(!Judge(type, values, owner!, fails) && Judge(type, values, owner!, holds),
                $"{type} {values.FirstOrDefault()}");
        }
        // These depend on what the owner is, so nothing has to happen: each type is asked of the
        // hero and then of the sub, with opposite answers.
        Assert.Equal([true, false, false, true, true, false],
        [
            Judge(InField, [], hero, nothing), Judge(InField, [], sub, nothing),
            Judge(SubCharacter, [], hero, nothing), Judge(SubCharacter, [], sub, nothing),
            Judge(LimitedAttributeType, [(int)AttributeType.Light], hero, nothing),
            Judge(LimitedAttributeType, [(int)AttributeType.Light], sub, nothing),
        ]);

        bool Judge(PassiveSkillConditionType type, int[] values, UnitController owner, Action happen)
        {
            var condition = PassiveSkillCondition.Create(Condition(type, values))!;
            // The owner must be set before the action, because the verdict can depend on whom an
            // event concerns: the same skill begun by the sub must not count for the hero.
            condition.Controller = owner;
            happen();
            var holds = condition.IsSuccess();
            // The verdict is already taken here. The condition is ended and the units are emptied
            // so that no old blow or ailment reaches the next case.
            condition.OnDestroy();
            foreach (var unit in new UnitController[] { hero, foe, sub })
            {
                unit.ClearEfficacyGroup();
                unit.ClearAttackCollection();
                unit.ClearHitDamageCollection();
                unit.ClearDefeatUnit();
            }
            return holds;
        }
    }

    [Fact]
    public void A_skill_applies_once_while_it_holds_and_takes_back_only_what_has_no_duration()
    {
        using var ring = new Sparring();
        var (hero, passives, statuses) =
            (ring.Hero, ring.Hero.PassiveSkillController, ring.Hero.StatusEfficacyController);
        passives.Clear();
        var hurt = Condition(LowerStatusType, [1, 5000]);
        // All three need health at or below 50 percent. The first lasts as long as that holds, the
        // second has a duration of 5, and the third also needs a condition with rate 0, which
        // never comes true.
        PassiveSkillData lasting = Skill(0, hurt), timed = Skill(5, hurt),
            never = Skill(0, hurt, Condition(InField, rate: 0));
        foreach (var skill in new[] { lasting, timed, never, lasting }) passives.Add(skill);
        // Adding lasting a second time changes nothing, and hurt counts once although three skills
        // use it; the other condition is InField.
        Assert.Equal((3, 2), (passives.PassiveSkillDatas.Count, passives.Conditions.Count));

        hero.Parameters.SetHpByRatio(0.4f);
        ring.Run(5);
        Assert.Equal([lasting.Id, timed.Id], statuses.Efficacies().Select(efficacy => efficacy.EfficacyId));
        hero.Parameters.SetHpByRatio(1);
        ring.Run(1);
        // At full health the status without a duration is gone after one frame, while the timed
        // one is left to run out.
        Assert.Equal([timed.Id], statuses.Efficacies().Select(efficacy => efficacy.EfficacyId));

        passives.Remove(never.Id);
        passives.Remove(timed.Id);
        // Both removed skills used hurt, yet it stays because lasting still needs it; the InField
        // condition has lost its only user and goes.
        Assert.Equal([hurt.Id], passives.Conditions.Select(condition => condition.PassiveSkillConditionId));

        // The order of reserved changes counts: 901 is added and then withdrawn, while withdrawing
        // 902 before it was added must not cancel the adding.
        passives.AddReserve(901, disableVisibility: true);
        passives.RemoveReserve(901);
        passives.RemoveReserve(902);
        passives.AddReserve(902, disableVisibility: true);
        ring.Run(2);
        Assert.Equal((false, true), (passives.IsActive(901), passives.IsActive(902)));
    }

    [Fact]
    public void A_skill_takes_back_its_own_gifts_alone_and_a_fall_costs_nobody_more_than_the_fallen_ones()
    {
        using var arena = Arena.Duel(size: 6);
        var team = arena.Battle.Party[0];
        var (hero, mate) = (team.Main.Ctrl!, team.Sub1.Ctrl!);
        foreach (var member in arena.Battle.Members) member.Ctrl!.PassiveSkillController.Clear();
        PassiveSkillData own = Skill(0), onField = Skill(0, Condition(InField)), mates = Skill(0);
        // Two skills of the hero now grant the same status id, one at all times and one only on
        // the field, so counting that id tells how many of them are in force.
        onField.EfficacyGroupData = own.EfficacyGroupData;
        var shared = mates.EfficacyGroupData!.EfficacyList[0].Item2;
        mates.EfficacyGroupData = new() { EfficacyList = [(EfficacyTarget.AllyMyTeam, shared)] };
        foreach (var skill in new[] { own, onField, mates }) hero.PassiveSkillController.Add(skill);
        // Hero and mate both hold this skill, and each holder gives its status to the whole team,
        // so either of them carries it twice.
        mate.PassiveSkillController.Add(mates);
        arena.Step(2);
        mate.PassiveSkillController.CheckConditionAndUpdate();
        Assert.Equal((2, 2, 2), Count());

        Switch();
        // Off the field the hero loses the one copy that InField gave; the other copy with the
        // same id stays, and so do the gifts within the team.
        Assert.Equal((1, 2, 2), Count());
        Switch();
        Assert.Equal((2, 2, 2), Count());
        for (var falls = 0; falls < 3; falls++)
        {
            arena.Wound(hero, 99_999);
            arena.Until(() => team is { IsSwitching: false, ActiveMember.Ctrl.IsIdle: true }, "Nobody follows");
            // The fallen hero has lost everything, and the mate keeps only the gift of its own
            // skill.
            Assert.Equal((0, 0, 1), Count());
            arena.Battle.RecoverMember(team.TeamId, BattleTeamData.MemberType.Main);
            // Recovered but not yet on the field, the hero has everything back except the copy
            // that needs InField, which comes with the switch.
            Assert.Equal((1, 2, 2), Count());
            Switch();
            Assert.Equal((2, 2, 2), Count());
        }

        void Switch()
        {
            arena.Battle.SwitchMember(team.SlotId, BattleTeamData.ActiveType.InActive1);
            arena.Until(() => team is { IsSwitching: false, ActiveMember.Ctrl.IsIdle: true }, "They don't change");
            arena.Step();
        }

        // The hero's own, those that he has from his team, and those that his mate has.
        (int, int, int) Count() => (Of(hero, own.Id), Of(hero, mates.Id), Of(mate, mates.Id));
        static int Of(UnitController unit, long id) =>
            unit.StatusEfficacyController.Efficacies().Count(efficacy => efficacy.EfficacyId == id);
    }

    [Fact]
    public void In_a_room_a_fallen_member_takes_only_what_nobody_else_gives()
    {
        using var arena = Arena.Duel(size: 6);
        foreach (var member in arena.Battle.Members) member.Ctrl!.PassiveSkillController.Clear();
        var (own, others) = (arena.Hero, arena.Party[1..]);
        var skill = Skill(0);
        skill.EfficacyGroupData = new()
            { EfficacyList = [(EfficacyTarget.AllyAllActive, skill.EfficacyGroupData!.EfficacyList[0].Data)] };
        own.PassiveSkillController.Add(skill);
        arena.Step(2);
        foreach (var other in others)
        {
            other.DisableParametersUpdate = true;
            other.PassiveSkillController.Add(skill);
            // What that player's game tells this one.
            own.AddEfficacy(skill.EfficacyGroupData.EfficacyList[0].Data, other);
        }
        arena.Step(2);
        // One status comes from the hero's own skill and one from each of the two others, who were
        // named as givers.
        Assert.Equal(3, Count());
        // The count goes from 3 to 2 to 1: a fall takes only the status of the fallen member, and
        // the hero's own remains.
        foreach (var (fallen, left) in others.Zip([2, 1]))
        {
            fallen.Parameters.Current.StatusData.Hp = 0;
            arena.Step(5);
            Assert.Equal(left, Count());
        }

        int Count() => own.StatusEfficacyController.Efficacies().Count(one => one.EfficacyId == skill.Id);
    }

    [Fact]
    public void Two_skills_with_the_same_heal_heal_twice_and_go_on_when_one_of_them_ends()
    {
        using var arena = Arena.Duel();
        var (hero, passives) = (arena.Hero, arena.Hero.PassiveSkillController);
        passives.Clear();
        var heal = new CommonEfficacyData { Id = ++_lastId, Type = EfficacyCommonType.RecoveryHp,
            IntValues = [0, 10, 0, 0, 0, 0, 0, 1, 0], FloatValues = [1] };
        PassiveSkillData[] skills = [Skill(0), Skill(0)];
        foreach (var skill in skills)
        {
            skill.EfficacyGroupData = new() { EfficacyList = [(EfficacyTarget.Self, new(heal))] };
            passives.Add(skill);
        }
        hero.Parameters.SetHpByRatio(0.1f);
        // That is 10 from each skill. With one removed, the next two frames bring nothing, and the
        // 120 after them bring 20, two lots of 10 from the skill that is left.
        Assert.Equal(20, Healed(2));
        passives.Remove(skills[1].Id);
        Assert.Equal(0, Healed(2));
        Assert.Equal(20, Healed(120));
        passives.Remove(skills[0].Id);
        Assert.Equal(0, Healed(120));

        int Healed(int frames)
        {
            var before = hero.Parameters.CurrentHp;
            arena.Step(frames);
            return hero.Parameters.CurrentHp - before;
        }
    }

    [Fact]
    public void Pulses_come_by_the_interval_and_once_for_each_fall_and_cleared_skills_stop_listening()
    {
        using var ring = new Sparring();
        var (hero, passives) = (ring.Hero, ring.Hero.PassiveSkillController);
        PassiveSkillData ticking = Skill(9, Condition(RegularIntervals)), last = Skill(9, Condition(Dead)),
            always = Skill(0);
        foreach (var skill in new[] { ticking, last, always,
            Skill(0, Condition(PassiveSkillConditionType.StageStart)) }) passives.Add(skill);
        // Each reading runs a hundred frames of its own, so this line takes three hundred. The
        // skill with the interval is active in three of its frames, the one without conditions in
        // all.
        Assert.Equal((3, 0, 100), (Frames(ticking), Frames(last), Frames(always)));

        hero.Parameters.Current.StatusData.Hp = 0;
        // The reading for last has to come first: its one pulse falls in the frames after the
        // death, and a reading of another skill would use them up.
        Assert.Equal((1, 0, 0), (Frames(last), Frames(ticking), Frames(always)));
        passives.RecoverConditions();
        Assert.Equal(1, Frames(last));

        // Clear empties the list, so the condition is fetched beforehand; the event raised
        // afterwards must not reach it.
        var listening = passives.Conditions.OfType<StageStartCondition>().Single();
        passives.Clear();
        EventDispatcher.I.RaiseEvent(new BattleStageStartEvent());
        Assert.False(listening.IsSuccess());

        // In how many of a hundred frames it is active.
        int Frames(PassiveSkillData skill) => Enumerable.Range(0, 100).Count(_ =>
        {
            ring.Run(1);
            return passives.IsActive(skill.Id);
        });
    }

    [Fact]
    public void Every_member_hears_the_start_of_a_quest_and_a_stage_and_those_on_the_field_its_end()
    {
        using var test = new TestBattle();
        test.LendParty(size: 6, level: 20);
        test.Enter();
        test.Reach("Start");
        // The duration of 99 keeps each status long after the momentary event, so it can be read
        // later as a record of what was heard.
        PassiveSkillData[] skills =
            [Skill(99, Condition(QuestStart)), Skill(99, Condition(PassiveSkillConditionType.StageStart)),
                Skill(99, Condition(StageEnd)), Skill(99, Condition(SubCharacter))];
        // The skills are added at Start, before the events of the quest and its first stage are
        // raised; added later, they would miss them.
        foreach (var member in test.Battle.Members)
        {
            foreach (var skill in skills) member.Ctrl!.PassiveSkillController.Add(skill);
        }
        var (hero, sub) = (test.Battle.CurrentPlayerData!, test.Battle.Party[0].Sub1);

        test.Reach("Playing");
        test.Run(0.1f);
        // There is one digit for each skill in the order above: 1101 means that the sub heard the
        // quest and the stage begin, heard no stage end, and is a sub character.
        Assert.Equal(("1100", "1101"), (Applied(hero), Applied(sub)));
        test.Game.Drive("set Battle DefeatEnemies");
        test.Until(() => test.Battle.PriorityClearGimmick is not null, "The exit stays shut");
        test.Run(0.1f);
        Assert.Equal("1110", Applied(hero));
        test.AssertNoErrors();

        string Applied(BattleCharacterData member) => string.Concat(
            skills.Select(skill => member.Ctrl!.StatusEfficacyController.HasEfficacy(skill.Id) ? 1 : 0));
    }

    /// <summary>
    /// Enters a blow in the collections of both units without playing an attack, so conditions on
    /// either side can see it. The attack id decides the category: the cases above take the default
    /// for a slash, 10100501 for a blow, 10100801 for a thrust and 10109901 for magic. The attacker
    /// needs at least one attack trigger.
    /// </summary>
    private static void Strike(
        UnitController from, UnitController to, long attackId = 10101001, AttributeType attribute = default,
        bool critical = false)
    {
        var tables = GameServices.Get<MasterManager>();
        var damage = new Damage(tables.MasterAttackContainer.Require(attackId), tables.MasterDamageContainer.Require(1),
            from, from, to, attribute,
            HitEffectType.NORMAL, to.Position, critical, from.Direction, 0);
        from.AddAttackCollection(to, damage);
        to.AddHitDamageCollection(from.AttackTriggers[0], damage);
    }

    /// <summary>
    /// The rate counts out of 10000, so by default chance never stands in the way. Two zeros follow
    /// the given values: none at all become [0, 0], and [1, 3000] becomes [1, 3000, 0, 0].
    /// </summary>
    private PassiveSkillConditionData Condition(PassiveSkillConditionType type, int[]? values = null,
        int rate = 10000) =>
        new() { Id = ++_lastId, Type = type, Rate = rate, IntValues = [.. values ?? [], 0, 0],
            FloatValues = [0.5f, 0] };

    /// <summary>It raises luck by a status that has the skill's own id.</summary>
    private PassiveSkillData Skill(float duration, params PassiveSkillConditionData[] conditions)
    {
        // A duration of 0 ties the status to the skill's conditions; a positive one lets it run
        // out by itself.
        var luck = new StatusEfficacyData { Id = ++_lastId, Type = EfficacyStatusType.Luck, Value = 11000,
            Duration = duration };
        return new()
        {
            Id = luck.Id, Conditions = conditions,
            EfficacyGroupData = new() { EfficacyList = [(EfficacyTarget.Self, new(luck))] },
        };
    }
}
