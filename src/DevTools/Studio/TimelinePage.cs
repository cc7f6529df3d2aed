/*
 * Plays a sample scene under a strip that mirrors its timeline. Opening loads the scene, takes the
 * player and the hero's marker log from it, then builds the strip's rows from the tracks. After
 * that the player holds the state: Update copies its time to the strip, and the controls read and
 * write it directly. A press on the strip and the Rewind button both end in GoTo.
 */
namespace Tarnel;

[Page(Chapter, "Timeline",
    "Clips that blend, effects on the timeline's time, and markers. Press on the strip to go there.",
    Frame = PageFrame.Screen)]
public sealed class TimelinePage : StudioPage, IUpdate
{
    private TimelinePlayer _player = null!;
    private MarkerLog _markers = null!;

    private bool IsBurning => _player.Object.Find("Fire")!.IsActive;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("From the beginning", "click Rewind"),
        Check("The hit is marked and the fire burns", () => _markers.Has("hit") && IsBurning),
        Step("Mute the fire's track", "click Tracks/Fire"),
        Check("It is out", () => !IsBurning),
        Step("End at the end", "click Tracks/Fire", "click Wrap/None"),
        Check("Its time stays there", () => !_player.IsPlaying && _player.Time >= _player.Duration, seconds: 10),
    ];

    void IUpdate.Update()
    {
        if (IsShown) Strip.Time = _player.Time;
    }

    protected override async Task OnOpenAsync()
    {
        Orbit = new Orbit(Vector3.UnitY * 0.55f, 12, 10, 7);
        await ShowAsync("Ground", Exhibits.Turntable);
        _player = (await ShowAsync("Scene", "gallery/parts/TimelineScene")).Get<TimelinePlayer>()!;
        _markers = _player.BoundTo<MarkerLog>("Hero")!;
        Strip.Sought += GoTo;
        Strip.Begin(_player.Duration);
        foreach (var track in _player.Timeline!.Tracks)
        {
            Strip.AddRow(track.Name);
            foreach (var clip in track.Clips) Strip.AddSpan(clip.Name, clip.Start, clip.End);
            // Markers get an untitled row of their own below the track's clips; a track without
            // markers gets none.
            if (track.Markers.Count > 0) Strip.AddRow("");
            foreach (var marker in track.Markers) Strip.AddMark(marker.Name, marker.Time);
        }
    }

    protected override void DrawControls(Gui gui)
    {
        using (gui.Row())
        {
            if (gui.Button("Play", _player.IsPlaying)) _player.Play();
            if (gui.Button("Pause", !_player.IsPlaying)) _player.Pause();
            if (gui.Button("Rewind")) GoTo(0);
        }
        gui.Value("Frame", $"{_player.Time * Timeline.FrameRate:0}");
        _markers.Draw(gui);
        _player.Speed = gui.Slider("Speed", (float)_player.Speed, 0, 2);
        _player.Wrap = gui.Choice("Wrap", _player.Wrap);
        gui.Heading("Tracks");
        using var tracks = gui.Column("Tracks");
        // The toggle shows whether the track is heard, so the flag is turned round both on the way
        // in and out.
        foreach (var track in _player.Timeline!.Tracks) track.Muted = !gui.Toggle(track.Name, !track.Muted);
    }

    private void GoTo(double time)
    {
        _player.Time = time;
        // Evaluating at once shows the new time without waiting for the player to play on.
        _player.Evaluate();
    }
}
