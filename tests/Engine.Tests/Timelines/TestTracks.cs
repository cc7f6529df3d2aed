/*
 * Records what a timeline player calls on tracks, clips, mixers and marker receivers, so that
 * tests can compare the calls as text. A TestTrack takes TestClips, whose behaviours write lines
 * such as "a.begin" to the log of the track they run on; its mixer, if wanted, writes the input
 * weights to the same log. Delegates on the clip let a test act from inside a callback.
 * TestReceiver keeps a log of its own.
 */
using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Tests.Timelines;

/// <summary>A track that writes down what its behaviours are called for.</summary>
public sealed class TestTrack : Track
{
    /// <summary>
    /// Settable so that several tracks can share one list, which then shows the order of calls
    /// across them.
    /// </summary>
    public List<string> Log { get; set; } = [];
    protected internal override Type ClipType => typeof(TestClip);
    protected internal override TrackMixer? CreateMixer(TimelinePlayer player) => HasMixer ? new TestMixer() : null;
    [Field] public bool HasMixer { get; set; }
}

public sealed class TestClip : TrackClip
{
    [Field] public int Value { get; private set; }
    [Field] public bool Blends { get; set; }
    public Action<ClipBehaviour>? EachFrame { get; set; }
    public Action<ClipBehaviour>? AtEnd { get; set; }
    protected internal override bool CanBlend => Blends;
    protected internal override ClipBehaviour CreateBehaviour(TimelinePlayer player) => new TestBehaviour();
}

public sealed class TestBehaviour : ClipBehaviour
{
    private TestClip Settings => (TestClip)Clip;

    protected internal override void OnStart() => Write("start");
    protected internal override void OnBegin() => Write("begin");
    protected internal override void OnEnd()
    {
        Write("end");
        // Invoked after the line is written, so what the delegate causes is logged after "end".
        Settings.AtEnd?.Invoke(this);
    }
    protected internal override void OnStop() => Write("stop");
    protected internal override void OnDestroy() => Write("gone");
    protected internal override void BeforeFrame() => Write("before");
    protected internal override void OnFrame()
    {
        // Clip time in frames at 60 a second, with one decimal at most: 0.025 s gives "1.5".
        Write($"{Time * 60:0.#}");
        Settings.EachFrame?.Invoke(this);
    }

    private void Write(string what) => ((TestTrack)Track).Log.Add($"{Clip.Name}.{what}");
}

public sealed class TestMixer : TrackMixer
{
    protected internal override void OnFrame() =>
        ((TestTrack)Track).Log.Add("mix " + string.Join(" ", Inputs.Select(input => $"{input.Weight:0.##}")));
}

public sealed class TestMarker : Marker
{
    [Field] public int Value { get; private set; }
}

public sealed class TestReceiver : Component, IMarkerReceiver
{
    public List<string> Log { get; } = [];
    /// <summary>
    /// There is no separator, so a null context leaves the bare name.
    /// </summary>
    public void OnNotify(TimelinePlayer origin, Marker notification, object? context) =>
        Log.Add(notification.Name + context);
}
