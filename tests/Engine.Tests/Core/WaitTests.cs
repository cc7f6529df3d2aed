/*
 * Checks how waiting code goes on with the frame loop: awaited waits, routines that yield,
 * cancellation, clocks and work shared by several waiters. The tests note their progress in a log
 * or a variable and step the world by hand, so the exact frame of each continuation can be
 * compared. The constructor needs the world to be there before it makes the owner, which the field
 * initializers ensure.
 */
namespace Tarnel.Engine.Tests.Core;

public sealed class WaitTests : IDisposable
{
    private readonly World _world = new();
    private readonly List<string> _log = [];
    private readonly Owner _owner;

    public WaitTests() => _owner = new SceneObject("owner").Add<Owner>();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void AwaitedWaitsGoOnInTheFrameInWhichTheyEnd()
    {
        async Task Run()
        {
            _log.Add($"begin {_world.Frame}");
            await Wait.NextFrame();
            _log.Add($"next {_world.Frame}");
            await Wait.Seconds(0.05);
            _log.Add($"seconds {_world.Frame}");
            await Wait.Until(() => _world.Frame == 6);
            _log.Add($"condition {_world.Frame}");
        }

        Run().Forget();
        for (var i = 0; i < 10; i++) _world.Step();
        // The code runs at once up to its first await, hence frame 0. 0.05 seconds are three
        // frames, from 1 to 4.
        Assert.Equal(["begin 0", "next 1", "seconds 4", "condition 6"], _log);
    }

    [Fact]
    public void ACancelledWaitEndsInsideTheCancellingCall()
    {
        using var cancellation = new CancellationTokenSource();
        async Task Run()
        {
            try
            {
                await Wait.Seconds(10, cancellation.Token);
            }
            finally
            {
                _log.Add("clean-up");
            }
        }

        Run().Forget();
        _world.Step();
        // No step follows: the finally block has run by the time Cancel returns.
        cancellation.Cancel();
        Assert.Equal(["clean-up"], _log);
    }

    [Fact]
    public void WorkThatEndsOnAnotherThreadComesBackToTheFrameLoop()
    {
        var thread = 0;
        async Task Run()
        {
            await Task.Run(() => { });
            thread = Environment.CurrentManagedThreadId;
        }

        using var owned = _world.OwnThread();
        var work = Run();
        // The continuation is brought back by a step, so the world must be stepped while waiting;
        // blocking on the task would hold it up. The time limit keeps a failure from hanging the
        // run.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _world.Step();
            return work.IsCompleted;
        }, TimeSpan.FromSeconds(30)));
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void APausedClockHoldsWhatIsBoundToIt()
    {
        var battle = _world.Clock.Child("Battle");
        // Set before the routine starts, so that its wait is counted on this clock.
        _owner.Object.Clock = battle;
        _owner.StartRoutine(Steps());
        battle.Paused = true;
        for (var i = 0; i < 5; i++) _world.Step();
        Assert.Equal(["first"], _log);
        battle.Paused = false;
        // At double speed one step covers the two frames that the routine waits for.
        battle.Scale = 2;
        _world.Step();
        Assert.Equal(["first", "second"], _log);

        IEnumerator<Yield> Steps()
        {
            _log.Add("first");
            yield return Yield.Seconds(World.FrameTime * 2);
            _log.Add("second");
        }
    }

    [Fact]
    public void ARoutineStopsGoesOnAndEndsWithItsObject()
    {
        var routine = _owner.StartRoutine(Count());
        _world.Step();
        routine.Stop();
        _world.Step();
        routine.Resume();
        // "0" comes from the start itself and "1" from the first step. The stopped step adds
        // nothing, nor does Resume before the next frame.
        Assert.Equal(["0", "1"], _log);
        _world.Step();
        Assert.Equal(["0", "1", "2"], _log);
        // Hiding the object disposes the routine, so its finally block runs within this
        // assignment.
        _owner.Object.ActiveSelf = false;
        Assert.Equal("disposed", _log[^1]);
        Assert.True(routine.HasEnded);

        IEnumerator<Yield> Count()
        {
            try
            {
                for (var i = 0; ; i++)
                {
                    _log.Add(i.ToString());
                    yield return Yield.NextFrame;
                }
            }
            finally
            {
                _log.Add("disposed");
            }
        }
    }

    [Fact]
    public void DeferredWorkRunsOnceForAllWhoAwaitIt()
    {
        var runs = 0;
        var work = new Deferred<int>(async () =>
        {
            runs++;
            await Wait.NextFrame();
            return 7;
        });
        // The work does not start until somebody awaits it.
        Assert.Equal(0, runs);
        async Task<int> Ask() => await work;
        var answers = Task.WhenAll(Ask(), Ask());
        _world.Step();
        // The one step has finished both waits, so Result does not block.
        Assert.Equal([7, 7], answers.Result);
        Assert.Equal(1, runs);
    }

    private sealed class Owner : Component;
}
