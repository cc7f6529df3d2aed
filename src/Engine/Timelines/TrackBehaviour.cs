namespace Tarnel.Engine.Timelines;

/// <summary>
/// What works while a player runs. Its calls, in order: start, begin, then before each frame and in it, end, stop.
/// Pausing ends and stops, resuming starts again. Any of them may set the player's time: that counts from the next
/// frame on.
/// </summary>
public abstract class TrackBehaviour
{
    public TimelinePlayer Player { get; internal set; } = null!;
    public Track Track { get; internal set; } = null!;
    internal bool IsStarted { get; set; }

    /// <summary>Whether it keeps nothing from one play to the next, so that it can serve in all of them. Its
    /// destruction is then never told.</summary>
    protected internal virtual bool IsReusable => false;

    /// <summary>What its track is bound to, or a component of that type on it.</summary>
    protected T? Bound<T>() where T : class => Player.BoundTo<T>(Track.Name);

    /// <summary>The player starts or resumes.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>The player comes into the clip, or resumes inside it; for a mixer, right after the start.</summary>
    protected internal virtual void OnBegin() { }

    /// <summary>Called before any frame work of this frame.</summary>
    protected internal virtual void BeforeFrame() { }

    /// <summary>Called each frame; that of a clip only inside it, before that of its mixer.</summary>
    protected internal virtual void OnFrame() { }

    /// <summary>The player left the clip, or paused or stopped inside it; for a mixer, right before the stop.</summary>
    protected internal virtual void OnEnd() { }

    /// <summary>The player pauses or stops.</summary>
    protected internal virtual void OnStop() { }

    /// <summary>It won't be used again.</summary>
    protected internal virtual void OnDestroy() { }

    public override string ToString() => $"{GetType().Name} on {Track} of {Player}";
}

/// <summary>The work of one clip for one player.</summary>
public class ClipBehaviour : TrackBehaviour
{
    public TrackClip Clip { get; internal set; } = null!;

    /// <summary>Whether the player stands inside the clip.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>How much the clip counts in this frame, 0 to 1.</summary>
    public float Weight { get; internal set; }

    /// <summary>Seconds of the clip's content in the last frame inside it.</summary>
    public double Time { get; internal set; }

    protected internal override bool IsReusable => GetType() == typeof(ClipBehaviour);
}

/// <summary>The work of a track that needs all its clips at once.</summary>
public abstract class TrackMixer : TrackBehaviour
{
    /// <summary>One for each clip, in the track's order.</summary>
    public IReadOnlyList<ClipBehaviour> Inputs { get; internal set; } = [];

    /// <summary>The first clip that holds with all its weight.</summary>
    protected ClipBehaviour? FirstFull()
    {
        for (var i = 0; i < Inputs.Count; i++)
        {
            if (Inputs[i].Weight >= 1) return Inputs[i];
        }
        return null;
    }
}
