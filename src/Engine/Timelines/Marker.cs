namespace Tarnel.Engine.Timelines;

/// <summary>A moment of a timeline with what is to happen then. Markers of the game's own derive from this.</summary>
public class Marker
{
    [Field] public string Name { get; set; } = "";

    /// <summary>Seconds from the timeline's beginning.</summary>
    public double Time { get; set; }

    /// <summary>Where it is written, for checks that come after the reading.</summary>
    public Documents.DataNode? Written { get; internal set; }

    /// <summary>Where it stands; none for a marker of the timeline itself.</summary>
    public Track? Track { get; internal set; }

    /// <summary>
    /// Whether a step between two times passes it: the one it leaves counts, the one it reaches doesn't.
    /// </summary>
    public bool IsPassed(double from, double to) =>
        (from <= Time && Time < to) || (to < Time && Time <= from);

    public override string ToString() => $"{GetType().Name} {Name}";

    internal Marker Copy()
    {
        var copy = (Marker)MemberwiseClone();
        copy.Track = null;
        return copy;
    }
}

/// <summary>A component that markers reach when its object is bound to their track.</summary>
public interface IMarkerReceiver
{
    /// <param name="origin">The player that passed the marker.</param>
    /// <param name="context">Whatever the sender gave along.</param>
    void OnNotify(TimelinePlayer origin, Marker notification, object? context);
}
