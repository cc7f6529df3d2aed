namespace Tarnel.Engine.Timelines;

/// <summary>
/// What happens when: named tracks of clips and markers. Code counts in seconds, documents in frames, 60 a second. A
/// player plays a copy of its own, so that it may change tracks and clips while it runs.
/// </summary>
public sealed class Timeline
{
    public const double FrameRate = 60;

    private readonly List<Track> _tracks = [];
    private readonly List<Marker> _markers = [];
    private double _fixedLength;

    public string Name { get; init; } = "";

    /// <summary>In the order in which they work in each frame.</summary>
    public IReadOnlyList<Track> Tracks => _tracks;

    /// <summary>Markers of the timeline itself, for its player's own object.</summary>
    public IReadOnlyList<Marker> Markers => _markers;

    /// <summary>Seconds to the end of all clips and markers that aren't muted, unless a length is set.</summary>
    public double Length
    {
        get
        {
            if (_fixedLength > 0) return _fixedLength;
            var end = Track.EndOf(_markers);
            foreach (var track in _tracks)
            {
                if (!track.Muted) end = Math.Max(end, track.End);
            }
            return end;
        }
        set => _fixedLength = value;
    }

    /// <summary>Counts up with each change of what tracks and clips there are.</summary>
    internal int Version { get; private set; }

    public Timeline Add(Track track)
    {
        if (track.Timeline is not null) throw new ArgumentException($"The track {track.Name} has a timeline already");
        track.Timeline = this;
        _tracks.Add(track);
        Change();
        return this;
    }

    public Timeline Add(Marker marker)
    {
        _markers.Add(marker);
        return this;
    }

    public bool Remove(Track track)
    {
        if (!_tracks.Remove(track)) return false;
        track.Timeline = null;
        Change();
        return true;
    }

    /// <summary>The first track of that name.</summary>
    public Track? Find(string track) => _tracks.Find(t => t.Name == track);

    public Timeline Copy()
    {
        var copy = new Timeline { Name = Name, _fixedLength = _fixedLength };
        foreach (var track in _tracks) copy.Add(track.Copy());
        foreach (var marker in _markers) copy.Add(marker.Copy());
        return copy;
    }

    public override string ToString() => Name;

    internal void Change() => Version++;
}
