namespace Tarnel.Battle;

/// <summary>Lays a colour over the unit.</summary>
public sealed class ColorChangeTrack : CustomTrack<ColorChangeClip, ColorChangeMixerBehaviour>;

public sealed class ColorChangeClip : TrackClip
{
    [Field] public float Value { get; set; }
    [Field] public Color Color { get; set; } = Color.White;
    [Field] public float ColorRate { get; set; }
    [Field] public float NoiseRate { get; set; }
    [Field] public float GradientRate { get; set; }
}

public sealed class ColorChangeMixerBehaviour : CustomMixer<ColorChangeClip>
{
    // Of several clips only the last one shows.
    protected override void OnFrame()
    {
        if (Inputs is not [.., { IsActive: true, Clip: ColorChangeClip clip }]) OnStop();
        else Unit?.SetColorProperty(clip.Value, clip.Color, clip.ColorRate, clip.NoiseRate, clip.GradientRate);
    }

    protected override void OnStop() => Unit?.ResetColor();
}

/// <summary>Shakes the camera at the start of a clip and then again and again.</summary>
public sealed class ShakeTrack : CustomTrack<ShakeClip>;

public sealed class ShakeClip : CustomClip<ShakeBehaviour>
{
    [Field] public float Gain { get; set; } = 5;

    /// <summary>Shakes a second.</summary>
    [Field] public float Frequency { get; set; } = 1;

    /// <summary>Seconds in which each dies away.</summary>
    [Field] public float Decay { get; set; } = 0.5f;
}

public sealed class ShakeBehaviour : CustomBehaviour<ShakeClip>
{
    private int _period;

    protected override void OnBegin() => _period = -1;

    protected override void OnFrame()
    {
        var period = (int)(Time * Settings.Frequency);
        if (period > _period && Bound<SceneObject>() is { } source)
            ShakeReceiver.Shake(source, Settings.Gain, Settings.Decay);
        _period = period;
    }
}

/// <summary>Shows on the ground where an enemy's attack is going to hit.</summary>
public sealed class PredictionTrack : CustomTrack<PredictionClip, PredictionMixerBehaviour>;

public sealed class PredictionClip : TrackClip
{
    [Field] public float OffsetX { get; set; }
    [Field] public float OffsetZ { get; set; }
    [Field] public float Width { get; set; }
    [Field] public float Depth { get; set; }
}

public sealed class PredictionMixerBehaviour : CustomMixer<PredictionClip>
{
    private Prediction? Area => (Unit as EnemyUnitController)?.Prediction;

    protected override void OnFrame()
    {
        if (Active is { } clip) Area?.Play(Unit!.Direction, clip.OffsetX, clip.OffsetZ, clip.Width, clip.Depth);
        else OnStop();
    }

    protected override void OnStop()
    {
        if (Area.Exists()) Area.Stop();
    }
}
