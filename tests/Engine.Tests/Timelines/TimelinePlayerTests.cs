/*
 * Drives a TimelinePlayer by hand with Evaluate, or through steps of the world, and checks which
 * callbacks, weights, markers and times come out. Clip, Marker, Track and Load build a timeline
 * with positions in frames; the tracks made by Track write to one shared log, which Taken reads
 * and empties. A test therefore compares only what has happened since its last call of Taken. Each
 * test has its own world, which Dispose ends.
 */
using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Tests.Timelines;

public sealed class TimelinePlayerTests : IDisposable
{
    private const double Frame = 1 / 60.0;

    private readonly World _world = new();
    private readonly List<string> _log = [];
    private readonly TimelinePlayer _player;

    /// <summary>
    /// The field initialisers have run by now, so the world exists before the scene object, which
    /// is created without naming one.
    /// </summary>
    public TimelinePlayerTests() => _player = new SceneObject("Player").Add<TimelinePlayer>();

    public void Dispose() => _world.Dispose();

    private static TestClip Clip(string name, double from, double to) =>
        new() { Name = name, Start = from * Frame, End = to * Frame };

    private static TestMarker Marker(string name, double at) => new() { Name = name, Time = at * Frame };

    private TestTrack Track(params TestClip[] clips)
    {
        var track = new TestTrack { Name = "Test", Log = _log };
        foreach (var clip in clips) track.Add(clip);
        return track;
    }

    /// <summary>
    /// The tracks are added before the timeline becomes the source, so the player gets it complete.
    /// </summary>
    private void Load(params Track[] tracks)
    {
        var timeline = new Timeline();
        foreach (var track in tracks) timeline.Add(track);
        _player.Source = timeline;
    }

    /// <summary>
    /// Emptying the log here keeps the lines of one phase out of the next comparison.
    /// </summary>
    private string Taken()
    {
        var taken = string.Join(", ", _log);
        _log.Clear();
        return taken;
    }

    /// <summary>
    /// Both clips start at once, but only the one under the current time begins. Pausing ends and
    /// stops the behaviours without "gone", and resuming starts them again from the kept time: 2.5
    /// + 1 frames is 1.5 into b. Passing the end at 4 destroys them.
    /// </summary>
    [Fact]
    public void Behaviours_are_called_in_order_and_pausing_ends_what_resuming_begins_again()
    {
        Load(Track(Clip("a", 0, 2), Clip("b", 2, 4)));
        _player.Wrap = WrapMode.None;
        _player.Play();
        _player.Evaluate();
        Assert.Equal("a.start, b.start, a.begin, a.before, a.0", Taken());
        _player.Evaluate(2.5 * Frame);
        Assert.Equal("a.end, b.begin, b.before, b.0.5", Taken());
        _player.Pause();
        Assert.Equal("a.stop, b.end, b.stop", Taken());
        _player.Play();
        _player.Evaluate(Frame);
        Assert.Equal("a.start, b.start, b.begin, b.before, b.1.5", Taken());
        _player.Evaluate(Frame);
        Assert.Equal("b.end, a.stop, b.stop, a.gone, b.gone", Taken());
        Assert.False(_player.IsPlaying);
        // With WrapMode.None the time stays where the last step took it, past the end at 4; the
        // next Play goes back to 0.
        Assert.Equal(4.5 * Frame, _player.Time, 1e-9);
        _player.Play();
        Assert.Equal(0, _player.Time);
    }

    /// <summary>
    /// The clip is 100 frames long, so the set duration of 10 is what holds the time. The 40 steps
    /// spent waiting don't count: after the duration is raised, 5 more steps lead to 15, not to 30.
    /// </summary>
    [Fact]
    public void A_duration_that_is_set_holds_the_time_and_goes_on_from_there_when_it_is_raised()
    {
        Load(Track(Clip("a", 0, 100)));
        (_player.Wrap, _player.Duration) = (WrapMode.Hold, 10 * Frame);
        _player.Play();
        for (var i = 0; i < 50; i++) _world.Step();
        Assert.Equal(10, _player.Time / Frame, 0.01);

        _player.Duration = 30 * Frame;
        for (var i = 0; i < 5; i++) _world.Step();
        Assert.Equal(15, _player.Time / Frame, 0.01);
    }

