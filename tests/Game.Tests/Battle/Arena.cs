/*
 * Puts a TestBattle on the LowRoad quest and swaps the enemies of its first stage for the
 * caller's. A test lends a party, calls Begin, and calls Hold if nobody is to act by himself; Duel
 * does the three in this order. Then it places, wounds or commands the units and lets frames pass
 * with Step or Until. Hero and Enemy are looked up anew at each use, so they need a battle that
 * has begun. Dispose makes the test fail if errors were gathered.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>
/// The first stage of the first quest, with enemies of the test's choice. It must end without an error.
/// </summary>
sealed class Arena : IDisposable
{
    public const long Hushling = 5001001, Mossback = 5002001, Cinderwing = 5003001, Bramblekin = 5004001,
        Rillspite = 5005001, Palewick = 5006001, PaleSexton = 5006002, OldDrowse = 5007001, Gloamhart = 5008001,
        Undertow = 5005002, Snuffer = 5009001, Stillheron = 5010001, Wickmole = 5011001, Numbell = 5012001;

    /// <summary>Rows of ailments.</summary>
    public const long Poison = 2, Sleep = 3;

    public TestBattle Test { get; } = new();
    public EventListeners Listeners { get; } = new();
    public BattleManager Battle => Test.Battle;
    public CharacterUnitController Hero => Battle.CurrentPlayer!;
    public EnemyUnitController Enemy => Battle.Enemies[0].Ctrl!;

    /// <summary>Those on the field.</summary>
    public CharacterUnitController[] Party => [.. Battle.Party.Select(team => team.ActiveMember.Ctrl!)];

    /// <summary>
    /// With the defaults the enemy stands at x = 3, where Face puts it too, and has the level that
    /// Duel and Lend give the party.
    /// </summary>
    public static StageEnemyData Place(long enemyId, float x = 3, float z = 0, int summonGroup = 0) => new()
    {
        enemyId = enemyId, level = 10, spawnPosition = new Vector3(x, 0, z),
        summonData = new() { groupId = summonGroup, repeatNum = 3, lotteryWeight = 1 },
    };

    /// <summary>One fighter and one enemy, who do nothing unbidden.</summary>
    public static Arena Duel(long enemyId = Hushling, int size = 1, int first = 0)
    {
        // The party has to be lent before Begin, and Hold comes last because it needs the units
        // and the AIManager of a running battle.
        var arena = new Arena();
        arena.Test.LendParty(size, level: 10, first);
        arena.Begin(BattleAutoMode.MANUAL, Place(enemyId));
        arena.Hold();
        return arena;
    }

    /// <summary>Only these units' HP don't run out.</summary>
    public static void Toughen(params IEnumerable<UnitController> units)
    {
        // Origin and current HP rise together, so the unit still counts as unhurt.
        foreach (var unit in units)
        {
            unit.Parameters.Origin.StatusData.Hp = unit.Parameters.Current.StatusData.Hp = 1_000_000;
        }
    }

    /// <summary>A party whose members all have these strategies.</summary>
    public void Lend(int size, int first, params (StrategyCategory Category, int Type)[] choices)
    {
        // A row is taken if its pair of category and type is among the choices. The ids follow the
        // table's order, and a pair without a row adds nothing.
        Test.Quick.StrategyIds =
        [
            .. Test.Game.Get<Masters>().CharacterStrategy.DataList
                .Where(row => choices.Contains((row.Category, row.Type))).Select(row => row.MasterCharacterStrategyId),
        ];
        Test.LendParty(size, level: 10, first);
    }

    public void Begin(BattleAutoMode mode, params StageEnemyData[] enemies) => Begin(1, mode, enemies);

    public void Begin(int seed, BattleAutoMode mode, params StageEnemyData[] enemies)
    {
        // Enter provides the quest whose first stage is overwritten next. That has to happen
        // before the frames up to "Playing", in which the enemies appear.
        Test.Enter(TestBattle.LowRoad, seed, asksServer: false);
        Test.Quest.QuestEnemies![0] = new() { stageEnemyDatas = [.. enemies] };
        Test.Quest.AutoMode = mode;
        Test.Reach("Playing");
        Test.World.Step(draw: false);
        // The battle can come up in another mode than the quest was given, so both are set again.
        if (Battle.AutoMode != mode) Battle.AutoMode = Test.Quest.AutoMode = mode;
    }

    /// <summary>Stops all AIs, and waits until everybody stands.</summary>
    public void Hold()
    {
        // A tenth of a second passes first, so that idleness isn't judged in the very frame of the
        // pause. Of the enemies, the first alone is waited for.
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = true;
        Test.Run(0.1f);
        Test.Until(() => Hero.IsIdle && Enemy.IsIdle, "They don't come to rest");
    }

    /// <summary>Puts the enemy in the middle, facing left, and the hero so far before it, facing it.</summary>
    public void Face(float distance, float depth = 0)
    {
        Put(Enemy, new Vector3(3, 0, 0), Direction.Left);
        // Face(2) puts the hero at x = 1, looking right. Face(-2) puts him behind the enemy at x =
        // 5, looking left.
        Put(Hero, new Vector3(3 - distance, 0, depth), distance >= 0 ? Direction.Right : Direction.Left);
        Enemy.SetTargetObject(Hero);
        Hero.SetTargetObject(Enemy);
        Step();
    }

    public static void Put(UnitController unit, Vector3 place, Direction direction)
    {
        // Leftover inertia would carry the unit on from its new place, and with the old previous
        // position the jump could pass for a movement.
        unit.SetInertia(default);
        unit.SetPosition(place);
        unit.SetDirection(direction);
        unit.UpdatePrevPosition();
    }

    /// <summary>
    /// This hands over the command and steps no frame, so the caller has to let time pass.
    /// </summary>
    public void Attack(int number) => Enemy.AddStateCommand(UnitState.Attack, false, number, 0, StateCommand.AllClips);

    public void Wound(UnitController unit, int damage)
    {
        unit.AddDamage(new InstantDamage(damage, unit.Position) { IgnoreInvincible = true });
        Step();
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++) Test.World.Step(draw: false);
    }

    /// <summary>
    /// Seconds become frames at 60 each: 30 give 1800, and 0.01 is cut to 0.
    /// </summary>
    public void Until(Func<bool> holds, string otherwise, float seconds = 30) =>
        Test.Until(holds, otherwise, (int)(seconds * 60));

    public void Dispose()
    {
        // The errors are copied while the battle still exists and judged last, so that a failure
        // here leaves nothing undisposed.
        string[] errors = [.. Test.Errors];
        Listeners.Dispose();
        Test.Dispose();
        Assert.Empty(errors);
    }
}
