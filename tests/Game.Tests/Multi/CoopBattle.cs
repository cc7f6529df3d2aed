using System.Numerics;
using Tarnel.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>One battle that several whole games fight together, without a window.</summary>
sealed class CoopBattle : IDisposable
{
    public const long Harbour = 210010001202;

    private const string Party = "pinfo";

    private readonly Log.LogCapture _log = Log.Capture();

    public CoopBattle(int players = 3, double delay = 0, double jitter = 0)
    {
        Games = new(players, withServer: true);
        for (var i = 0; i < players; i++)
        {
            var game = Games[i];
            Games.In(i, () => game.Get<UserStartupStatusRepository>().SetSelectedLanguage("en"));
            Games.Await(i, () => game.Container.Create<QuickStart>().RunAsync(PlayerStart.Veteran), 20_000);
        }
        Games.EnterRoom(maxPlayers: players > 3 ? 6 : 3);
        foreach (var player in Everyone)
        {
            Games.RoadOf(player).Delay = delay;
            Games.RoadOf(player).Jitter = jitter;
        }
    }

    public Together Games { get; }
    public IEnumerable<int> Everyone => Enumerable.Range(0, Games.Count);
    public IEnumerable<string> Errors =>
        _log.Lines.Where(line => line.Level == LogLevel.Error).Select(line => $"{line}");

    public BattleManager BattleOf(int player) => Games.In(player, () => BattleManager.Instance!);

    public string? StepOf(int player) => Games.In(player,
        () => Games[player].Root.Object.GetBelow<BattleMainPrepareState>().FirstOrDefault()?.Graph.Current?.Name);

    /// <summary>Begins as the waiting room does, with each player's own party.</summary>
    public void Start(long chapterId = Harbour, int seed = 1)
    {
        foreach (var player in Everyone)
        {
            Games.Await(player, async () =>
            {
                var parties = Games[player].Get<MultiPartyRepository>();
                await parties.LoadAsync();
                var own = MultiPartyInfo.CreateFrom(parties.GetCurrentParty()!);
                Roomnet.CurrentRoom!.SetLocalPlayerProperty(Party, own.Pack());
            });
        }
        Games.Step(60);
        var starts = Everyone.Select(player => Games.In(player, () =>
        {
            BattleRandom.FixedSeed = seed;
            return Games[player].Container.Create<QuickBattle>().StartTogetherAsync(
                chapterId, one => MultiPartyInfo.Unpack(one.Properties.GetValueOrDefault(Party) as byte[]));
        })).ToArray();
        Until(() => starts.All(start => start.IsCompleted), "The village isn't left");
        foreach (var start in starts) start.GetAwaiter().GetResult();
        foreach (var player in Everyone) Games.In(player, () => Games[player].Get<UserInfo>().currentQuestInfo.stories = []);
    }

    /// <summary>Every player leaves the fight to the AIs.</summary>
    public void Fight() => Rule(battle =>
    {
        battle.AutoMode = BattleAutoMode.AUTO;
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = false;
    });

    /// <summary>Nobody begins anything new.</summary>
    public void Halt() => Rule(_ => AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = true);

    public int[] EnemyHpOf(int player) =>
        [.. BattleOf(player).Enemies.Select(enemy => enemy.Ctrl!.Parameters.CurrentHp)];

    /// <summary>Of those on the field: the members in the order of their teams, then the enemies.</summary>
    public Vector3[] PlacesOf(int player) =>
    [
        .. BattleOf(player).Party.OrderBy(team => team.TeamId).Select(team => team.ActiveMember.Ctrl!.Position),
        .. BattleOf(player).Enemies.Select(enemy => enemy.Ctrl!).Where(enemy => enemy.Object.IsActive)
            .Select(enemy => enemy.Position),
    ];

    private void Rule(Action<BattleManager> rule)
    {
        foreach (var player in Everyone) Games.In(player, () => rule(BattleManager.Instance!));
    }

    public void Reach(string step, int mostFrames = 3600) =>
        Until(() => Everyone.All(player => StepOf(player) == step), $"Not all reach {step}", mostFrames);

    public void Until(Func<bool> holds, string otherwise, int mostFrames = 3600)
    {
        for (var frame = 0; !holds(); frame++)
        {
            if (frame == mostFrames) Assert.Fail($"{otherwise}: {this}");
            Games.Step();
        }
    }

    public void Run(float seconds) => Games.Step((int)(seconds * 60));

    public override string ToString() => string.Join('\n',
        Everyone.Select(player => Games.In(player, () => Describe(player))).Concat(Errors.Distinct().Take(6)));

    public void Dispose()
    {
        _log.Dispose();
        Games.Dispose();
    }

    private string Describe(int player)
    {
        var battle = BattleManager.Instance;
        var units = battle?.Members.Select(member => (UnitController?)member.Ctrl)
            .Concat(battle.Enemies.Select(enemy => enemy.Ctrl)).OfType<UnitController>() ?? [];
        return $"player {player + 1}: {Games[player].Screen}/{StepOf(player)} after {battle?.ElapsedTime:0} s, "
            + $"room of {Roomnet.Players.Count}\n  " + string.Join("\n  ", units.Where(unit => unit.Object.IsActive).Select(unit =>
                $"{unit.GetUnitId()} {unit.UnitState} {unit.Parameters.CurrentHp} HP at {unit.Position:0.0} "
                + $"{(unit.DisableParametersUpdate ? "mirrored" : "")}"));
    }
}
