using System.Collections.Concurrent;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Input;
using Tarnel.Engine.Messages;
using Tarnel.Engine.Overlays;
using Tarnel.Engine.Sound;
using Tarnel.Engine.Streams;
using Tarnel.Engine.Triggers;
using Tarnel.Engine.Tweens;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine;

/// <summary>
/// A running game: its objects, clocks and frame. Everything in it runs on the thread that steps it. A window steps
/// it in real time, a test by hand, with the same result.
/// </summary>
public sealed class World : IDisposable
{
    public const float FrameTime = 1f / 60;

    private static readonly int PhaseCount = Enum.GetValues<FramePhase>().Length;

    [ThreadStatic] private static World? _current;

    private readonly PhaseSteps[] _phases = new PhaseSteps[PhaseCount];
    private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _posted = new();
    private readonly HashSet<(object, string)> _reported = [];
    private readonly Dictionary<Type, object> _only = [];
    private readonly World? _outerWorld = _current;

    // One for the whole life: work that was awaited under another would go on a frame later.
    private readonly LoopContext _loop;

    private readonly TimeProvider? _realTime;
    private long _lastTimestamp;

    /// <param name="realTime">What the real clock follows; without it, real seconds pass with the frames.</param>
    public World(TimeProvider? realTime = null)
    {
        _loop = new LoopContext(this);
        _realTime = realTime;
        Chance = realTime is null ? new Random(1) : Random.Shared;
        _lastTimestamp = realTime?.GetTimestamp() ?? 0;
        for (var i = 0; i < PhaseCount; i++) _phases[i] = new PhaseSteps(this);
        _current = this;

        Objects = new ObjectSteps(this);
        Waits = new WaitList(this);
        Scenes = new SceneSet(this);
        Tweens = new TweenSet(this);
        Streams = new FrameStreams(this);
        App = new AppState(this);
        Clips = new ClipSteps(this);
        Cameras = new CameraList(this);
        Canvases = new CanvasList(this);
        Texts = new TextSet(this);
        Pointers = new PointerEvents(this);
        Focus = new Focus(this);
        Sprites = new SpriteStore(this);
        Outside = new OutsideWork(isAwaited: realTime is null);
        On(FramePhase.Incoming, Outside.Step);
        On(FramePhase.Incoming, RunPosted);
        On(FramePhase.Contacts, Colliders.Step);
        On(FramePhase.Input, () => Input.Read(RealClock.Time));
        On(FramePhase.Input, Pointers.Step);
        On(FramePhase.Input, Focus.Step);
        On(FramePhase.Update, Objects.Update);
        On(FramePhase.Waits, Objects.StepRoutines);
        On(FramePhase.Waits, Waits.Step);
        On(FramePhase.AfterAnimation, Objects.AfterAnimation);
        On(FramePhase.LateUpdate, Objects.LateUpdate);
        On(FramePhase.Layout, Layouts.SettleAll);
        On(FramePhase.Draw, Cameras.Draw);
    }

    /// <summary>The world that this thread runs.</summary>
    public static World Current =>
        _current ?? throw new InvalidOperationException("No world runs on this thread");

    public static bool HasCurrent => _current is not null;

    /// <summary>The game's own time, parent of all named clocks.</summary>
    public Clock Clock { get; } = new("Game");

    /// <summary>Real seconds: nothing pauses or scales them.</summary>
    public Clock RealClock { get; } = new("Real");

    /// <summary>The device's date and time.</summary>
    public TimeProvider WallClock { get; init; } = TimeProvider.System;

    /// <summary>For what only looks different each time. Stepped by hand, it is the same in each run.</summary>
    public Random Chance { get; }

    /// <summary>Whether real seconds pass with its frames, as in a test.</summary>
    public bool IsSteppedByHand => _realTime is null;

    public long Frame { get; private set; }
    public Screen Screen { get; } = new();

