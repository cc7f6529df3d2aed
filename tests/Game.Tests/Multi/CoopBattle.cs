using System.Numerics;
using Tarnel.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>
/// Battles that several whole games fight together, without a window. Every player leaves his team to its AI.
/// </summary>
sealed class CoopBattle : IDisposable
{
    private const string Party = "pinfo";

    private int _rooms;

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
        foreach (var player in Everyone)
        {
            Games.RoadOf(player).Delay = delay;
            Games.RoadOf(player).Jitter = jitter;
        }
    }

    public Together Games { get; }

    /// <summary>A blow fells each.</summary>
    public bool HasFrailEnemies { get; set; }

    /// <summary>What the last player shows the others instead of his party.</summary>
    public Func<MultiPartyInfo, byte[]>? Forge { get; set; }

    public IEnumerable<int> Everyone => Enumerable.Range(0, Games.Count);
    public IEnumerable<string> Errors =>
        _log.Lines.Where(line => line.Level == LogLevel.Error).Select(line => $"{line}");

    public BattleManager BattleOf(int player) => Games.In(player, () => BattleManager.Instance!);

    public string? StepOf(int player) => Games.In(player,
        () => Games[player].Root.Object.GetBelow<BattleMainPrepareState>().FirstOrDefault()?.Graph.Current?.Name);

    public int StageOf(int player) => Games[player].Get<UserInfo>().currentQuestInfo.currentStageIndex;

    /// <summary>Gathers all in a new room and begins as the waiting room does, with each player's own party.</summary>
    /// <param name="stage">From 0; those before it are passed over.</param>
    public void Start(long chapterId, bool asksServer = false, int stage = 0)
    {
        Games.EnterRoom($"room {++_rooms}", Games.Count > 3 ? 6 : 3);
        foreach (var player in Everyone)
        {
            Games.Await(player, async () =>
            {
                var parties = Games[player].Get<MultiPartyRepository>();
                await parties.LoadAsync();
                var own = MultiPartyInfo.CreateFrom(parties.GetCurrentParty()!);
                var isForged = Forge is not null && player == Games.Count - 1;
                Roomnet.CurrentRoom!.SetLocalPlayerProperty(Party, isForged ? Forge!(own) : own.Pack());
            });
        }
        Games.Step(60);
        var starts = Everyone.Select(player => Games.In(player, () =>
            Games[player].Container.Create<QuickBattle>().StartTogetherAsync(
                chapterId, one => MultiPartyInfo.Unpack(one.Properties.GetValueOrDefault(Party) as byte[]), asksServer)
        )).ToArray();
        Until(() => starts.All(start => start.IsCompleted), "The village isn't left");
        foreach (var start in starts) start.GetAwaiter().GetResult();
        foreach (var player in Everyone)
        {
            var quest = Games[player].Get<UserInfo>().currentQuestInfo;
            quest.stories!.Clear();
            quest.AutoMode = BattleAutoMode.AUTO;
            quest.GoToStage(stage);
        }
    }

    /// <summary>All are home again, and in no room.</summary>
    public void Leave()
    {
        foreach (var player in Everyone)
        {
            Games.In(player, () => World.Current.Messages.Publish(new OutGameTransition(UIIndex.Home)));
        }
        Until(() => Everyone.All(player => Games[player].Screen == "OutGame"), "The battle isn't left");
        foreach (var player in Everyone)
        {
            Games.Drive(player, "wait UIHomeView", "pause 0.6");
            Assert.False(Games.In(player, () => Roomnet.InRoom));
        }
    }

    /// <summary>Has nobody begin anything new, or lets all go on.</summary>
    public void Halt(bool isHalted = true) => Rule(
        _ => AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = isHalted);

    /// <summary>All of the player's own fall.</summary>
    public void Defeat(params ReadOnlySpan<int> players)
    {
        foreach (var player in players)
        {
            Games.In(player, () => BattleManager.Instance!.FindBattleTeamData(1)!.ValidMembers.ToList()
                .ForEach(member => member.Ctrl!.Parameters.OnDamage(member.CurrentHp)));
        }
    }

    public int[] EnemyHpOf(int player) =>
        [.. BattleOf(player).Enemies.Select(enemy => enemy.Ctrl!.Parameters.CurrentHp)];

    /// <summary>
    /// Of those who live and are on the field: the members in the order of their teams, then the enemies. Where the
    /// fallen are thrown before they vanish is each game's own affair.
    /// </summary>
    public Vector3[] PlacesOf(int player) =>
    [
        .. BattleOf(player).Party.OrderBy(team => team.TeamId).Select(team => (UnitController)team.ActiveMember.Ctrl!)
            .Concat(BattleOf(player).Enemies.Select(enemy => enemy.Ctrl!))
            .Where(unit => unit is { Object.IsActive: true, IsDead: false }).Select(unit => unit.Position),
    ];

    public void Rule(Action<BattleManager> rule)
    {
        foreach (var player in Everyone)
        {
            Games.In(player, () =>
            {
                if (BattleManager.Instance is { } battle) rule(battle);
            });
        }
    }

    /// <summary>Ends when each player has been there, not necessarily with the others.</summary>
    public void Reach(string step, int mostFrames = 3600, string when = "")
    {
        HashSet<int> there = [];
        Until(() =>
        {
            there.UnionWith(Everyone.Where(player => StepOf(player) == step));
            return there.Count == Games.Count;
        }, $"Not all reach {step} {when}", mostFrames);
    }

    public void Until(Func<bool> holds, string otherwise, int mostFrames = 3600)
    {
        for (var frame = 0; !holds(); frame++)
        {
            if (frame == mostFrames) Assert.Fail($"{otherwise}: {this}");
            Games.Step();
            if (frame % 60 == 0) LeaveToTheAi();
        }
    }

    /// <summary>An exploration would else wait for its player to choose the way.</summary>
    private void LeaveToTheAi() => Rule(battle =>
    {
        if (battle.InQuest && battle.AutoMode != BattleAutoMode.AUTO) battle.AutoMode = BattleAutoMode.AUTO;
        if (!HasFrailEnemies || !battle.InQuest) return;
        foreach (var enemy in battle.Enemies.Where(enemy => enemy.CurrentHp > 1))
            enemy.Ctrl!.Parameters.OnDamage(enemy.CurrentHp - 1);
    });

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
        return string.Join("\n  ", [
            $"player {player + 1}: {Games[player].Screen}/{StepOf(player)} after {battle?.ElapsedTime:0} s, "
                + $"{battle?.CurrentState}, room of {Roomnet.Players.Count}",
            .. units.Where(unit => unit.Object.IsActive).Select(unit =>
                $"{unit.GetUnitId()} {unit.UnitState} {unit.Parameters.CurrentHp} HP at {unit.Position:0.0} "
                + (unit.DisableParametersUpdate ? "mirrored" : unit.AIController?.Summary.Replace('\n', ' ')))]);
    }
}
