/*
 * Keeps the behaviours of one track in step with its clips and calls their hooks. TimelineRun
 * calls Match when the timeline has changed, then Start, and in each frame Leave, Enter,
 * BeforeFrame and Frame, each over all tracks before the next. IsStarted and IsActive record where
 * a behaviour stands, so that a repeated start or stop calls no hook twice.
 */
namespace Tarnel.Engine.Timelines;

/// <summary>The behaviours of one track.</summary>
internal sealed class TrackRun(TimelinePlayer player, Track track)
{
    /// <summary>
    /// The mixer's Inputs is this same list, so it must be changed in place and not replaced.
    /// </summary>
    private readonly List<ClipBehaviour> _clips = [];
    private TrackMixer? _mixer;

    public Track Track => track;

    public void Match()
    {
        if (_mixer is null && track.CreateMixer(player) is { } mixer)
            (_mixer, mixer.Player, mixer.Track, mixer.Inputs) = (mixer, player, track, _clips);
        // Before i both lists agree. With A, B, C here and C, A in the track, C moves to the
        // front, A then stands right, and B is left at the end for the loop below.
        for (var i = 0; i < Track.Clips.Count; i++)
        {
            var at = IndexOf(Track.Clips[i], from: i);
            var behaviour = at < 0 ? Create(Track.Clips[i]) : _clips[at];
            if (at > i) _clips.RemoveAt(at);
            if (at != i) _clips.Insert(i, behaviour);
        }
        while (_clips.Count > Track.Clips.Count)
        {
            var removed = _clips[^1];
            _clips.RemoveAt(_clips.Count - 1);
            Stop(removed);
            Destroy(removed);
        }
    }

    public void Start()
    {
        // Those already running are passed over, so after a Match only new ones start.
        foreach (var clip in _clips) Start(clip);
        if (_mixer is { IsStarted: false })
        {
            Start(_mixer);
            Call(_mixer, "Begin", static b => b.OnBegin());
        }
    }

    /// <summary>
    /// At time 2, a clip from 0 to 2 ends here before one from 2 to 4 begins in Enter.
    /// </summary>
    public void Leave(double time)
    {
        foreach (var clip in _clips)
        {
            if (clip.IsActive && !clip.Clip.Contains(time)) End(clip);
        }
    }

    public void Enter(double time)
    {
        foreach (var clip in _clips)
        {
            if (!clip.Clip.Contains(time)) continue;
            // Weight and time are set before the begin, so that its hook can read them. A clip
            // that lies wholly between two frames is not entered.
            clip.Weight = clip.Clip.WeightAt(time);
            clip.Time = clip.Clip.ToContent(time);
            if (clip.IsActive) continue;
            clip.IsActive = true;
            Call(clip, "Begin", static b => b.OnBegin());
        }
    }

    public void BeforeFrame()
    {
        foreach (var clip in _clips)
        {
            if (clip.IsActive) Call(clip, "Preparation", static b => b.BeforeFrame());
        }
        if (_mixer is not null) Call(_mixer, "Preparation", static b => b.BeforeFrame());
    }

    public void Frame()
    {
        foreach (var clip in _clips)
        {
            if (clip.IsActive) Call(clip, "Frame", static b => b.OnFrame());
        }
        if (_mixer is not null) Call(_mixer, "Frame", static b => b.OnFrame());
    }

    public void Stop()
    {
        foreach (var clip in _clips) Stop(clip);
        if (_mixer is not { IsStarted: true }) return;
        Call(_mixer, "End", static b => b.OnEnd());
        Stop(_mixer);
    }

    public void Destroy()
    {
        foreach (var clip in _clips) Destroy(clip);
        // The next Match finds the kept ones by their clips and makes the others anew, so it must
        // run before the next start.
        _clips.RemoveAll(static clip => !clip.IsReusable);
        if (_mixer is not { IsReusable: false }) return;
        Destroy(_mixer);
        _mixer = null;
    }

    private int IndexOf(TrackClip clip, int from)
    {
        for (var i = from; i < _clips.Count; i++)
        {
            if (_clips[i].Clip == clip) return i;
        }
        return -1;
    }

    private ClipBehaviour Create(TrackClip clip)
    {
        var behaviour = clip.CreateBehaviour(player);
        (behaviour.Player, behaviour.Track, behaviour.Clip) = (player, Track, clip);
        return behaviour;
    }

    private void Start(TrackBehaviour behaviour)
    {
        if (behaviour.IsStarted) return;
        behaviour.IsStarted = true;
        Call(behaviour, "Start", static b => b.OnStart());
    }

    private void Stop(TrackBehaviour behaviour)
    {
        if (!behaviour.IsStarted) return;
        if (behaviour is ClipBehaviour { IsActive: true } clip) End(clip);
        behaviour.IsStarted = false;
        Call(behaviour, "Stop", static b => b.OnStop());
    }

    private void Destroy(TrackBehaviour behaviour)
    {
        if (!behaviour.IsReusable) Call(behaviour, "Destruction", static b => b.OnDestroy());
    }

    private void End(ClipBehaviour clip)
    {
        (clip.IsActive, clip.Weight) = (false, 0);
        Call(clip, "End", static b => b.OnEnd());
    }

    /// <summary>
    /// A hook that throws is reported and the rest still run. Callers set their flags first, so a
    /// failed start or end isn't called again.
    /// </summary>
    private void Call(TrackBehaviour behaviour, string what, Action<TrackBehaviour> hook)
    {
        try
        {
            hook(behaviour);
        }
        catch (Exception e)
        {
            player.World.Report(player, $"{what} of {behaviour}", e);
        }
    }
}
