namespace Tarnel.Battle;

// What holds over a stretch of an animation is a track. Its clips carry the settings; either each clip has a behaviour
// of its own, or one mixer works on them all. Both act on the unit above their player, and do nothing without one.

public abstract class CustomTrack<TClip> : Track where TClip : TrackClip
{
    protected override Type ClipType => typeof(TClip);
}

public abstract class CustomTrack<TClip, TMixer> : CustomTrack<TClip>
    where TClip : TrackClip where TMixer : TrackMixer, new()
{
    protected override TrackMixer CreateMixer(TimelinePlayer player) => new TMixer();
}

public abstract class CustomClip<TBehaviour> : TrackClip where TBehaviour : ClipBehaviour, new()
{
    protected override ClipBehaviour CreateBehaviour(TimelinePlayer player) => new TBehaviour();
}

/// <summary>A clip that may fade in and out.</summary>
public abstract class BlendingClip : TrackClip
{
    protected override bool CanBlend => true;
}

public abstract class CustomBehaviour<TClip> : ClipBehaviour where TClip : TrackClip
{
    protected TClip Settings => (TClip)Clip;
    protected UnitController? Unit => field ??= Player.Object.GetAbove<UnitController>();
}

public abstract class CustomMixer<TClip> : TrackMixer where TClip : TrackClip
{
    protected UnitController? Unit => field ??= Player.Object.GetAbove<UnitController>();

    /// <summary>The first clip that holds now.</summary>
    protected TClip? Active => (TClip?)FirstFull()?.Clip;

    protected TClip ClipAt(int input) => (TClip)Inputs[input].Clip;
}
