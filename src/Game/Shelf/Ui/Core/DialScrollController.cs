namespace VkoUI;

/// <summary>Turns a scroll position into a place on a dial.</summary>
public sealed class DialScrollController : Component
{
    [Field] public float defaultDeg { get; set; }
    [Field] public float degPerPosition { get; set; }
    [Field] public float radius { get; set; }

    public float GetDegree(float pos) => defaultDeg - degPerPosition * pos;

    public Vector2 GetPosition(float pos)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(GetDegree(pos)));
        return new Vector2(cos, sin) * radius;
    }
}
