using System.Numerics;
using System.Text;
using Tarnel.Battle;
using Tarnel.Engine.Trees;
using Tarnel.Master;
using static Tarnel.Battle.AIEvent.Event;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>Events, the lottery, and the nodes of actions, each in a small AI of its own.</summary>
public sealed class AiTests : IDisposable
{
    private const long NightPool = 10200000000016;

    private readonly Arena _arena = new();

    private CharacterUnitController Hero => _arena.Hero;
    private EnemyUnitController Enemy => _arena.Enemy;

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void Every_event_holds_once_its_condition_has_come_about()
    {
        // The hero is the healer, whose second skill also cures.
        _arena.Test.LendParty(size: 6, level: 10, first: 2);
        _arena.Begin(
            BattleAutoMode.MANUAL, Place(Gloamhart), Place(Mossback, x: 8, z: 3), Place(Palewick, x: 8, z: -3));
        _arena.Hold();
        _arena.Face(8);
        var (mossback, ally) = (_arena.Battle.Enemies[1].Ctrl!, _arena.Party[1]);
        Toughen(Hero);
        _arena.Battle.RecommendCombatPower = 0;
        (AIEvent.Event When, UnitController Of, float From, float To, Action Cause)[] cases =
        [
            (HP_RANGE, Enemy, 0, 50, () => Enemy.Parameters.SetHpByRatio(0.49f)),
            (COMBAT_RANGE, Enemy, 4, 6, () => _arena.Face(4)),
            (NEAR_THE_EDGE, Enemy, 0.5f, 0, () => Enemy.SetPositionOnSafe(new Vector3(3, 0, 99))),
            (WEAK_POINT_HP_RANGE, Enemy, 10, 20, () => Enemy.AddReceivedDamage(6, Enemy.Parameters.MaxHp / 9)),
            (COMBAT_TIMER, Enemy, 3, 0, () => _arena.Test.Run(3)),
            (RESPONSE_EVENT_1, Enemy, 0, 0, () => Perform(mossback, "'action': 'RequestEvent_1'", 0.2f)),
            (RESPONSE_EVENT_2, Enemy, 0, 0, () => Perform(mossback, "'action': 'RequestEvent_2'", 0.2f)),
            (RESPONSE_EVENT_3, Enemy, 0, 0, () => Perform(mossback, "'action': 'RequestEvent_3'", 0.2f)),
            (SP_FULL_TARGET_BOSS_HP_RANGE, Hero, 0, 50, () => _arena.Battle.SetChargePoint(Hero.Object, 100)),
            (SP_FULL_TARGET_NOT_BOSS_HP_RANGE, Hero, 0, 101, () => Hero.SetTargetObject(mossback)),
            (ALLY_EMERGENCY_HP_RANGE, Hero, 0, 30, () => ally.Parameters.SetHpByRatio(0.25f)),
            (SHOULD_SWITCH_BUDDY, ally, 0, 0, () => ally.Parameters.SetHpByRatio(0.15f)),
            (ALLY_ABNORMAL_CONDITION, Hero, 0, 0,
                () => ally.AddEfficacyDirectly(EfficacyCategory.Ailment, Poison, false, false, false, null)),
            (INVADING_PREDICTION, Hero, 0, 0, () => Threaten(Enemy, 1, distance: 7)),
            (IN_PREDICTION, Hero, 0, 0, () => Threaten(Enemy, 2, distance: 5)),
            (IN_TARGET_SIGN, Hero, 0, 0, () => Threaten(Enemy, 4, distance: 5)),
            (IN_IMPACT_POINT, Hero, 0, 0, () => Threaten(mossback, 2, distance: -1.3f)),
            (IN_GROUND_ATTACK_BULLET, Hero, 0, 0, Pool),
            (ALIVE_ENEMY_COUNT_RANGE, Enemy, 0, 1, () => _arena.Wound(mossback, 999_999)),
            (DEFEAT_ALL_ENEMY, Hero, 0, 0, () => BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies)),
        ];
        Give(Enemy, "'modes': { 'STANDBY': { 'events': ['e'] } }, 'events': { 'e': { 'data': [{}] } }");
        foreach (var other in _arena.Battle.Enemies.Skip(1)) other.AICtrl!.Pause();
        foreach (var (when, unit, from, to, cause) in cases)
        {
            var asked = new AIEvent { When = when, Value1 = from, Value2 = to };
            Assert.False(unit.AIController!.Conditions.CheckEventCondition(asked), $"{when} holds too early");
            cause();
            _arena.Until(() => unit.AIController.Conditions.CheckEventCondition(asked), $"{when} never holds", 4);
        }
        Assert.True(Hero.AIController!.Conditions.CheckEventCondition(new AIEvent { When = BOSS_ON_STAGE }));

