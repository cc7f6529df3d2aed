namespace Tarnel;

/// <summary>Shows balls and boxes for one frame, over whatever each camera sees of the default layer.</summary>
public static class DebugDraw
{
    public static void DrawSphere(Vector3 position, float radius, Color color) =>
        Add(isBall: true, position, Quaternion.Identity, new Vector3(radius), color);

    /// <param name="size">Half a side.</param>
    public static void DrawCube(Vector3 position, Quaternion rotation, float size, Color color) =>
        Add(isBall: false, position, rotation, new Vector3(size), color);

    /// <param name="size">Its whole sides.</param>
    public static void DrawCube(Vector3 position, Quaternion rotation, Vector3 size, Color color) =>
        Add(isBall: false, position, rotation, size / 2, color);

    private static void Add(bool isBall, Vector3 position, Quaternion rotation, Vector3 half, Color color) =>
        World.Current.Only<DebugPainter>().Add(new DebugShape(isBall, position, rotation, half, color));
}

public readonly record struct DebugShape(bool IsBall, Vector3 Position, Quaternion Rotation, Vector3 Half, Color Color);
