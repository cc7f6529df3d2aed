using System.Numerics;

namespace Tarnel.Engine.Ui;

public enum FillWay
{
    Horizontal,
    Vertical,
    /// <summary>A quarter turn around a corner.</summary>
    AroundCorner,
    /// <summary>Half a turn around the middle of a side.</summary>
    AroundSide,
    /// <summary>A whole turn around the middle.</summary>
    Around,
}

/// <summary>Where filling begins; around a corner, the side stands for the corner at its clockwise end.</summary>
public enum FillFrom { Bottom, Right, Top, Left }

/// <summary>Pictures of which a fraction shows.</summary>
internal static class FillMesh
{
    // Counter-clockwise, as the sides are numbered.
    private static readonly Vector2[] Directions = [-Vector2.UnitY, Vector2.UnitX, Vector2.UnitY, -Vector2.UnitX];

    private static readonly Vector2[] SideMiddles = [new(0.5f, 0), new(1, 0.5f), new(0.5f, 1), new(0, 0.5f)];
    private static readonly Vector2[] Corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

    public static void Add(MeshBuilder mesh, Rect place, Rect uv, Color color, float fill, FillWay way, FillFrom from,
        bool clockwise)
    {
        if (way is FillWay.Horizontal or FillWay.Vertical)
        {
            var part = Straight(way, from, fill);
            mesh.AddQuad(Part(place, part), Part(uv, part), color);
            return;
        }
        var side = (int)from;
        var (middle, quarters, start) = way switch
        {
            FillWay.AroundCorner => (Corners[side], 1, clockwise ? side + 2 : side + 1),
            FillWay.AroundSide => (SideMiddles[side], 2, clockwise ? side + 3 : side + 1),
            _ => (new Vector2(0.5f), 4, side),
        };
        var turn = clockwise ? 3 : 1;
        for (var i = 0; i < quarters; i++)
        {
            var first = Reach(middle, Directions[(start + i * turn) % 4]);
            var second = Reach(middle, Directions[(start + (i + 1) * turn) % 4]);
            AddQuarter(mesh, place, uv, color, middle, first, second, Math.Clamp(fill * quarters - i, 0, 1));
        }
    }

    private static Rect Straight(FillWay way, FillFrom from, float fill)
    {
        var backwards = from is FillFrom.Right or FillFrom.Top;
        var start = backwards ? 1 - fill : 0;
        return way == FillWay.Horizontal ? new Rect(start, 0, fill, 1) : new Rect(0, start, 1, fill);
    }

    /// <summary>From a point to the rectangle's side in that direction.</summary>
    private static Vector2 Reach(Vector2 from, Vector2 direction)
    {
        var free = direction.X + direction.Y > 0 ? Vector2.One - from : from;
        return free * direction;
    }

    /// <summary>Always one quad, of which the last corner moves along the rim: the mesh keeps its size.</summary>
    private static void AddQuarter(MeshBuilder mesh, Rect place, Rect uv, Color color, Vector2 middle, Vector2 first,
        Vector2 second, float fill)
    {
        var (sin, cos) = MathF.SinCos(fill * MathF.PI / 2);
        var end = sin <= cos ? first + second * (sin / cos) : second + first * (cos / sin);
        var corner = sin <= cos ? end : first + second;
        if (fill == 0) corner = end = first;
        var packed = color.Packed;
        mesh.AddQuad(At(middle), At(middle + first), At(middle + corner), At(middle + end));

        UiVertex At(Vector2 point) => new(place.Min + place.Size * point, uv.Min + uv.Size * point, packed);
    }

    private static Rect Part(Rect whole, Rect part) =>
        new(whole.X + whole.Width * part.X, whole.Y + whole.Height * part.Y,
        whole.Width * part.Width, whole.Height * part.Height);
}
