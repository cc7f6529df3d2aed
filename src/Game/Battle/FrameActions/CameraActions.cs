namespace Tarnel.Battle;

public sealed class ShakeSignal : FrameSignal<ShakeReceiver>
{
    [Field] public float Gain { get; set; } = 5;

    /// <summary>Seconds in which it dies away.</summary>
    [Field] public float Decay { get; set; } = 0.5f;
}

public sealed class ShakeReceiver : FrameReceiver<ShakeSignal>
{
    internal static void Shake(SceneObject from, float gain, float decay)
    {
        var source = from.GetOrAdd<ImpulseSource>();
        (source.AmplitudeGain, source.DecayTime) = (gain, decay);
        source.Generate();
    }

    protected override void Receive(ShakeSignal signal) => Shake(Object, signal.Gain, signal.Decay);
}

/// <summary>Smears the main camera's picture outwards, less and less.</summary>
public sealed class ZoomBlurSignal : FrameSignal<ZoomBlurReceiver>
{
    /// <summary>Percent of the way to the middle.</summary>
    [Field] public float Intensity { get; set; } = 10;
    [Field] public float Duration { get; set; } = 1;
    [Field] public Ease EaseType { get; set; } = Ease.Linear;
}

public sealed class ZoomBlurReceiver : FrameReceiver<ZoomBlurSignal>
{
    // The tween is the camera's: the unit may be gone before it ends.
    protected override void Receive(ZoomBlurSignal signal)
    {
        if (World.Cameras.Main?.Object.GetOrAdd<ZoomBlurPass>() is not { } blur) return;
        World.Tweens.Run(blur, signal.Intensity, 0, signal.Duration,
            static (pass, value) => pass.Strength = value / 100)
            .With(signal.EaseType);
    }
}

/// <summary>Zooms the virtual camera that its track is "on", or else the battle's.</summary>
public sealed class CameraZoomSignal : FrameSignal<CameraZoomReceiver>
{
    /// <summary>Half the height that is seen.</summary>
    [Field] public float OrthoSize { get; set; } = 1.5f;
    [Field] public float Duration { get; set; } = 1;
    [Field] public Ease EaseType { get; set; } = Ease.Linear;
}

public sealed class CameraZoomReceiver : FrameReceiver<CameraZoomSignal>
{
    private const float UnzoomedSize = 2.5f;

    private Tween _zoom;

    protected override void Receive(CameraZoomSignal signal)
    {
        if (Get<VirtualCamera>() is not { } camera)
        {
            VirtualCameraManager.Instance?.SetZoom(UnzoomedSize / signal.OrthoSize, signal.Duration, signal.EaseType);
            return;
        }
        _zoom.End();
        _zoom = World.Tweens.Run(camera, camera.OrthographicSize, signal.OrthoSize, signal.Duration,
            static (zoomed, size) => zoomed.OrthographicSize = size).With(signal.EaseType);
    }
}
