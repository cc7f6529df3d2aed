namespace Tarnel.Fadv;

/// <summary>
/// Starts motions: clips of the figure, or those of the fighter in it, which can be heard. They run by the frame's own
/// time, so they go on while the timeline waits for a talk.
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
        holder.Unit?.LetGo();
        if (holder.Unit is { } unit && clip.IsForUnit(actor) && unit.Play(clip)) Wait(actor, clip);
        else if (clip.needLoop ? Repeat(actor, clip) : Begin(actor, clip))
            actor.Clips.Layer().Speed = clip.AnimationSpeed;
        else Log.Error(
            $"[{nameof(FadvAnimationTrack)}] Not Found Animation ID:{clip.AnimationId} ({holder.Object.Name})");
    }

    private static bool Repeat(FigureActor actor, FadvAnimationClip clip) =>
        actor.Repeat(clip.AnimationId, clip.AnimationStartTime, clip.AnimationEndTime);

    private static void Wait(FigureActor actor, FadvAnimationClip clip) =>
        actor.Repeat(clip.waitAnimationId, clip.waitAnimationStartTime, clip.waitAnimationEndTime);

    private static bool Begin(FigureActor actor, FadvAnimationClip clip)
    {
        Wait(actor, clip);
        if (!actor.Gesture(clip.AnimationId, clip.AnimationEndTime)) return false;
        if (clip.AnimationStartTime > 0) actor.Clips.Layer().Seek(clip.AnimationStartTime);
        return true;
    }
}

public sealed class FadvAnimationClip : TrackClip
{
    /// <summary>A clip of the figure, or one of the fighter's timelines.</summary>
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

    /// <summary>What is heard and seen of a fighter's timeline; with a sound, one goes before a clip of its name.
    /// </summary>
    [Field] public bool evaluateSoundSignal { get; set; }
    [Field] public bool evaluateVoiceSignal { get; set; }
    [Field] public bool evaluateKvfxTrigger { get; set; } = true;

    /// <summary>Whether the steps of a fighter's timeline take them along; else they do them on the spot.</summary>
    [Field] public bool needRootMotion { get; set; }

    /// <summary>The key of a weapon in the dictionary, which they hold during this clip.</summary>
    [Field] public int masterWeaponId { get; set; }

    /// <summary>Part of the name of something that is held, and whether it is to be seen.</summary>
    [Field] public string equipmentName { get; set; } = "";
    [Field] public bool visibleEquipmentName { get; set; }

    internal bool IsForUnit(FigureActor actor) =>
        evaluateSoundSignal || evaluateVoiceSignal || needRootMotion || !actor.Clips.Has(AnimationId);
}
