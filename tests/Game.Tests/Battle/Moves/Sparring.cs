using System.Numerics;
using System.Text;
using Tarnel.Battle;
using Tarnel.Engine.Timelines;

namespace Tarnel.Tests.Battle;

/// <summary>One played character in a real battle, before a row of enemies that stand still and don't fall.</summary>
sealed class Sparring : IDisposable, IContentSource
{
    public const long Lamplighter = 600211101001, Archer = 600210201001, Ferrywoman = 600210203001,
        Courier = 600210305001;

    private readonly TestBattle _battle = new();
    private readonly Dictionary<string, string> _written = [];

    /// <param name="isScripted">No state of theirs plays anything: the test does.</param>
    public Sparring(long characterId = Lamplighter, bool isScripted = true, long sub = 0)
    {
        // The fourth of a lent party is the first one's sub.
        long[] party = sub == 0 ? [characterId] : [characterId, Archer, Courier, sub];
        _battle.Game.Await(_battle.Quick.LendPartyAsync(party, level: 20));
        _battle.Start(mode: BattleAutoMode.MANUAL, asksServer: false);
        Battle.EnemyAiPauseAll(true);
        Battle.CharacterAiPauseAll(true);
        Battle.DisableBattleFinish = true;
        Run(150);
        Row = Rehearsal.Arrange();
        Run(10);
        foreach (var unit in Row.Append<UnitController>(Hero)) unit.VisibleBehaviourTreeUpdate(!isScripted);
    }

    public BattleManager Battle => _battle.Battle;
    public CharacterUnitController Hero => Battle.CurrentPlayer!;
    public List<EnemyUnitController> Row { get; }
    public EnemyUnitController Foe => Row[0];
    public TestGame Game => _battle.Game;
    public IEnumerable<string> Errors => _battle.Errors;

    /// <summary>The ids of the effects that play, without the digits that all share.</summary>
    public static IEnumerable<long> PlayingEffects => VfxManager.Instance!.Playing
        .Where(vfx => vfx.VfxInstance is not null).Select(vfx => vfx.VfxData.MasterEffectId % 1000);

    public static int Lost(UnitController unit) => unit.Parameters.MaxHp - unit.Parameters.CurrentHp;

    public static void Near(Vector3 expected, Vector3 actual, float within = 0.02f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"{actual} is not {expected}");

    public void Run(int frames)
    {
        for (var frame = 0; frame < frames; frame++) _battle.World.Step(draw: false);
    }

    /// <summary>How many frames it took.</summary>
    public int RunUntil(Func<bool> holds, int mostFrames = 600)
    {
        var start = _battle.World.Frame;
        _battle.Until(holds, "It never holds", mostFrames);
        return (int)(_battle.World.Frame - start);
    }

    /// <summary>A timeline with these fields, 60 frames long unless they say otherwise; ' stands for ".</summary>
    public Timeline Read(string fields)
    {
        var address = $"written{_written.Count}";
        var length = fields.Contains("'length'") || fields.Contains("'plays'") ? "" : "'length': 60,";
        _written[address + ".json"] =
            $"{{ 'figure': 'figures/shared/Human', 'timelines': {{ 'T': {{ {length} {fields} }} }} }}"
                .Replace('\'', '"');
        return Game.Await(LoadAsync()).Timelines[0];

        async Task<TimelineSet> LoadAsync() => await AssetsInstaller.CreateStore(this).Load<TimelineSet>(address);
    }

    public void Play(UnitController unit, string fields, int frames = 0) => Play(unit, Read(fields), frames);

    public void Play(UnitController unit, Timeline timeline, int frames = 0)
    {
        unit.TimelineAnimator.AddAnimation("Test", timeline);
        unit.TimelineAnimator.Play("Test");
        Run(frames);
    }

    /// <summary>Passes one marker, and gives the unit the step in which a deferred one acts.</summary>
    public void Signal(UnitController unit, string signal, string fields = "") =>
        Play(unit, $"'markers': [{{ 'is': '{signal}Signal', {fields} }}]", frames: 2);

    /// <summary>Gets what is raised from now on.</summary>
    public List<T> Hear<T>()
    {
        List<T> heard = [];
        EventDispatcher.I.AddEventListener<T>(heard.Add);
        return heard;
    }

    public void Dispose()
    {
        string[] errors = [.. Errors];
        _battle.Dispose();
        Assert.Empty(errors);
    }

    Task<byte[]> IContentSource.ReadAsync(string address, CancellationToken cancellation) =>
        _written.TryGetValue(address, out var text)
            ? Task.FromResult(Encoding.UTF8.GetBytes(text))
            : Game.Get<IContentSource>().ReadAsync(address, cancellation);
}
