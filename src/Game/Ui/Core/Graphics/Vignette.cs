namespace VkoUI;

/// <summary>
/// Darkens its rectangle towards the corners. It is made of coloured corners and leaves out its clear middle: without a
/// graphics card, a picture of it costs four times as much.
/// </summary>
public sealed class Vignette : Graphic
{
    private const int Cells = 16;

    /// <summary>Its opacity by the distance from the middle, in sides of the rectangle.</summary>
    private const float Clear = 0.36f, Knee = 0.54f, AtKnee = 0.35f, Full = 0.72f;

    public override void Build(MeshBuilder mesh)
    {
        for (var cell = 0; cell < Cells * Cells; cell++)
        {
            var (x, y) = (cell % Cells, cell / Cells);
            var (a, b, c, d) = (CornerAt(x, y), CornerAt(x, y + 1), CornerAt(x + 1, y + 1), CornerAt(x + 1, y));
            if ((a.Color | b.Color | c.Color | d.Color) >> 24 > 0) mesh.AddQuad(a, b, c, d);
        }
    }

    private UiVertex CornerAt(int x, int y)
    {
        var (area, share) = (Object.Rect.LocalRect, new Vector2(x, y) / Cells);
        var opacity = OpacityAt(Vector2.Distance(share, new Vector2(0.5f)));
        return new UiVertex(area.Min + area.Size * share, share, Color.WithAlpha(Color.A * opacity));
    }

    private static float OpacityAt(float distance) => distance switch
    {
        < Clear => 0,
        < Knee => AtKnee * (distance - Clear) / (Knee - Clear),
        _ => float.Lerp(AtKnee, 1, (distance - Knee) / (Full - Knee)),
    };
}
