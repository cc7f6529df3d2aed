using Tarnel.Engine.Timelines;

namespace Tarnel.Fadv;

/// <summary>
/// Starts motions. They run by the frame's own time, so they go on while the timeline waits for a talk.
/// </summary>
public sealed class FadvAnimationTrack : FadvCharacterTrack<FadvAnimationClip>
{
    protected override void Enter(FadvCharacterHolder holder, FadvAnimationClip? clip)
    {
        if (clip is null) return;
        var actor = holder.Actor!;
        holder.Hold(clip.masterWeaponId);
        if (!clip.needLoop) actor.Rest(clip.waitAnimationId);
        if (clip.needLoop ? actor.Rest(clip.AnimationId) : actor.Gesture(clip.AnimationId, clip.AnimationEndTime))
        {
            actor.Clips.Layer().Speed = clip.AnimationSpeed;
            if (clip.AnimationStartTime > 0) actor.Clips.Layer().Seek(clip.AnimationStartTime);
        }
        else Log.Error(
            $"[{nameof(FadvAnimationTrack)}] Not Found Animation ID:{clip.AnimationId} ({holder.Object.Name})");
    }
}

public sealed class FadvAnimationClip : TrackClip
{
    /// <summary>A clip of the figure.</summary>
    [Field] public string AnimationId { get; set; } = "";
    [Field] public float AnimationSpeed { get; set; } = 1;

    /// <summary>The seconds of it that are played; an end of 0 is its own.</summary>
    [Field] public float AnimationStartTime { get; set; }
    [Field] public float AnimationEndTime { get; set; }

    /// <summary>Whether it goes on until the next one; else the waiting motion follows.</summary>
    [Field] public bool needLoop { get; set; }
    [Field] public string waitAnimationId { get; set; } = FigureActor.Idle;

    [Field] public int masterWeaponId { get; set; }
}