    /// <summary>What draws: the window's, or one that only counts.</summary>
    public IGraphics Graphics { get; init; } = new WindowlessGraphics();
    public InputState Input { get; } = new();
    public OutsideWork Outside { get; }
    public SceneSet Scenes { get; }
    public TweenSet Tweens { get; }

    public FrameStreams Streams { get; }
    public AppState App { get; }
    public FrameStats Stats { get; } = new();

    /// <summary>The developers' overlay; it shows and costs nothing until it is asked for.</summary>
    public Overlay Overlay => field ??= new Overlay(this);

    /// <summary>What plays its sounds: the player that was made last, or else a silent one.</summary>
    [AllowNull]
    public SoundPlayer Sound { get => field ??= new SoundPlayer(this, new SilentOutput()); internal set; }

    /// <summary>Messages between parts that don't know each other.</summary>
    public MessageBroker Messages { get; } = new();
    public CameraList Cameras { get; }
    public ColliderSet Colliders { get; } = new();
    public CanvasList Canvases { get; }
    public TextSet Texts { get; }
    public PointerEvents Pointers { get; }

    /// <summary>The element that the keyboard belongs to.</summary>
    public Focus Focus { get; }
    public SpriteStore Sprites { get; }

    /// <summary>Whether it is going, and its objects with it: nothing lasting is made any more.</summary>
    public bool IsClosing { get; private set; }
    public bool IsDisposed { get; private set; }

    internal ObjectSteps Objects { get; }
    internal WaitList Waits { get; }
    internal ClipSteps Clips { get; }
    internal LayoutQueue Layouts { get; } = new();

    /// <summary>
    /// The one object of that type that this world keeps, made on first use: what would else be static.
    /// </summary>
    public T Only<T>() where T : class, new()
    {
        if (_only.TryGetValue(typeof(T), out var only)) return (T)only;
        var made = new T();
        _only.Add(typeof(T), made);
        return made;
    }

    /// <summary>Runs a step in that phase of each frame, after the steps that were added before it.</summary>
    public IDisposable On(FramePhase phase, Action step) => _phases[(int)phase].Add(step);

    /// <summary>
    /// Brings awaited work that ends on other threads back to the frame loop, for all that begins on this thread until
    /// disposed. A window does it for its whole life; a test that awaits files or HTTP does it in its body.
    /// </summary>
    public IDisposable OwnThread()
    {
        var outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(_loop);
        return R3.Disposable.Create(() => SynchronizationContext.SetSynchronizationContext(outer));
    }

    /// <summary>
    /// Makes it the world of this thread until disposed, for a test that steps several in turn; see also
    /// <see cref="OwnThread"/>.
    /// </summary>
    public IDisposable Enter()
    {
        var outer = _current;
        var thread = OwnThread();
        _current = this;
        return R3.Disposable.Create(() =>
        {
            thread.Dispose();
            _current = outer;
        });
    }