    /// <summary>
    /// Here no duration is set, and the time runs past the end at 20 while the last frame of b is
    /// held. Looping counts the overshoot: 25 + 1 - 20 gives a.6. Backwards, 6 - 8 is -2, which
    /// wraps to 18, or 8 frames into b.
    /// </summary>
    [Fact]
    public void The_end_holds_the_last_frame_or_begins_again()
    {
        Load(Track(Clip("a", 0, 10), Clip("b", 10, 20)));
        _player.Play();
        _player.Evaluate(25 * Frame);
        Assert.EndsWith("b.begin, b.before, b.10", Taken());
        Assert.True(_player.IsPlaying && _player.Time >= _player.Duration);
        _player.Wrap = WrapMode.Loop;
        _player.Evaluate(Frame);
        Assert.Equal("b.end, a.begin, a.before, a.6", Taken());
        _player.Speed = -1;
        _player.Evaluate(8 * Frame);
        Assert.Equal("a.end, b.begin, b.before, b.8", Taken());
    }

    /// <summary>
    /// The step of 9 frames leads to 12, past the end at 4, where WrapMode.None would stop the
    /// player. The end callback puts the time back to 2, and that must win: the player goes on, and
    /// one more frame is a.1.
    /// </summary>
    [Fact]
    public void A_callback_may_set_the_time()
    {
        var repeated = Clip("a", 2, 4);
        repeated.AtEnd = a => a.Player.Time = a.Clip.Start;
        Load(Track(repeated));
        _player.Wrap = WrapMode.None;
        _player.Play();
        _player.Evaluate(3 * Frame);
        _player.Evaluate(9 * Frame);
        Assert.True(_player.IsPlaying);
        Taken();
        _player.Evaluate(Frame);
        Assert.Equal("a.begin, a.before, a.1", Taken());
    }

    /// <summary>
    /// The callback restarts the player while it is still inside Evaluate. The old behaviour must
    /// be ended, stopped and destroyed once, and the nested Evaluate adds no lines. The next call
    /// then starts a new behaviour from 0, hence a.1.
    /// </summary>
    [Fact]
    public void A_callback_may_stop_and_start_its_own_player()
    {
        var clip = Clip("a", 0, 9);
        clip.EachFrame = a =>
        {
            if (a.Time < 5 * Frame) return;
            a.Player.Stop();
            a.Player.Play();
            a.Player.Evaluate();
        };
        Load(Track(clip));
        _player.Play();
        _player.Evaluate(5 * Frame);
        Assert.Equal("a.start, a.begin, a.before, a.5, a.end, a.stop, a.gone", Taken());
        _player.Evaluate(Frame);
        Assert.Equal("a.start, a.begin, a.before, a.1", Taken());
    }

    /// <summary>
    /// The mixer writes one weight per clip, also for those not running. At 5, a has (8 - 5) / 4 =
    /// 0.75 left and b has gained (5 - 4) / 4 = 0.25. The clip "hard" has an EaseOut too but
    /// doesn't blend, so it stays at 1 until it ends. At 12, its own end, b still counts as the
    /// held last frame. Evaluate works here without Play.
    /// </summary>
    [Fact]
    public void Weights_follow_the_fades_of_clips_that_blend()
    {
        var (a, b, hard) = (Clip("a", 0, 8), Clip("b", 4, 12), Clip("hard", 0, 8));
        (a.Blends, a.EaseOut, b.Blends, b.EaseIn, hard.EaseOut) = (true, 4 * Frame, true, 4 * Frame, 4 * Frame);
        var track = Track(a, b, hard);
        track.HasMixer = true;
        Load(track);
        foreach (var time in new[] { 2, 5, 6, 9, 12 })
        {
            _player.Time = time * Frame;
            _player.Evaluate();
        }
        Assert.Equal(["mix 1 0 1", "mix 0.75 0.25 1", "mix 0.5 0.5 1", "mix 0 1 0", "mix 0 1 0"],
            _log.Where(line => line.StartsWith("mix")));
    }

