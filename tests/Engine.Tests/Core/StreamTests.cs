/*
 * Checks that R3 streams run on the world's frames and clocks. Tests subscribe, step the world a
 * known number of frames and compare what arrived; 60 frames make one second.
 */
using R3;

namespace Tarnel.Engine.Tests.Core;

public sealed class StreamTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_stream_of_frames_comes_after_the_tweens_and_ends_with_its_object()
    {
        var owner = new SceneObject("owner");
        var (value, seen) = (0f, new List<float>());
        _world.Tweens.Run(this, 0f, 60f, 1, (_, now) => value = now);
        Observable.EveryUpdate().Subscribe(_ => seen.Add(MathF.Round(value))).AddTo(owner);

        Step(2);
        owner.DestroyNow();
        Step(2);

        // The tween grows by 1 a frame. Were the stream run before it, the values would be 0 and
        // 1.
        Assert.Equal([1, 2], seen);
    }

    [Fact]
    public void Timers_follow_the_clock_of_their_provider()
    {
        var (game, real) = (new List<long>(), new List<long>());
        Observable.Interval(TimeSpan.FromSeconds(0.5)).Subscribe(_ => game.Add(_world.Frame));
        Observable.Timer(TimeSpan.FromSeconds(1), _world.Streams.RealTime).Subscribe(_ => real.Add(_world.Frame));

        Step(40);
        _world.Clock.Paused = true;
        Step(100);
        _world.Clock.Paused = false;
        Step(50);

        // The pause begins at frame 40, ten frames into the second interval, and ends at 140; the
        // missing 20 lead to 160. The real-time timer fires at 60, within the pause.
        Assert.Equal([30, 160, 190], game);
        Assert.Equal([60], real);
    }

    [Fact]
    public void A_timer_that_is_set_anew_fires_once()
    {
        var (typed, settled) = (new Subject<string>(), new List<string>());
        typed.Debounce(TimeSpan.FromSeconds(0.1)).Subscribe(settled.Add);

        foreach (var text in (string[])["a", "ab", "abc"])
        {
            typed.OnNext(text);
            // Three frames are less than the 0.1 seconds, or six frames, of quiet that Debounce
            // needs, so each text restarts the wait.
            Step(3);
        }
        Step(30);

        Assert.Equal(["abc"], settled);
    }

    [Fact]
    public void A_failing_subscriber_is_logged_and_the_others_go_on()
    {
        using var log = Log.Capture();
        var frames = 0;
        Observable.NextFrame().Subscribe(_ => throw new InvalidOperationException("no oil"));
        Observable.EveryUpdate().Subscribe(_ => frames++);

        Step(3);

        Assert.Equal(3, frames);
        Assert.Contains("no oil", Assert.Single(log.Errors));
    }

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++) _world.Step();
    }
}
