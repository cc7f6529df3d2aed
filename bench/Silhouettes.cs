/*
 * Tells how much of one figure is covered by another, by drawing the triangles of both into depth
 * pictures of the same size and comparing these pixel by pixel. HiddenShare has Draw project the
 * corners of each figure, and Draw has Fill write the nearest depth of each triangle. The two
 * pictures are fields that each call overwrites, so one instance can serve only one call at a
 * time.
 */
using System.Numerics;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Graphics;

namespace Tarnel.Bench;

/// <summary>How much of one figure another hides from a camera, by their real shapes on a coarse picture.</summary>
internal sealed class Silhouettes
{
    private const int Width = 480, Height = 270;

    private readonly float[] _own = new float[Width * Height], _other = new float[Width * Height];

    /// <summary>What share of the figure that would be seen lies behind the other one.</summary>
    public float HiddenShare(Camera camera, Figure figure, Figure behind)
    {
        Draw(camera, figure, _own);
        Draw(camera, behind, _other);
        var (seen, hidden) = (0, 0);
        for (var i = 0; i < _own.Length; i++)
        {
            // MaxValue is left where no triangle of the figure came, so such pixels count neither
            // as seen nor as hidden.
            if (_own[i] == float.MaxValue) continue;
            seen++;
            // The smaller depth is nearer to the camera: a pixel is hidden where the figure passed
            // as behind stands in front. Equal depths count as visible.
            if (_other[i] < _own[i]) hidden++;
        }
        // A figure that is wholly outside the picture gives 0. With 400 pixels covered and 100 of
        // them hidden it is 0.25.
        return seen == 0 ? 0 : (float)hidden / seen;
    }

    private static void Draw(Camera camera, Figure figure, float[] depths)
    {
        Array.Fill(depths, float.MaxValue);
        var toPicture = camera.View;
        foreach (var piece in figure.Pieces)
        {
            // An inactive node gets the zero matrix, which sends its corners to the origin with
            // depth 0; Fill then drops their triangles.
            var nodes = piece.Nodes.Select(node => figure.Nodes[node])
                .Select(node => node.IsActive ? node.Transform.WorldMatrix * toPicture : default).ToArray();
            var corners = new Vector3[piece.Corners.Count];
            for (var i = 0; i < corners.Length; i++)
            {
                var corner = piece.Corners[i];
                var place = Vector3.Transform(corner.Position, nodes[(int)corner.Node]);
                // The depth is held at the near plane only for the scale. The corner keeps its
                // true Z, by which Fill recognises what lies at or behind the eye.
                var half = camera.HalfSizeAt(MathF.Max(place.Z, camera.Near));
                // The middle of the view lands on 240, 135, its edges on 0 and the full size.
                corners[i] = new((place.X / half.X + 1) * Width / 2, (place.Y / half.Y + 1) * Height / 2, place.Z);
            }
            for (var i = 0; i < piece.Indices.Count; i += 3)
                Fill(corners[piece.Indices[i]], corners[piece.Indices[i + 1]], corners[piece.Indices[i + 2]], depths);
        }
    }

    /// <summary>Parts that are hidden have shrunk to a point at the eye.</summary>
    private static void Fill(Vector3 a, Vector3 b, Vector3 c, float[] depths)
    {
        // Twice the area, with a sign for the winding. Dividing by it below makes triangles of
        // both windings count.
        var area = Cross(b - a, c - a);
        if (area == 0 || MathF.Min(a.Z, MathF.Min(b.Z, c.Z)) <= 0) return;
        var (least, most) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (var y = Math.Max(0, (int)MathF.Ceiling(least.Y)); y <= Math.Min(Height - 1, most.Y); y++)
        {
            for (var x = Math.Max(0, (int)MathF.Ceiling(least.X)); x <= Math.Min(Width - 1, most.X); x++)
            {
                var point = new Vector3(x, y, 0);
                // The weights of b and c; that of a is what remains to 1. A point is inside when
                // none of the three is negative.
                var (u, v) = (Cross(point - a, c - a) / area, Cross(b - a, point - a) / area);
                if (u < 0 || v < 0 || u + v > 1) continue;
                ref var depth = ref depths[y * Width + x];
                depth = MathF.Min(depth, a.Z + u * (b.Z - a.Z) + v * (c.Z - a.Z));
            }
        }
    }

    private static float Cross(Vector3 a, Vector3 b) => a.X * b.Y - a.Y * b.X;
}