    /// <summary>
    /// Changes to the player's Timeline take effect at its next Evaluate: removed behaviours go
    /// first, new ones start and begin, then BeforeFrame runs for all clips before any OnFrame.
    /// Clips that are not touched aren't started again, while an unmuted track gets new behaviours.
    /// The other player has the same Source but sees none of it, so Timeline must be separate from
    /// the Source.
    /// </summary>
    [Fact]
    public void Tracks_and_clips_change_while_the_rest_runs_on_and_other_players_keep_theirs()
    {
        Load(Track(Clip("a", 0, 60)), Track(Clip("b", 0, 60)));
        var other = new SceneObject("Other").Add<TimelinePlayer>(p => p.Source = _player.Source);
        _player.Evaluate();
        Taken();
        var tracks = _player.Timeline!.Tracks;
        tracks[0].Add(Clip("c", 0, 60));
        tracks[1].Muted = true;
        _player.Evaluate();
        Assert.Equal("b.end, b.stop, b.gone, c.start, c.begin, a.before, c.before, a.0, c.0", Taken());
        tracks[1].Muted = false;
        tracks[0].Remove(tracks[0].Clips[0]);
        _player.Evaluate();
        Assert.Equal("a.end, a.stop, a.gone, b.start, b.begin, c.before, b.before, c.0, b.0", Taken());
        other.Evaluate();
        Assert.Equal("a.start, b.start, a.begin, b.begin, a.before, b.before, a.0, b.0", Taken());
    }

    /// <summary>
    /// Markers go out track by track and, within a track, in the order they were added, not by
    /// time. A track without a binding sends nothing to this receiver. A binding may name an object
    /// or a component.
    /// </summary>
    [Fact]
    public void Markers_go_by_track_to_the_receivers_on_the_bound_object()
    {
        var (first, second) = (new Track { Name = "First" }, new Track { Name = "Second" });
        first.Add(Marker("late", 5)).Add(Marker("early", 2));
        second.Add(Marker("two", 3)).Add(Marker("end", 6));
        Load(first, second);
        var receiver = new SceneObject("Body").Add<TestReceiver>();
        _player.Bind("First", receiver.Object);
        _player.SendMarkers(0, 10 * Frame);
        Assert.Equal(["late", "early"], receiver.Log);

        receiver.Log.Clear();
        _player.Bind("Second", receiver);
        // A range includes its start and leaves out its end, in both directions: from 2 to 5 sends
        // "early" at 2 but not "late" at 5, and from 5 back to 2 does the reverse. Ranges that
        // join thus send no marker twice.
        _player.SendMarkers(2 * Frame, 5 * Frame);
        _player.SendMarkers(5 * Frame, 2 * Frame);
        Assert.Equal(["early", "two", "late", "two"], receiver.Log);

        receiver.Log.Clear();
        first.Muted = true;
        // Bindings go by track name, so "Second" is still bound after the source is replaced.
        _player.Source = new Timeline().Add(new Track { Name = "Second" }.Add(Marker("swapped", 0)));
        _player.SendMarkers(0, Frame);
        Assert.Equal(["swapped"], receiver.Log);
    }

    /// <summary>
    /// Markers on the timeline itself go to the receivers on the player's own object. The clock is
    /// replaced after Play and must still be followed: at half speed ten steps make about 5 frames,
    /// where the last marker lies, and ten more lead past the end.
    /// </summary>
    [Fact]
    public void On_its_own_it_follows_its_clock_and_sends_every_marker_once()
    {
        var receiver = _player.Object.Add<TestReceiver>();
        _player.Wrap = WrapMode.None;
        _player.Source = new Timeline().Add(Marker("first", 0)).Add(Marker("last", 5));
        _player.Play();
        _player.Object.Clock = new Clock("Slow", _world.Clock) { Scale = 0.5f };
        for (var i = 0; i < 10; i++) _world.Step();
        Assert.True(_player.IsPlaying);
        for (var i = 0; i < 10; i++) _world.Step();
        Assert.Equal(["first", "last"], receiver.Log);
        Assert.False(_player.IsPlaying);
        Assert.True(_player.Time >= _player.Duration);
    }

