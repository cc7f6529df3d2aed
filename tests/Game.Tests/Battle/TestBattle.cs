using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

/// <summary>Quests of the shipped content, played without a window by a player who has been everywhere.</summary>
sealed class TestBattle : IDisposable
{
    /// <summary>Two stages of the weakest creatures, and four that end at a boss.</summary>
    public const long LowRoad = 210010001102, Gloamwood = 210010001105;

    private const int MostFrames = 60 * 60 * 12;

    private readonly Log.LogCapture _log = Log.Capture();

    public TestBattle(string? directory = null) => Game = TestGame.Veteran(directory: directory);
    public TestBattle(TestGame game) => Game = game;

    public TestGame Game { get; }
    public World World => Game.World;
    public BattleManager Battle => BattleManager.Instance!;
    public QuestInfo Quest => Game.Get<UserInfo>().currentQuestInfo;
    public QuickBattle Quick => field ??= Game.Container.Create<QuickBattle>();

    /// <summary>All errors that were logged, with where they came from.</summary>
    public IEnumerable<string> Errors =>
        _log.Lines.Where(line => line.Level == LogLevel.Error).Select(line => $"{line}");

    /// <summary>The state of "graphs/Battle/Main" that runs now.</summary>
    public string? Step => _main.Exists() || (_main = Find()) is not null ? _main.Current?.Name : null;

    private Engine.Graphs.StateGraph? _main;

    /// <summary>A battle whose fight has just begun, with the player's own party.</summary>
    public static TestBattle Begin(long chapterId = LowRoad, int seed = 1, BattleAutoMode mode = BattleAutoMode.AUTO)
    {
        var battle = new TestBattle();
        battle.Start(chapterId, seed, mode);
        return battle;
    }

    /// <summary>The next start of a game that ended in a quest, whose player says yes to going on.</summary>
    public static TestBattle Resumed(string directory)
    {
        var battle = new TestBattle(new TestGame(withServer: true, directory: directory));
        battle.Game.Start();
        battle.Game.ReachTitle();
        battle.Game.Drive("click UITitleView/touchArea", "wait UIGenericModal 30",
            "click UIGenericModal/positiveButton");
        battle.Game.WaitForScreen("Battle");
        battle.Quest.stories!.Clear();
        battle.Reach("Playing");
        return battle;
    }

    /// <summary>So many of the fighters, from one of them on.</summary>
    public void LendParty(int size, int level, int first = 0, params long[] itemIds) =>
        Game.Await(Quick.LendPartyAsync(Quick.Fighters.Concat(Quick.Fighters).Skip(first).Take(size), level, itemIds));

    public void Start(
        long chapterId = LowRoad, int seed = 1, BattleAutoMode mode = BattleAutoMode.AUTO, bool asksServer = true)
    {
        Enter(chapterId, seed, asksServer);
        Quest.AutoMode = mode;
        Reach("Playing");
        World.Step();
        if (Battle.AutoMode != mode) Battle.AutoMode = Quest.AutoMode = mode;
    }

    /// <summary>Only leaves the village, and passes over the quest's stories.</summary>
    public void Enter(long chapterId = LowRoad, int seed = 1, bool asksServer = true)
    {
        BattleRandom.FixedSeed = seed;
        Game.Await(Quick.StartAsync(chapterId, asksServer));
        Quest.stories!.Clear();
    }

    /// <summary>Plays until the quest is won, or the party is beaten.</summary>
    public bool FightToEnd(int mostFrames = MostFrames)
    {
        Until(() => Step is "Clear" or "Failed" || (Step == "Playing" && Battle is { IsLose: true, InQuest: false }),
            "The battle doesn't end", mostFrames);
        return Step == "Clear";
    }

    public void Reach(string step, int mostFrames = 3600) =>
        Until(() => Step == step, $"{step} isn't reached", mostFrames);

    /// <summary>Home again, without a result.</summary>
    public void Leave()
    {
        World.Messages.Publish(new OutGameTransition(UIIndex.Home));
        Game.WaitForScreen("OutGame");
        Game.WaitForHome();
    }

    /// <summary>No picture is drawn meanwhile.</summary>
    public void Until(Func<bool> holds, string otherwise, int mostFrames = 3600)
    {
        for (var frame = 0; !holds(); frame++)
        {
            if (frame == mostFrames) Assert.Fail($"{otherwise}: {this}");
            World.Step(draw: false);
        }
    }

    public void Run(float seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++) World.Step(draw: false);
    }

    /// <summary>Forgets the errors so far, which the test has caused on purpose.</summary>
    public void Forgive() => _log.Lines.Clear();

    public void AssertNoErrors() => Assert.True(!Errors.Any(), string.Join('\n', Errors.Distinct().Take(6)));

    public override string ToString()
    {
        var battle = BattleManager.Instance;
        IEnumerable<UnitController?> units =
            [.. battle?.Members.Select(member => member.Ctrl) ?? [],
                .. battle?.Enemies.Select(enemy => enemy.Ctrl) ?? []];
        return string.Join('\n', [
            $"{Game.Screen}/{Step}, stage {Quest.nextStageIndex} of {Quest.masterQuestChapterId}",
            $"after {battle?.ElapsedTime:0} s",
            .. units.Where(unit => unit is { HasParameters: true, Object.IsActive: true }).Select(unit =>
                $"{unit!.GetUnitId()} {unit.UnitState} {unit.Parameters.CurrentHp} HP at {unit.Position:0.0} "
                + unit.AIController?.Summary),
            .. Errors.Take(4)]);
    }

    public void Dispose()
    {
        _log.Dispose();
        Game.Dispose();
    }

    private Engine.Graphs.StateGraph? Find() =>
        World.Frame % 4 == 0 ? Game.Root.Object.GetBelow<BattleMainPrepareState>().FirstOrDefault()?.Graph : null;
}
