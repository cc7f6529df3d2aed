namespace Tarnel.Engine.Rigs;

/// <summary>
/// Moves a virtual camera, without turning it, so that what it follows stays at a place of the picture. Inside the dead
/// zone the target is left alone, beyond it the camera comes after it, and out of the soft zone it never gets. Places
/// and zones are shares of the picture, counted from its lower left. To frame several, follow a
/// <see cref="PositionConstraint"/>.
/// </summary>
public sealed class CameraFraming : CameraStage
{
    /// <summary>What is left of a gap after its damping time.</summary>
    private const float Remainder = 0.01f;
    private const float Arrived = 1e-3f;

    [Field] public float Distance { get; set; } = 10;

    /// <summary>From the target to the point that is framed, in the world.</summary>
    [Field] public Vector3 Offset { get; set; }

    [Field] public float ScreenX { get; set; } = 0.5f;
    [Field] public float ScreenY { get; set; } = 0.5f;
    [Field] public float DeadZoneWidth { get; set; }
    [Field] public float DeadZoneHeight { get; set; }
    [Field] public float SoftZoneWidth { get; set; } = 0.8f;
    [Field] public float SoftZoneHeight { get; set; } = 0.8f;

    /// <summary>Lets the target leave the soft zone, so that the camera glides to one that is far away.</summary>
    [Field] public bool UnlimitedSoftZone { get; set; }

    /// <summary>Seconds that it takes to catch up: sideways, upwards and ahead.</summary>
    [Field] public Vector3 Damping { get; set; } = Vector3.One;

    public override CameraStep Step => CameraStep.Body;

    public override void Apply(ref CameraView view, in CameraMoment moment)
    {
        if (moment.Owner.Follow is not { Object.IsDestroyed: false } target) return;
        var seen = Vector3.Transform(target.Position + Offset - view.Position, Quaternion.Inverse(view.Rotation));
        var ahead = moment.IsCut ? seen.Z - Distance : Damped(seen.Z - Distance, Damping.Z, moment.Delta);
        var height = 2 * (moment.Output.IsOrthographic
            ? view.OrthographicSize
            : Math.Max(seen.Z - ahead, moment.Output.Near) * MathF.Tan(float.DegreesToRadians(view.FieldOfView / 2)));
        var width = height * moment.Output.Aspect;
        var gap = new Vector2(seen.X - (ScreenX - 0.5f) * width, seen.Y - (ScreenY - 0.5f) * height);
        var move = new Vector3(
            MoveAlong(gap.X, DeadZoneWidth * width, SoftZoneWidth * width, Damping.X, moment),
            MoveAlong(gap.Y, DeadZoneHeight * height, SoftZoneHeight * height, Damping.Y, moment),
            ahead);
        view.Position += Vector3.Transform(move, view.Rotation);
    }

    private static float Beyond(float gap, float zone) => MathF.CopySign(Math.Max(0, Math.Abs(gap) - zone / 2), gap);

    private static float Damped(float gap, float time, float delta) =>
        time <= 0 || Math.Abs(gap) < Arrived ? gap : gap * (1 - MathF.Pow(Remainder, delta / time));

    private float MoveAlong(float gap, float deadZone, float softZone, float damping, in CameraMoment moment)
    {
        if (moment.IsCut) return gap;
        var move = Damped(Beyond(gap, deadZone), damping, moment.Delta);
        return UnlimitedSoftZone ? move : move + Beyond(gap - move, Math.Max(softZone, deadZone));
    }
}
