namespace Tarnel.Engine.Ways;

/// <summary>The running floors and obstacles of a world.</summary>
internal sealed class FloorSet
{
    private readonly List<FloorObstacle> _obstacles = [];

    public List<WalkableFloor> Floors { get; } = [];
    public IReadOnlyList<FloorObstacle> Obstacles => _obstacles;

    /// <summary>Counts up with every change that floors must be worked out anew for.</summary>
    public int Version { get; set; }

    public void Add(FloorObstacle obstacle)
    {
        _obstacles.Add(obstacle);
        Version++;
    }

    public void Remove(FloorObstacle obstacle)
    {
        _obstacles.Remove(obstacle);
        Version++;
    }
}
