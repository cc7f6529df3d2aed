using R3;

namespace Tarnel.Engine.Streams;

/// <summary>
/// The frame loop as the time of event streams. Operators that are given no provider, such as Observable.EveryUpdate()
/// and Observable.Interval(...), follow the frames and the game's clock of the world that subscribes to them.
/// </summary>
public sealed class FrameStreams : FrameProvider
{
    private readonly World _world;
    private readonly List<IFrameRunnerWorkItem> _items = [];

    static FrameStreams()
    {
        ObservableSystem.DefaultFrameProvider = new CurrentFrames();
        ObservableSystem.DefaultTimeProvider = new CurrentTime();
        ObservableSystem.RegisterUnhandledExceptionHandler(static e => Log.Error($"A stream failed: {e.Message}", e));
    }

    internal FrameStreams(World world)
    {
        _world = world;
        GameTime = TimeOf(world.Clock);
        RealTime = TimeOf(world.RealClock);
        world.On(FramePhase.Streams, Step);
    }

    public TimeProvider GameTime { get; }

    /// <summary>Seconds that nothing pauses or scales.</summary>
    public TimeProvider RealTime { get; }

    public TimeProvider TimeOf(Clock clock) => new ClockTime(clock, this);

    public override long GetFrameCount() => _world.Frame;

    public override void Register(IFrameRunnerWorkItem callback) => _items.Add(callback);

    private void Step()
    {
        // What subscribes meanwhile begins with the next frame.
        var (count, kept) = (_items.Count, 0);
        for (var i = 0; i < count; i++)
        {
            if (GoesOn(_items[i])) _items[kept++] = _items[i];
        }
        _items.RemoveRange(kept, count - kept);
    }

    private bool GoesOn(IFrameRunnerWorkItem item)
    {
        try
        {
            return item.MoveNext(_world.Frame);
        }
        catch (Exception e)
        {
            Log.Error($"A stream failed: {e.Message}", e);
            return false;
        }
    }

    private sealed class CurrentFrames : FrameProvider
    {
        public override long GetFrameCount() => World.Current.Frame;
        public override void Register(IFrameRunnerWorkItem callback) => World.Current.Streams.Register(callback);
    }

    private sealed class CurrentTime : TimeProvider
    {
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;
        public override long GetTimestamp() => World.Current.Streams.GameTime.GetTimestamp();

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            World.Current.Streams.GameTime.CreateTimer(callback, state, dueTime, period);
    }
}
