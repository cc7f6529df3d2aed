namespace Tarnel.Engine.Timelines;

/// <summary>The behaviours of a player's timeline. Most are made anew for each play; their lists are kept.</summary>
internal sealed class TimelineRun(TimelinePlayer player, Timeline timeline)
{
    private List<TrackRun> _tracks = [], _spare = [];
    private int _version = -1;
    private bool _isStarted;

    public Timeline Timeline => timeline;

    public void Evaluate(double time)
    {
        if (_version != timeline.Version) Match();
        if (!_isStarted) Start();
        foreach (var track in _tracks) track.Leave(time);
        foreach (var track in _tracks) track.Enter(time);
        foreach (var track in _tracks) track.BeforeFrame();
        foreach (var track in _tracks) track.Frame();
    }

    public void Stop()
    {
        _isStarted = false;
        foreach (var track in _tracks) track.Stop();
    }

    public void Destroy()
    {
        _version = -1;
        foreach (var track in _tracks) track.Destroy();
    }

    private void Start()
    {
        _isStarted = true;
        foreach (var track in _tracks) track.Start();
    }

    /// <summary>
    /// Takes up what was added to the timeline and lets go of what was removed or muted; the rest runs on.
    /// </summary>
    private void Match()
    {
        _version = timeline.Version;
        _isStarted = false;
        var old = _tracks;
        (_tracks, _spare) = (_spare, old);
        for (var i = 0; i < timeline.Tracks.Count; i++)
        {
            var track = timeline.Tracks[i];
            if (track.Muted) continue;
            var run = Find(old, track) ?? new TrackRun(player, track);
            run.Match();
            _tracks.Add(run);
        }
        foreach (var run in old)
        {
            if (_tracks.Contains(run)) continue;
            run.Stop();
            run.Destroy();
        }
        old.Clear();
    }

    private static TrackRun? Find(List<TrackRun> runs, Track track)
    {
        foreach (var run in runs)
        {
            if (run.Track == track) return run;
        }
        return null;
    }
}
