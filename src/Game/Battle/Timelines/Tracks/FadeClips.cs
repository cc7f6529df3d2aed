namespace Tarnel.Battle;

/// <summary>
/// A clip for a plain track that takes a value of something evenly from a start to an end, and leaves it.
/// </summary>
public abstract class RampClip<T> : CustomClip<RampClip<T>.Behaviour> where T : class
{
    /// <summary>The player's reference, or the path below it.</summary>
    [Field] public string Source { get; set; } = "";

    protected abstract void Set(T target, float share);

    public sealed class Behaviour : CustomBehaviour<RampClip<T>>
    {
        private T? _target;

        protected override void OnBegin() => _target = Player.Resolve<T>(Settings.Source);

        protected override void OnFrame()
        {
            if (_target is not null) Settings.Set(_target, (float)(Time / Clip.Duration));
        }
    }
}

public sealed class PerspectiveCameraZoomPlayableAsset : RampClip<Camera>
{
    [Field] public float StartFOV { get; set; }
    [Field] public float EndFOV { get; set; }

    protected override void Set(Camera target, float share)
    {
        if (!target.IsOrthographic) target.FieldOfView = float.Lerp(StartFOV, EndFOV, share);
    }
}

public sealed class OrthographicCameraZoomPlayableAsset : RampClip<Camera>
{
    [Field] public float StartSize { get; set; }
    [Field] public float EndSize { get; set; }

    protected override void Set(Camera target, float share)
    {
        if (target.IsOrthographic) target.OrthographicSize = float.Lerp(StartSize, EndSize, share);
    }
}

/// <summary>The engine's track, which takes the main camera's brain where it is bound to none.</summary>
public sealed class VirtualCameraTrackEx : CameraTrack;
