namespace Tarnel.Engine.Timelines;

/// <summary>
/// One line of a timeline: its clips say for how long something holds, its markers name moments. What it acts on is
/// bound to its name by the player. A track of the game's own derives from this and may bring a mixer.
/// </summary>
public class Track
{
    private List<TrackClip> _clips = [];
    private List<Marker> _markers = [];

    public string Name { get; set; } = "";

    /// <summary>Tracks that belong together carry the same name here.</summary>
    [Field] public string Group { get; set; } = "";

    /// <summary>The name of the object that it wants to be bound to, for whoever binds its player.</summary>
    [Field] public string On { get; set; } = "";

    /// <summary>A muted track does nothing, and its clips don't count for the length.</summary>
    [Field]
    public bool Muted
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Timeline?.Change();
        }
    }

    public Timeline? Timeline { get; internal set; }
    public IReadOnlyList<TrackClip> Clips => _clips;
    public IReadOnlyList<Marker> Markers => _markers;

    /// <summary>Seconds to the end of its last clip, or to the frame after its last marker.</summary>
    public double End
    {
        get
        {
            var end = EndOf(_markers);
            foreach (var clip in _clips) end = Math.Max(end, clip.End);
            return end;
        }
    }

    /// <summary>The type of clips that name none in a document.</summary>
    protected internal virtual Type ClipType => typeof(TrackClip);

    public Track Add(TrackClip clip)
    {
        if (clip.Track is not null) throw new ArgumentException($"A clip of {Name} has a track already");
        clip.Track = this;
        _clips.Add(clip);
        Timeline?.Change();
        return this;
    }

    public Track Add(Marker marker)
    {
        marker.Track = this;
        _markers.Add(marker);
        return this;
    }

    public bool Remove(TrackClip clip)
    {
        if (!_clips.Remove(clip)) return false;
        clip.Track = null;
        Timeline?.Change();
        return true;
    }

    /// <summary>
    /// Makes what works on the weights of all clips at once; without it, the clips work for themselves.
    /// </summary>
    protected internal virtual TrackMixer? CreateMixer(TimelinePlayer player) => null;

    public override string ToString() => $"{GetType().Name} {Name}";

    /// <summary>A marker in the last frame must still be passed.</summary>
    internal static double EndOf(List<Marker> markers)
    {
        var end = 0.0;
        foreach (var marker in markers) end = Math.Max(end, marker.Time + 1 / Timelines.Timeline.FrameRate);
        return end;
    }

    internal Track Copy()
    {
        var copy = (Track)MemberwiseClone();
        (copy.Timeline, copy._clips, copy._markers) = (null, [], []);
        foreach (var clip in _clips) copy.Add(clip.Copy());
        foreach (var marker in _markers) copy.Add(marker.Copy());
        return copy;
    }
}