        // The others have tests of their own, or are never asked.
        AIEvent.Event[] others =
        [
            ONCE_AT_START, NONE_CONDITION_CHECK, DAMAGE, KNOCK_BACK, TARGET_IS_BEHIND_ME, BOSS_ON_STAGE, PLAYABLE,
            NOT_DEFINE, PARTY_IS_UP_AGAIN,
        ];
        Assert.Equal(Enum.GetValues<AIEvent.Event>(), cases.Select(one => one.When).Concat(others).Order());

        void Threaten(EnemyUnitController enemy, int attack, float distance)
        {
            _arena.Until(() => Enemy.IsIdle && Hero.IsIdle && BulletSpawner.Instance!.Bullets.Count == 0, "No rest");
            _arena.Face(distance);
            enemy.SetTargetObject(Hero);
            enemy.AddStateCommand(UnitState.Attack, false, attack, 0, StateCommand.AllClips);
        }

        void Pool()
        {
            _arena.Test.Game.Await(BulletSpawner.Instance!.Load([NightPool]));
            BulletSpawner.Instance.Spawn(NightPool, Enemy, Enemy.Position + Vector3.UnitY, Hero.Transform, default)!
                .Shot(Enemy.DirectionVector);
        }
    }

    [Fact]
    public void Events_are_asked_in_their_order_and_keep_their_intervals_and_a_lottery_its_weights()
    {
        Meet(Hushling);
        Give(Enemy, """
            'modes': { 'STANDBY': { 'events': ['draw', 'never', 'slow', 'once'] }, 'PLAYABLE': { 'events': ['own'] } },
            'events': {
              'once': { 'when': 'ONCE_AT_START', 'priority': -2, 'data': [{ 'value2': 1 }, { 'value2': 2 }] },
              'slow': { 'intervalTime': 10, 'priority': -1, 'data': [{}] },
              'never': { 'eventLotteryRatio': 0, 'priority': -3, 'data': [{}] },
              'draw': { 'dataSelectType': 'LOTTERY', 'data': [{ 'value1': 3 }, { 'value1': 0 }, { 'value1': 1 }] },
              'own': { 'when': 'PLAYABLE', 'data': [{ 'action': 'Attack_1', 'timeLimitSec': 7 }] } }
            """);
        var (ai, chosen) = (Enemy.AIController!, new List<(string Event, float Weight)>());
        for (var (frame, before) = (0, ai.CurrentState); frame < 60 * 45; frame++, before = ai.CurrentState)
        {
            _arena.Step();
            if (before != ai.CurrentState && ai.CurrentState == AIController.State.PLAY)
            {
                chosen.Add((ai.CurrentEvent!.Id, ai.CurrentData!.Value1));
            }
        }

        Assert.Equal(["once", "once", "slow", "draw"], chosen.Take(4).Select(one => one.Event));
        Assert.Equal(7, chosen.Count(one => one.Event != "draw"));
        Assert.Equal(0.75, chosen.Count(one => one.Weight == 3) / (double)chosen.Count, 0.05);
        Assert.DoesNotContain(chosen, one => one.Weight == 0);
        Assert.Equal(7, ai.GetPlayableActionData(ActionLabel.Attack_1)!.TimeLimitSec);
    }

    [Theory]
    [InlineData("'when': 'DAMAGE', 'interruptType': 'Damage', 'forceInterrupt': true", 0, 0.2f)]
    [InlineData("'when': 'DAMAGE', 'interruptType': 'Damage'", 0, 2)]
    [InlineData("'when': 'KNOCK_BACK', 'interruptType': 'KnockBack', 'forceInterrupt': true", 999, 0.7f)]
    [InlineData("'when': 'TARGET_IS_BEHIND_ME'", 0, 2)]
    public void A_hit_cuts_into_a_rest_only_for_an_event_that_forces_its_way(string trigger, int stagger, float after)
    {
        Meet(Mossback);
        Give(Enemy, $$"""
            'actions': { 'Idle': { 'is': 'EnemyIdleByTimeCommandAction', 'loopTime': 2.5 } },
            'modes': { 'STANDBY': { 'events': ['answer', 'rest'] } },
            'events': { 'rest': { 'data': [{ 'postAction': 'Idle' }] },
              'answer': { {{trigger}}, 'data': [{ 'action': 'Attack_3' }] } }
            """);
        _arena.Test.Run(0.5f);
        var start = _arena.Battle.ElapsedTime;

        _arena.Face(-2);
        Enemy.AddDamage(new InstantDamage(1, default) { KnockBackDamage = stagger, AttackerPosition = new(-9, 0, 0) });
        _arena.Until(() => Enemy.UnitState == UnitState.Attack, "It doesn't answer", 4);

        Assert.InRange(_arena.Battle.ElapsedTime - start, after - 0.4f, after + 0.5f);
    }

    [Fact]
    public void Each_order_brings_its_unit_into_its_states_and_where_it_should_be()
    {
        Meet(Mossback);
        Toughen(Hero, Enemy);
        // The enemy begins at x = 3, the hero at x = 0.
        (string Entry, string States, float Least, float Most)[] cases =
        [
            ("'action': 'Walk', 'actionTriggerSize': [1.5, 1]", "Move", 1.5f, 1.85f),
            ("'action': 'Run', 'actionTriggerSize': [0.01, 0.01], 'timeLimitSec': 0.3", "Move", 1.8f, 2.7f),
            ("'action': 'Run', 'actionTriggerSize': [2, 1], 'actionTriggerAnchor': 'FRONT'", "Move", 1.7f, 2),
            ("'action': 'WalkAway'", "Move", 3.45f, 3.7f),
            ("'action': 'RunAway'", "Move", 4, 4.8f),
            ("'action': 'StepForward'", "Step", 0.5f, 2.8f),
            ("'action': 'StepBackwardFromTarget'", "Step", 3.2f, 6),
            ("'preAction': 'Turn', 'action': 'Attack_3'", "Turn Turn Attack", 3, 3),
            ("'action': 'Damage'", "KnockBack", 3, 3),
            ("'action': 'Stun'", "Stun", 3, 3),
            ("'action': 'Down'", "Down", 3, 3),
            ("'action': 'Guard'", "Guard", 3, 3),
            ("'preAction': 'IdleForce', 'action': 'WaitPrediction'", "", 3, 3),
        ];
        foreach (var (entry, states, least, most) in cases)
        {
            _arena.Face(3);
            var seen = Perform(Enemy, entry);
            Assert.True(seen == states && Enemy.Position.X >= least - 0.01f && Enemy.Position.X <= most + 0.01f,
                $"{entry}: {seen} to {Enemy.Position}");
        }
    }

    [Fact]
    public void A_guard_can_wait_for_a_blow_and_an_attack_can_be_played_in_part()
    {
        Meet(Mossback);
        Act("{ 'is': 'EnemyGuardByDamageCommandAction' }", seconds: 5);
        Assert.Equal(UnitState.Guard, Enemy.UnitState);
        _arena.Wound(Enemy, 1);
        _arena.Until(() => Enemy.IsIdle, "It guards on", 0.2f);

        Act("{ 'is': 'EnemyGuardCommandAction', 'type': 'TIME', 'loopTime': 0.5 }", seconds: 0.7f);
        Assert.Equal((UnitState.Guard, UnitState.Wait), (Enemy.PrevUnitState, Enemy.UnitState));

        // Its ram without the wind-up and the recovery: 34 frames.
        _arena.Face(8);
        Act("{ 'is': 'UnitIndexClipAttackCommandAction', 'attackIndex': 1, 'startClipIndex': 1, 'endClipIndex': 1 }",
            seconds: 0.7f);
        Assert.True(Enemy is { IsIdle: true, Position.X: < -0.5f }, $"{_arena.Test}");

        Act("""
            { 'is': 'Sequence', 'children': [
              { 'is': 'AiChangeStateAction', 'state': 'NONE' },
              { 'is': 'EnemyIdleByTimeCommandAction', 'loopTime': 9 } ] }
            """, seconds: 0.2f);
        Assert.Equal(AIController.State.NONE, Enemy.AIController!.CurrentState);
    }

    [Fact]
    public void Trees_can_ask_about_their_unit()
    {
        Meet(Hushling);
        Hero.AIController!.ForceEndState();
        Hero.AIController.ChangeStep(AIController.Step.Step2);
        Hero.SetDirection(Direction.Left);
        Hero.SetStateCommand(new StateCommand(UnitState.Charge) { IsForceChange = true });
        Enemy.AIController!.ChangeState(AIController.State.NONE);
        Enemy.SetUnitState(UnitState.Guard);
        string[] decorators =
        [
            "'is': 'UnitAutoDirectionDecorator'", "'is': 'UnitStateCommandDecorator', 'unitState': 'Charge'",
            .. new[]
            {
                "'is': 'UnitAutoDirectionCalculator'", "'is': 'ControlledConditionCalculator'",
                "'is': 'UnitStateCalculator', 'unitState': 'Wait'", "'is': 'ForceChangeUnitStateCommandCalculator'",
                "'is': 'UnitStateCommandCalculator', 'unitState': 'Charge'",
                "'is': 'AIControllerStateConditionCalculator', 'state': 'END'",
                "'is': 'AIControllerStepConditionCalculator', 'step': 'Step2'",
            }.Select(calculator => $"'is': 'Condition', 'holds': {{ {calculator} }}"),
        ];

        Assert.All(
            decorators, decorator => Assert.Equal((true, false), (Passes(Hero, decorator), Passes(Enemy, decorator))));

        static bool Passes(UnitController unit, string decorator)
        {
            var node = $"'is': 'UnitTurnCommandAction', 'decorators': [{{ {decorator} }}]";
            var source = Read($"'actions': {{ 'None': {{ {node} }} }}").Actions[ActionLabel.None];
            unit.ClearStateCommands();
            new SceneObject("Asks", unit.Object).Add<BehaviourTree>(tree => tree.Source = source).Step();
            return unit.StateCommands.Count > 0;
        }
    }

    [Theory]
    [InlineData(Mossback, 1, "LeavePrediction", IN_PREDICTION)]
    [InlineData(Mossback, 2, "LeaveImpactPoint", IN_IMPACT_POINT)]
    [InlineData(Palewick, 1, "LeaveTargetSign", IN_TARGET_SIGN)]
    [InlineData(Gloamhart, 4, "LeaveTargetSign", IN_TARGET_SIGN)]
    public void A_character_gets_out_of_what_is_announced(long enemyId, int attack, string action, AIEvent.Event danger)
    {
        Meet(enemyId);
        _arena.Face(4.5f);
        Give(Hero, $$"""
            'modes': { 'STANDBY': { 'events': ['flee'] } },
            'events': { 'flee': { 'when': '{{danger}}', 'data': [{ 'action': '{{action}}' }] } }
            """);

        _arena.Attack(attack);
        _arena.Test.Run(4);

        Assert.Equal((ActionLabel?)Enum.Parse<ActionLabel>(action), Hero.AIController!.CurrentData?.Action);
        Assert.Equal(1, Hero.Parameters.CurrentHpRatio());
    }

    [Fact]
    public void A_character_leaves_a_pool_and_can_run_to_the_middle()
    {
        Meet(Snuffer);
        _arena.Face(6);
        _arena.Attack(4);
        _arena.Until(Hero.TestInsideGroundAttackBullet, "No pool lies there");

        Perform(Hero, "'action': 'LeaveGroundAttackBullet'");
        Assert.False(Hero.TestInsideGroundAttackBullet());

        Hero.SetPosition(Navigation.GetCenterPositionOfWalkingArea() + new Vector3(-4, 0, 2));
        Perform(Hero, "'action': 'RunToCenterOfStage'");
        Assert.InRange(Vector3.Distance(Hero.Position, Navigation.GetCenterPositionOfWalkingArea()), 0, 0.6f);
    }

    [Fact]
    public void A_boss_turns_to_the_team_that_it_hates_most_while_that_stands()
    {
        Meet(Gloamhart, size: 3);
        var (ai, party) = (Enemy.AIController!, _arena.Party);
        Give(Enemy, """
            'modes': { 'STANDBY': { 'target': 'COMBAT_MOST_HATE', 'events': ['e'] } },
            'events': { 'e': { 'data': [{}] } }
            """);
        Enemy.AddHateAmount(2, 50);
        Enemy.AddHateAmount(3, 80);
        Assert.Same(party[2], Hated());

        Enemy.DownHateAmount(3, 31);
        Assert.Same(party[1], Hated());

        _arena.Wound(party[1], 999_999);
        Assert.Same(party[2], Hated());

        UnitController? Hated()
        {
            ai.Targets.FindTarget();
            return Enemy.TargetController;
        }
    }

    [Theory]
    [InlineData("'modes': { 'STANDBY': { 'events': ['fihgt'] } }, 'events': { 'fight': {} }",
        "there is no event \"fihgt\"")]
    [InlineData("'modes': { 'BATTLE': { 'events': [] } }", "the mode BATTLE has no events")]
    [InlineData("'events': { 'e': { 'data': [{ 'action': 'Dance' }] } }", "Dance")]
    [InlineData("'actions': { 'Run': { 'is': 'Gallop' } }", "Gallop")]
    [InlineData("'speed': 3", "an AI has no \"speed\"")]
    public void A_wrong_document_says_what_is_wrong(string fields, string fault) =>
        Assert.Contains(fault, Assert.Throws<DocumentException>(() => Read(fields)).Message);

    private static AIAsset Read(string fields) =>
        AIAssetReader.Read(DataNode.Parse(Encoding.UTF8.GetBytes($"{{ {fields.Replace('\'', '"')} }}"), "test.json"));

    /// <summary>It is the only AI of its side that runs.</summary>
    private void Give(UnitController unit, string fields)
    {
        var ai = unit.AIController!;
        ai.Init(unit.Object, unit, Read($"'allowActiveAiOnSetup': true, {fields}"), AITarget.NONE, null,
            _arena.Battle.FindBattleCharacterData(unit.Object));
        ai.Setup();
        ai.WakeUp();
        if (unit.IsEnemy) AIManager.Instance!.IsPauseEnemy = false;
        else AIManager.Instance!.IsPauseCharacter = false;
    }

    private void Meet(long enemyId, int size = 1)
    {
        _arena.Test.LendParty(size, level: 10);
        _arena.Begin(BattleAutoMode.MANUAL, Place(enemyId));
        _arena.Hold();
        _arena.Face(3);
    }

    /// <summary>Has the enemy run a tree once.</summary>
    private void Act(string tree, float seconds) => Perform(Enemy, "'action': 'Idle'", seconds, $"'Idle': {tree}");

    /// <summary>Has a unit carry out one entry, and answers with the states that it went through.</summary>
    private string Perform(UnitController unit, string entry, float seconds = 5, string actions = "")
    {
        Give(unit, $$"""
            'actions': { {{actions}} }, 'modes': { 'STANDBY': { 'events': ['e'] } },
            'events': { 'e': { 'when': 'ONCE_AT_START', 'data': [{ {{entry}} }] } }
            """);
        List<UnitState> states = [];
        for (var (frame, before) = (0, unit.UnitState); frame < seconds * 60; frame++, before = unit.UnitState)
        {
            _arena.Step();
            if (unit.UnitState != before && unit.UnitState != UnitState.Wait) states.Add(unit.UnitState);
        }
        return string.Join(' ', states);
    }
}
