namespace Tarnel.Engine.Rigs;

/// <summary>Shakes all virtual cameras that have an <see cref="ImpulseListener"/>, by its object's clock.</summary>
public sealed class ImpulseSource : Component
{
    /// <summary>How far a camera swings to the side and up at a gain of 1.</summary>
    [Field] public Vector2 Swing { get; set; } = new(0.015f, 0.025f);
    [Field] public float AmplitudeGain { get; set; } = 1;

    /// <summary>Swings a second.</summary>
    [Field] public float Frequency { get; set; } = 11;

    /// <summary>Seconds at full strength, and seconds in which it then dies away.</summary>
    [Field] public float SustainTime { get; set; } = 0.05f;
    [Field] public float DecayTime { get; set; } = 0.5f;

    /// <summary>One impulse, as its fields are now; it adds to those that still last.</summary>
    public void Generate()
    {
        var impulses = World.Only<RigSet>().Impulses;
        impulses.RemoveAll(static impulse => impulse.IsOver);
        impulses.Add(new Impulse(this, Object.Clock, Object.Clock.Time, Swing * AmplitudeGain, Frequency, SustainTime,
            DecayTime));
    }
}

/// <summary>Lets impulses shake the virtual camera on its object.</summary>
public sealed class ImpulseListener : CameraStage
{
    [Field] public float Gain { get; set; } = 1;

    public override CameraStep Step => CameraStep.Shake;

    public override void Apply(ref CameraView view, in CameraMoment moment)
    {
        var sum = Vector2.Zero;
        foreach (var impulse in World.Only<RigSet>().Impulses) sum += impulse.Offset;
        view.Position += Vector3.Transform(new Vector3(sum * Gain, 0), view.Rotation);
    }
}

internal readonly record struct Impulse(
    ImpulseSource Source, Clock Clock, double Start, Vector2 Swing, float Frequency, float Sustain, float Decay)
{
    // The clock of a source that is gone may never run again.
    public bool IsOver => Age >= Sustain + Decay || (Source.IsDestroyed && Clock.Delta == 0);

    public Vector2 Offset
    {
        get
        {
            if (IsOver) return default;
            var left = Age <= Sustain ? 1 : 1 - (Age - Sustain) / Decay;
            var angle = Age * Frequency * MathF.Tau;
            // At unlike rates, so that it doesn't swing along a line.
            return Swing * new Vector2(MathF.Sin(angle * 0.73f), -MathF.Sin(angle)) * left * left;
        }
    }

    private float Age => (float)(Clock.Time - Start);
}
