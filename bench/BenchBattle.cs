using System.Diagnostics;
using HTTPComm;
using Tarnel.Battle;
using Tarnel.Engine.Content;
using Tarnel.Engine.Injection;
using Tarnel.Models;

namespace Tarnel.Bench;

/// <summary>The whole game with a veteran at home, in a world that is given, from where quests are begun.</summary>
internal sealed class BenchBattle : IDisposable
{
    // Not counted in frames: those that draw nothing pass by thousands while the server starts.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(90);

    private readonly TemporaryFolder _data = new();
    private readonly LocalGame _game;
    private readonly Action _step;

    /// <param name="step">Runs one frame, or shows one picture.</param>
    public BenchBattle(Action step)
    {
        _step = step;
        _game = new LocalGame(_data.Path);
        Await(Game.Create<QuickStart>().RunAsync(PlayerStart.Veteran));
    }

    public Container Game => _game.Container;

    public static BattleManager Fight => BattleManager.Instance!;

    /// <summary>With six fighters of that level. It ends when the server has answered.</summary>
    /// <param name="first">Who leads the others.</param>
    public void Enter(
        long chapterId, int level, BattleAutoMode mode, bool asksServer = true, params long[] first)
    {
        var quick = Game.Create<QuickBattle>();
        BattleRandom.FixedSeed = 1;
        Await(quick.LendPartyAsync(first.Union(quick.Fighters).Take(6), level));
        Await(quick.StartAsync(chapterId, asksServer));
        Game.Resolve<UserInfo>().currentQuestInfo.AutoMode = mode;
    }

    public void ReachTheFight() => Until(() => BattleManager.Instance is { Paused: false, InQuest: true });

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++) _step();
    }

    /// <summary>Gives the frames that it took.</summary>
    public int Until(Func<bool> holds)
    {
        var (frames, start) = (0, Stopwatch.GetTimestamp());
        for (; !holds(); frames++)
        {
            if (Stopwatch.GetElapsedTime(start) > Patience) throw new TimeoutException("The battle doesn't get there");
            _step();
        }
        return frames;
    }

    public void Dispose()
    {
        _game.Dispose();
        _data.Dispose();
    }

    private void Await(Task work)
    {
        Until(() => work.IsCompleted);
        work.GetAwaiter().GetResult();
    }
}
