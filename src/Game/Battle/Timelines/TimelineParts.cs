namespace Tarnel.Battle;

/// <summary>A marker or a clip that needs something on the unit that plays it, such as its receiver.</summary>
public interface INeedsOnUnit
{
    void Prepare(TimelineAnimator animator);
}

public static class TimelineParts
{
    /// <summary>All clips and markers of a timeline.</summary>
    public static IEnumerable<object> Of(Timeline timeline) =>
        timeline.Tracks.SelectMany(track => track.Clips.Concat<object>(track.Markers)).Concat(timeline.Markers);
}