    /// <summary>Advances by one logical frame.</summary>
    /// <param name="draw">Whether the picture of this frame is shown.</param>
    public void Step(bool draw = true)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        _current = this;
        Frame++;
        Clock.Advance(FrameTime);
        RealClock.Advance(RealDelta());
        for (var phase = FramePhase.Incoming; phase <= FramePhase.End; phase++)
        {
            if (phase == FramePhase.Draw && !draw) continue;
            var start = Stats.MeasuresPhases ? Stopwatch.GetTimestamp() : 0;
            _phases[(int)phase].Run();
            if (start != 0) Stats.Add(phase, Stopwatch.GetElapsedTime(start));
        }
        Waits.EndFrame();
        Objects.RemoveDestroyed();
    }

    /// <summary>Draws the present state again without advancing.</summary>
    public void Draw()
    {
        _current = this;
        _phases[(int)FramePhase.Draw].Run();
    }

    /// <summary>
    /// Steps until the condition holds; for tests and tools. As on a slow machine, only some frames are drawn, and
    /// the last.
    /// </summary>
    public bool StepUntil(Func<bool> condition, int mostFrames = 600)
    {
        const int FramesToAPicture = 8;
        var frames = 0;
        bool holds;
        while (!(holds = condition()) && frames < mostFrames) Step(draw: ++frames % FramesToAPicture == 0);
        if (frames % FramesToAPicture != 0 && !IsDisposed) Draw();
        return holds;
    }

    /// <summary>Steps until the work has ended, and ends as it does; for tests and tools.</summary>
    public void StepThrough(Task work, int mostFrames = 600)
    {
        if (!StepUntil(() => work.IsCompleted, mostFrames))
        {
            throw new TimeoutException($"The wait doesn't end within {mostFrames} frames");
        }
        work.GetAwaiter().GetResult();
    }

    /// <summary>Hands a call to the main thread, from any thread. It runs at the beginning of the next frame.</summary>
    public void Post(Action call) => _posted.Enqueue((static a => ((Action)a!)(), call));

    /// <summary>
    /// Runs a call of game code: what it throws is reported once for its source, and the frame goes on.
    /// </summary>
    public void Guard(object source, string what, Action call)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            Report(source, what, e);
        }
    }

    /// <summary>Logs an exception once for its source and place.</summary>
    public void Report(object source, string what, Exception e)
    {
        if (e is OperationCanceledException) return;
        if (!_reported.Add((source, what + e.GetType().Name))) return;
        Log.Error($"{what} of {source}: {e.Message}", e);
    }

    /// <summary>Forgets what was reported for an object that is gone.</summary>
    internal void ForgetReports(object source)
    {
        if (_reported.Count > 0) _reported.RemoveWhere(r => ReferenceEquals(r.Item1, source));
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        _current = this;
        App.End();
        IsClosing = true;
        Scenes.DestroyAll();
        Waits.CancelAll();
        RunPosted();
        IsDisposed = true;
        _current = _outerWorld;
    }

    private float RealDelta()
    {
        if (_realTime is null) return FrameTime;
        var now = _realTime.GetTimestamp();
        var delta = _realTime.GetElapsedTime(_lastTimestamp, now);
        _lastTimestamp = now;
        return (float)delta.TotalSeconds;
    }

    private void RunPosted()
    {
        // Only what was there at the beginning: a continuation that posts itself again waits for the next frame.
        for (var count = _posted.Count; count > 0 && _posted.TryDequeue(out var post); count--)
        {
            try
            {
                post.Call(post.State);
            }
            catch (Exception e)
            {
                Report(post.Call.Target ?? this, "Continuation", e);
            }
        }
    }

    /// <summary>Brings awaited work back to the frame loop.</summary>
    private sealed class LoopContext(World world) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback d, object? state) => world._posted.Enqueue((d, state));

        public override void Send(SendOrPostCallback d, object? state)
        {
            if (_current != world) throw new NotSupportedException("Post to the frame loop instead of blocking on it");
            d(state);
        }

        public override SynchronizationContext CreateCopy() => this;
    }

    /// <summary>The steps of one phase. One added while the phase runs begins with the next frame.</summary>
    private sealed class PhaseSteps(World world)
    {
        private readonly List<Action?> _steps = [];
        private bool _running;
        private bool _hasGaps;

        public IDisposable Add(Action step)
        {
            _steps.Add(step);
            return R3.Disposable.Create(() =>
            {
                var index = _steps.IndexOf(step);
                if (index < 0) return;
                _steps[index] = null;
                _hasGaps = true;
            });
        }

        public void Run()
        {
            if (_running) throw new InvalidOperationException("A frame can't be stepped from inside itself");
            _running = true;
            for (int i = 0, count = _steps.Count; i < count; i++)
            {
                var step = _steps[i];
                if (step is null) continue;
                try
                {
                    step();
                }
                catch (Exception e)
                {
                    world.Report(step.Target ?? step, "Frame step", e);
                }
            }
            _running = false;
            if (!_hasGaps) return;
            _steps.RemoveAll(s => s is null);
            _hasGaps = false;
        }
    }
}