    [Fact]
    public void It_tells_once_that_it_has_stopped_and_stands_still_in_the_frame_in_which_its_clock_is_paused()
    {
        var (stops, changes, clock) = (0, 0, new Clock("Unit", _world.Clock));
        Load(Track(Clip("a", 0, 4)));
        (_player.Wrap, _player.Object.Clock) = (WrapMode.None, clock.Child("Part"));
        _player.Stopped += () => stops++;
        _player.Object.Clock.Changed += () => changes++;
        _player.Play();
        _world.Step();
        var time = _player.Time;
        // The handler pauses the clock in the middle of the step, and the player must not move in
        // that same step. It is removed right after, so later steps can run on.
        using (_world.On(FramePhase.Update, () => clock.Paused = true)) _world.Step();
        // A new scale on a paused clock raises no Changed, as the clock's pace stays zero; the
        // count remains 1 until the pause is lifted.
        clock.Scale = 2;
        Assert.Equal((time, 1), (_player.Time, changes));

        clock.Paused = false;
        for (var i = 0; i < 4; i++) _world.Step();
        // The player has already stopped by itself at the end, so this call must not raise Stopped
        // again.
        _player.Stop();
        Assert.Equal((1, 2), (stops, changes));

        clock.Remove();
        _world.Step();
        Assert.Equal(0, _player.Object.Clock.Delta);
    }

    /// <summary>
    /// The clip covers frames 2 to 5 with its end left out, so the nested object is active after
    /// the steps to 2, 3 and 4. Its own timeline runs from 0 to 2 meanwhile, which reaches "hit" at
    /// 0 but not "miss" at 4.
    /// </summary>
    [Fact]
    public void A_nested_timeline_keeps_the_time_of_its_clip_and_its_markers_arrive()
    {
        var nested = new SceneObject("Nested", _player.Object) { ActiveSelf = false };
        var receiver = nested.Add<TestReceiver>();
        nested.Add<TimelinePlayer>().Source =
            new Timeline().Add(new Track { Name = "Self" }.Add(Marker("hit", 0)).Add(Marker("miss", 4)));
        nested.Get<TimelinePlayer>()!.Bind("Self", nested);
        Load(new ControlTrack { Name = "Control" }
            .Add(new ControlClip { Source = "Nested", Start = 2 * Frame, End = 5 * Frame }));
        _player.Wrap = WrapMode.None;
        _player.Play();
        var shown = new List<bool>();
        for (var i = 0; i < 6; i++)
        {
            _player.Evaluate(Frame);
            shown.Add(nested.IsActive);
        }
        Assert.Equal([false, true, true, true, false, false], shown);
        Assert.Equal(["hit"], receiver.Log);
    }

    /// <summary>
    /// The object is active at first, and the track switches it off at frame 1, where no clip lies.
    /// Pause and Stop must both leave it active.
    /// </summary>
    [Fact]
    public void What_a_track_hides_is_back_after_the_timeline()
    {
        var shown = new SceneObject("Shown");
        Load(new ActivationTrack { Name = "Show" }.Add(new TrackClip { Start = 2 * Frame, End = 4 * Frame }));
        _player.Bind("Show", shown);
        _player.Play();
        _player.Evaluate(Frame);
        Assert.False(shown.IsActive);
        _player.Evaluate(Frame);
        _player.Pause();
        Assert.True(shown.IsActive);
        _player.Evaluate(5 * Frame);
        _player.Stop();
        Assert.True(shown.IsActive);
    }

    /// <summary>
    /// The first 100 steps pass the loop and the marker, so that what is allocated only once
    /// doesn't count. The 25 measured frames run over the loop at 120 and change from the second
    /// clip to the first.
    /// </summary>
    [Fact]
    public void Playing_allocates_nothing()
    {
        var track = new Track { Name = "Test" }.Add(new TrackClip { End = 0.5 })
            .Add(new TrackClip { Start = 0.5, End = 1 }).Add(Marker("m", 30));
        Load(track);
        _player.Bind("Test", new SceneObject("Body").Add<TestReceiver>());
        _player.Wrap = WrapMode.Loop;
        _player.Play();
        for (var i = 0; i < 100; i++) _world.Step();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 25; i++) _player.Evaluate(Frame);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
