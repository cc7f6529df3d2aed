namespace VkoUI;

/// <summary>A draggable object that goes on in the direction of the drag to the next of some positions.</summary>
public sealed class RevolverScroll : VerticalDraggableObject
{
    /// <summary>Ascending.</summary>
    [Field] private float[] _attractionPointList = [];

    /// <summary>The velocity that it gains in a frame.</summary>
    [Field] public float attraction { get; set; } = 10;

    [Field] public float attractionMaxVelocity { get; set; } = 800;

    /// <summary>Faster than this it passes positions by.</summary>
    [Field] public float stoppableVelocity { get; set; } = 2500;

    [Field] public float fastScrollDeceleration { get; set; } = 400;

    public void Set(IEnumerable<float> points) => _attractionPointList = [.. points];

    /// <summary>Jumps to the nearer position.</summary>
    public void Reset()
    {
        var (lower, upper, alpha) = GetRange(Y);
        SetY(alpha < 0.5f ? lower : upper);
    }

    /// <summary>The positions below and above, and how far it is from one to the other.</summary>
    public (float lower, float upper, float alpha) GetRange(float y)
    {
        var points = _attractionPointList;
        if (points.Length == 0) return default;
        var above = 0;
        while (above < points.Length && points[above] <= y) above++;
        var (lower, upper) = (points[Math.Max(0, above - 1)], points[Math.Min(above, points.Length - 1)]);
        return (lower, upper, upper - lower < 0.001f ? 0 : (y - lower) / (upper - lower));
    }

    public void SetY(float y) => (velocity, Y) = (0, y);

    public override void Update()
    {
        var (lower, upper, _) = GetRange(Y);
        if (Y == lower && velocity == 0) return;
        if (lower == upper) SetY(lower);
        else if (Math.Abs(velocity) > stoppableVelocity) Rush();
        else if (!isDragging) Approach(lower, upper);
    }

    private void Rush()
    {
        velocity -= Math.Sign(velocity) * fastScrollDeceleration * Object.Clock.Delta;
        Y -= velocity * Object.Clock.Delta;
    }

    private void Approach(float lower, float upper)
    {
        var pull = prevDragVelocity < 0 ? -attraction : attraction;
        velocity = Math.Clamp(velocity + pull, -attractionMaxVelocity, attractionMaxVelocity);
        var next = Y - velocity * Object.Clock.Delta;
        if (next <= lower || next >= upper) SetY(Math.Clamp(next, lower, upper));
        else Y = next;
    }
}
