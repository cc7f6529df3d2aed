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
        if (clip.equipmentName.Length > 0)
            WeaponUtils.VisibleEquipment(actor, clip.equipmentName, clip.visibleEquipmentName);
        if (clip.needLoop ? Repeat(actor, clip) : Begin(actor, clip))
            actor.Clips.Layer().Speed = clip.AnimationSpeed;
        else Log.Error(
            $"[{nameof(FadvAnimationTrack)}] Not Found Animation ID:{clip.AnimationId} ({holder.Object.Name})");
    }

    private static bool Repeat(FigureActor actor, FadvAnimationClip clip) =>
        actor.Repeat(clip.AnimationId, clip.AnimationStartTime, clip.AnimationEndTime);

    private static bool Begin(FigureActor actor, FadvAnimationClip clip)
    {
        actor.Repeat(clip.waitAnimationId, clip.waitAnimationStartTime, clip.waitAnimationEndTime);
        if (!actor.Gesture(clip.AnimationId, clip.AnimationEndTime)) return false;
        if (clip.AnimationStartTime > 0) actor.Clips.Layer().Seek(clip.AnimationStartTime);
        return true;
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
    [Field] public float waitAnimationStartTime { get; set; }
    [Field] public float waitAnimationEndTime { get; set; }

    [Field] public int masterWeaponId { get; set; }

    /// <summary>Part of the name of something that is held, and whether it is to be seen.</summary>
    [Field] public string equipmentName { get; set; } = "";
    [Field] public bool visibleEquipmentName { get; set; }
}
