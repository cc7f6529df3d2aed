namespace Tarnel.Engine.Ui;

public enum FillWay
{
    Horizontal,
    Vertical,
    /// <summary>A whole turn clockwise around the middle.</summary>
    Around,
}

/// <summary>Where filling begins.</summary>
public enum FillFrom { Bottom, Right, Top, Left }

/// <summary>Pictures of which a fraction shows.</summary>
internal static class FillMesh
{
    private const int Quarters = 4;

    private static readonly Vector2 Middle = new(0.5f);

    /// <summary>From the middle to each side, as those are numbered.</summary>
    private static readonly Vector2[] Ways = [new(0, -0.5f), new(0.5f, 0), new(0, 0.5f), new(-0.5f, 0)];

    public static void Add(MeshBuilder mesh, Rect place, Rect uv, Color color, float fill, FillWay way, FillFrom from)
    {
        if (way != FillWay.Around)
        {
            var part = Straight(way, from, fill);
            mesh.AddQuad(Part(place, part), Part(uv, part), color);
            return;
        }
        for (var i = 0; i < Quarters; i++)
        {
            // The sides are numbered counter-clockwise.
            var start = (int)from + Quarters - i;
            AddQuarter(mesh, place, uv, color, Ways[start % Quarters], Ways[(start - 1) % Quarters],
                Math.Clamp(fill * Quarters - i, 0, 1));
        }
    }

    private static Rect Straight(FillWay way, FillFrom from, float fill)
    {
        var backwards = from is FillFrom.Right or FillFrom.Top;
        var start = backwards ? 1 - fill : 0;
        return way == FillWay.Horizontal ? new Rect(start, 0, fill, 1) : new Rect(0, start, 1, fill);
    }

    /// <summary>Always one quad, of which the last corner moves along the rim: the mesh keeps its size.</summary>
    private static void AddQuarter(
        MeshBuilder mesh, Rect place, Rect uv, Color color, Vector2 first, Vector2 second, float fill)
    {
        var (sin, cos) = MathF.SinCos(fill * MathF.PI / 2);
        var end = sin <= cos ? first + second * (sin / cos) : second + first * (cos / sin);
        var corner = sin <= cos ? end : first + second;
        if (fill == 0) corner = end = first;
        var packed = color.Packed;
        mesh.AddQuad(At(Middle), At(Middle + first), At(Middle + corner), At(Middle + end));

        UiVertex At(Vector2 point) => new(place.Min + place.Size * point, uv.Min + uv.Size * point, packed);
    }

    private static Rect Part(Rect whole, Rect part) =>
        new(whole.X + whole.Width * part.X, whole.Y + whole.Height * part.Y,
        whole.Width * part.Width, whole.Height * part.Height);
}
