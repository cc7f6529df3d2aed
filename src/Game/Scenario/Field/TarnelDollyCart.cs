namespace Tarnel.Fadv;

/// <summary>Moves its object along a path without turning it.</summary>
public sealed class TarnelDollyCart : Component, ILateUpdate
{
    [Field] public TravelPath? Path { get; set; }
    [Field] public PathUnits PositionUnits { get; set; } = PathUnits.Distance;
    [Field] public float Speed { get; set; }
    [Field] public float Position { get; set; }

    public void SetCartPosition(float distance)
    {
        if (Path is not null)
            Transform.Position = Path.PositionAt(Position = Path.Standardize(distance, PositionUnits), PositionUnits);
    }

    public void LateUpdate() => SetCartPosition(Position + Speed * Object.Clock.Delta);
}
