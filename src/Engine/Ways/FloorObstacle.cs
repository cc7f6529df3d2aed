namespace Tarnel.Engine.Ways;

/// <summary>
/// Ground that nobody can walk on while this runs: a circle, a rectangle or any outline around its object, seen from
/// above. It may be switched and moved, as a gate is, but each change has the floor worked out anew.
/// </summary>
public sealed class FloorObstacle : Component, IMoved
{
    private const int CircleCorners = 10;

    [Field] public float Radius { get; set => Set(ref field, value); }

    /// <summary>Along x and z.</summary>
    [Field] public Vector2 Size { get; set => Set(ref field, value); } = Vector2.One;

    /// <summary>Corners as x and z. An outline counts before a radius, and that before a size.</summary>
    [Field] public Vector2[] Outline { get; set => Set(ref field, Ways.Outline.Checked(value)); } = [];

    internal Outline Measure() => new(LocalCorners().Select(corner => Transform.ToWorld(corner.AtHeight()).Flat()));

    protected override void OnEnable() => World.Only<FloorSet>().Add(this);
    protected override void OnDisable() => World.Only<FloorSet>().Remove(this);

    void IMoved.OnMoved() => NoteChange();

    private IEnumerable<Vector2> LocalCorners()
    {
        if (Outline.Length > 0) return Outline;
        if (Radius <= 0) return [Size / 2, Size * new Vector2(-0.5f, 0.5f), -Size / 2, Size * new Vector2(0.5f, -0.5f)];
        var reach = Radius / MathF.Cos(MathF.PI / CircleCorners);
        return Enumerable.Range(0, CircleCorners).Select(i => (i + 0.5f) * MathF.Tau / CircleCorners)
            .Select(angle => new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * reach);
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        NoteChange();
    }

    private void NoteChange()
    {
        if (IsRunning) World.Only<FloorSet>().Version++;
    }
}
