namespace Tarnel.Engine.Timelines;

/// <summary>A stretch of a track with its settings. Clips of the game's own derive from this.</summary>
public class TrackClip
{
    [Field] public string Name { get; set; } = "";

    public Track? Track { get; internal set; }

    /// <summary>Where it is written, for checks that come after the reading.</summary>
    public Documents.DataNode? Written { get; internal set; }

    /// <summary>Seconds from the timeline's beginning.</summary>
    public double Start { get; set; }
    public double End { get; set; }
    public double Duration => End - Start;

    /// <summary>Seconds in which its weight rises at its start and falls at its end.</summary>
    public double EaseIn { get; set; }
    public double EaseOut { get; set; }

    /// <summary>Seconds of its content that are left out at its start.</summary>
    public double Skipped { get; set; }

    /// <summary>How fast its content runs.</summary>
    [Field] public double Speed { get; set; } = 1;

    // As documents write them, in frames.
    [Field] private double FadeIn { get => EaseIn * Timeline.FrameRate; set => EaseIn = value / Timeline.FrameRate; }
    [Field] private double FadeOut { get => EaseOut * Timeline.FrameRate; set => EaseOut = value / Timeline.FrameRate; }
    [Field] private double Skip { get => Skipped * Timeline.FrameRate; set => Skipped = value / Timeline.FrameRate; }

    /// <summary>Whether it can hold by less than all its weight.</summary>
    protected internal virtual bool CanBlend => false;

    /// <summary>Seconds of its content at a time of the timeline.</summary>
    public double ToContent(double time) => Skipped + (time - Start) * Speed;

    public bool Contains(double time) => Start <= time && time < End;

    /// <summary>1 inside, 0 outside, and what lies between where it fades.</summary>
    public float WeightAt(double time)
    {
        if (!Contains(time)) return 0;
        if (!CanBlend) return 1;
        var weight = 1.0;
        if (EaseIn > 0) weight = Math.Min(weight, (time - Start) / EaseIn);
        if (EaseOut > 0) weight = Math.Min(weight, (End - time) / EaseOut);
        return (float)weight;
    }

    /// <summary>Makes what does its work for one player.</summary>
    protected internal virtual ClipBehaviour CreateBehaviour(TimelinePlayer player) => new();

    public override string ToString() => $"{GetType().Name} {Name}";

    internal TrackClip Copy()
    {
        var copy = (TrackClip)MemberwiseClone();
        copy.Track = null;
        return copy;
    }
}
