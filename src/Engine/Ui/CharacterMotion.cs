namespace Tarnel.Engine.Ui;

/// <summary>
/// How a character of a label differs from the way it was set. It is turned and scaled about its middle.
/// </summary>
public record struct CharacterMotion()
{
    public Vector2 Offset { get; set; }
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Counter-clockwise, in radians.</summary>
    public float Angle { get; set; }
    public float Alpha { get; set; } = 1;

    /// <summary>Replaces the character's own colour.</summary>
    public Color? Color { get; set; }

    /// <summary>The same for each corner, clockwise from the lower left.</summary>
    public Color[]? CornerColors { get; set; }

    internal readonly Vector2 Move(Vector2 point, Vector2 middle)
    {
        var from = (point - middle) * Scale;
        if (Angle != 0)
        {
            var (sin, cos) = MathF.SinCos(Angle);
            from = new Vector2(from.X * cos - from.Y * sin, from.X * sin + from.Y * cos);
        }
        return middle + from + Offset;
    }
}
