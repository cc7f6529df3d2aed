namespace Tarnel.Engine.Rigs;

/// <summary>
/// Keeps its object on a path, looking along it. It travels by its speed, or as a clip sets its position.
/// </summary>
public class PathCart : Component, IAfterAnimation
{
    [Field] public TravelPath? Path { get; set; }
    [Field] public PathUnits Units { get; set; } = PathUnits.Distance;
    [Field] public float Position { get; set; }

    /// <summary>Units a second.</summary>
    [Field] public float Speed { get; set; }

    public virtual void AfterAnimation() => MoveTo(Position + Speed * Object.Clock.Delta);

    public void MoveTo(float position)
    {
        if (!Path.Exists()) return;
        Position = Path.Standardize(position, Units);
        (Transform.Position, Transform.Rotation) = (Path.PositionAt(Position, Units), Path.RotationAt(Position, Units));
    }
}
