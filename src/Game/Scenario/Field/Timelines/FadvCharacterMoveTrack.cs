namespace Tarnel.Fadv;

/// <summary>Walks somebody in straight lines. Where they are follows from the time alone.</summary>
public sealed class FadvCharacterMoveTrack : FadvCharacterTrack<FadvCharacterMoveClip>
{
    private Vector3? _origin;

    protected override void Enter(FadvCharacterHolder holder, FadvCharacterMoveClip? clip)
    {
        if (clip is not null) holder.Face(clip.Amount(1));
    }

    protected override void Step(FadvCharacterHolder holder, FadvCharacterMoveClip? clip, double time)
    {
        var place = _origin ??= holder.Transform.LocalPosition;
        for (var i = 0; i < Clips.Count; i++)
            place += ((FadvCharacterMoveClip)Clips[i]).Amount(Math.Clamp(time - Clips[i].Start, 0, Clips[i].Duration));
        holder.Transform.LocalPosition = place;
    }
}

public sealed class FadvCharacterMoveClip : TrackClip
{
    public enum MoveSpeed { Walk, Run }

    private const float WalkSpeed = 1.4f, RunSpeed = 6.5f;

    /// <summary>Degrees: 0 is to the right, 90 away from the camera.</summary>
    [Field] public float Angle { get; set; }
    [Field] public MoveSpeed Pace { get; set; }
    [Field] public float Ratio { get; set; } = 1;

    public Vector3 Amount(double seconds)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(Angle));
        return new Vector3(cosine, 0, sine) * (Pace == MoveSpeed.Run ? RunSpeed : WalkSpeed) * Ratio * (float)seconds;
    }
}
