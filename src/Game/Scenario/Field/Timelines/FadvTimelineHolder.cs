namespace Tarnel.Fadv;

/// <summary>
/// A timeline of a field, stepped by hand while it is the current one. It lands on each mark that a script can wait
/// for, so that nothing behind a talk has happened when it stops there.
/// </summary>
public sealed class FadvTimelineHolder : Component
{
    private enum PlayState { None, Playing, Paused, Stopped }

    private readonly HashSet<string> _bindTracks = [];
    private Queue<double> _markerTimes = [];
    private PlayState _state;

    public bool isDone { get; private set; }

    private TimelinePlayer Director => field ??= Object.GetOrAdd<TimelinePlayer>();
    private WaitMarkerReceiver Marks => field ??= Object.GetOrAdd<WaitMarkerReceiver>();

    /// <summary>
    /// Binds each track whose group is somebody's label to them, and any other to the part of its name. Effects in such
    /// a group are the signs over that head.
    /// </summary>
    public async Task SetupAsync(IReadOnlyList<FadvCharacterHolder> cast)
    {
        (Director.IsManual, Director.PlaysAtOnce, Director.Time) = (true, false, 0);
        Object.GetOrAdd<FadvSignalReceiver>();
        Marks.ResetMarker();
        if (Director.Timeline is not { } timeline) return;
        foreach (var track in timeline.Tracks)
        {
            if (track.Group.Length == 0) Bind(track.Name, Object.Find(track.Name));
            else if (cast.FirstOrDefault(holder => holder.Label == track.Group) is { } holder)
            {
                Bind(track.Name, holder.Object);
                await PrepareAsync(track, holder);
            }
            else Log.Error($"{timeline.Name}: nobody in the field is called {track.Group}");
        }
        foreach (var signal in timeline.Markers.OfType<FadvElementSignal>()) await signal.PrepareAsync();
        _markerTimes =
            new(timeline.Markers.Where(mark => mark is WaitMarker or FadvTalkSignal).Select(mark => mark.Time).Order());
    }

    /// <summary>Makes what a track needs of somebody, and only that: the sign over their head, or the fighter in them.
    /// </summary>
    private async Task PrepareAsync(Track track, FadvCharacterHolder holder)
    {
        if (track is KVFXInstanceControlTrack)
        {
            Director.SetReference(track.Group, (await holder.GetEmoticonAsync()).EmoticonInstance);
            foreach (var clip in track.Clips.OfType<KVFXInstanceControlClip>()) clip.KvfxInstance = track.Group;
        }
        else if (track is FadvCommandTrack)
        {
            await FadvHolder.Instance!.LoadEffectsAsync((await holder.GetUnitAsync()).AllEffectIds);
        }
        else if (track is FadvAnimationTrack)
        {
            var motions = track.Clips.Cast<FadvAnimationClip>().Where(clip => clip.IsForUnit(holder.Actor!)).ToList();
            if (motions.Count == 0) return;
            var unit = await holder.GetUnitAsync();
            await FadvHolder.Instance!.LoadEffectsAsync(motions.SelectMany(clip => unit.EffectIds(clip.AnimationId)));
        }
    }

    public void Bind(string trackName, SceneObject? target)
    {
        if (Director.Timeline?.Find(trackName) is null) Log.Error($"バインド先トラック '{trackName}' が見つかりません！");
        else Director.Bind(trackName, target);
        if (target is null) _bindTracks.Remove(trackName);
        else _bindTracks.Add(trackName);
    }

    public void Unbind(string trackName) => Bind(trackName, null);

    /// <summary>From where it stands.</summary>
    public void Play()
    {
        (isDone, Object.ActiveSelf) = (false, true);
        Change(PlayState.Playing);
    }

    public void Pause() => Change(PlayState.Paused);
    public void Resume() => Change(PlayState.Playing);
    public bool IsPaused() => _state == PlayState.Paused;
    public bool IsPlaying() => _state == PlayState.Playing;
    public void ResetMarker() => Marks.ResetMarker();
    public bool IsDoneMarker(string? markerName) => Marks.IsDoneMarker(markerName);

    /// <summary>Jumps to its end; the next step finishes it.</summary>
    public void StopTimeline()
    {
        if (IsPlaying()) Show(Director.Duration);
    }

    public void Evaluate()
    {
        if (!IsPlaying()) return;
        var from = Director.Time;
        if (from >= Director.Duration)
        {
            Finish();
            return;
        }
        var to = from + World.Clock.Delta;
        if (_markerTimes.TryPeek(out var mark) && mark <= to) to = _markerTimes.Dequeue();
        Show(to);
        Director.SendMarkers(from, to);
        var own = Director.Timeline!.Markers;
        for (var i = 0; i < own.Count; i++)
        {
            if (own[i].IsPassed(from, to)) Director.Send(own[i]);
        }
    }

    private void Change(PlayState next)
    {
        AdventureLogger.Log(
            $"[FadvTimelineHolder] {Object.Name}:{_state} -> {next} at {Director.Time:F} frame:{World.Frame}");
        _state = next;
    }

    private void Show(double time)
    {
        Director.Time = time;
        Director.Evaluate();
    }

    private void Finish()
    {
        FadvMotionEvent.EndForcedMotions();
        Change(PlayState.Stopped);
        (isDone, Object.ActiveSelf) = (true, false);
        foreach (var track in _bindTracks.ToList()) Unbind(track);
    }
}
