using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>A piece of a model in one picture.</summary>
/// <param name="Nodes">Where the matrices of its nodes begin in the sight's list.</param>
internal readonly record struct SeenPiece(Piece Piece, bool IsFigure, Look Look, int Nodes)
{
    public bool IsMirrored { get; init; }
    public bool IsInView { get; init; }

    /// <summary>Whether nobody could tell its simple shape from the full one.</summary>
    public bool IsSmall { get; init; }
    public float Distance { get; init; }
    public int Order { get; init; }

    /// <summary>The ball around it, in the world.</summary>
    public Vector3 Center { get; init; }
    public float Radius { get; init; }

    /// <summary>The upright box around it, in the world.</summary>
    public Vector3 Min { get; init; }
    public Vector3 Max { get; init; }

    public bool IsSeeThrough => Piece.Kind != PieceKind.Opaque || Look.Alpha < 1;
}

/// <summary>What one camera has before it; filled anew for each picture.</summary>
internal sealed class Sight
{
    /// <summary>Pixels.</summary>
    private const float LeastVisible = 1;

    private static readonly Sky PlainLight = new() { Backdrop = false, Fog = Color.Clear };

    private Matrix4x4 _view;
    private int _height;

    public Camera Camera { get; private set; } = null!;
    public Sky Sky { get; private set; } = PlainLight;

    /// <summary>That of the place, whatever hour another sky brings to it.</summary>
    public Lighting Lighting { get; private set; } = Lighting.Plain;

    /// <summary>Nearest first, also those out of view, for their shadows.</summary>
    public List<SeenPiece> Pieces { get; } = [];
    public List<Lamp> Lamps { get; } = [];
    public List<ISpeckSource> Specks { get; } = [];

    /// <summary>Three rows for each node.</summary>
    public List<Vector4> Nodes { get; } = [];

    /// <summary>The place on the ground that it looks at.</summary>
    public Vector3 Focus { get; private set; }

    public bool HasScenery { get; private set; }
    public bool IsEmpty => Pieces.Count == 0 && Specks.Count == 0 && !Sky.Backdrop;

    /// <param name="height">Of what is drawn into, in pixels.</param>
    public void Fill(Camera camera, List<Visible> visibles, int height)
    {
        (Camera, Sky, Lighting, HasScenery, _view) = (camera, PlainLight, Lighting.Plain, false, camera.View);
        _height = height;
        Pieces.Clear();
        Lamps.Clear();
        Specks.Clear();
        Nodes.Clear();
        var booth = camera.Object.GetAbove<Booth>();
        // By number: a model that code made may add lamps when it is merged.
        for (var i = 0; i < visibles.Count; i++)
        {
            if (visibles[i].IsSeenBy(camera, booth)) Add(visibles[i]);
        }
        Pieces.Sort(static (a, b) => a.Order == b.Order ? a.Distance.CompareTo(b.Distance) : b.Order - a.Order);
        var (eye, ahead) = (camera.Transform.Position, camera.Transform.Forward);
        var toGround = ahead.Y < -0.01f && eye.Y > 0 ? eye.Y / -ahead.Y : float.MaxValue;
        Focus = eye + ahead * MathF.Min(toGround, MathF.Max(Sky.ShadowRange * 0.8f, eye.Y * 2.5f));
    }

    /// <summary>The parts of the camera's target that figures take; those that overlap count as one.</summary>
    public void FindFigures(List<PixelArea> found)
    {
        foreach (var seen in Pieces)
        {
            if (!seen.IsFigure || !seen.IsInView) continue;
            var area = AreaOf(seen);
            for (var i = found.Count - 1; i >= 0; i--)
            {
                if (!found[i].Meets(area)) continue;
                area = area.With(found[i]);
                found.RemoveAt(i);
                // What it has grown by may meet others.
                i = found.Count;
            }
            if (area is { Width: > 0, Height: > 0 }) found.Add(area);
        }
    }

    private PixelArea AreaOf(in SeenPiece seen)
    {
        var (least, most, size) = (new Vector2(float.MaxValue), new Vector2(float.MinValue), Camera.PixelSize);
        for (var node = seen.Nodes; node < seen.Nodes + 3 * seen.Piece.Nodes.Count; node += 3)
        {
            // Hidden.
            if (Nodes[node] == default && Nodes[node + 1] == default) continue;
            var place = Vector3.Transform(new Vector3(Nodes[node].W, Nodes[node + 1].W, Nodes[node + 2].W), _view);
            var half = Camera.HalfSizeAt(MathF.Max(place.Z, Camera.Near));
            // Nodes are joints, and the thicker a figure the farther its skin is from them.
            var (middle, skin) = (new Vector2(place.X, place.Y), new Vector2(seen.Radius * 0.14f));
            (least, most) = (Vector2.Min(least, (middle - skin) / half), Vector2.Max(most, (middle + skin) / half));
        }
        least = Vector2.Clamp((least + Vector2.One) / 2 * size, Vector2.Zero, size);
        most = Vector2.Clamp((most + Vector2.One) / 2 * size, Vector2.Zero, size);
        return new((int)least.X, (int)least.Y, (int)(most.X - least.X), (int)(most.Y - least.Y));
    }

    private void Add(Visible visible)
    {
        if (visible is Model model) Add(model);
        if (visible is Sky sky) Add(sky);
        if (visible is Lamp { Range: > 0, Light.A: > 0 } lamp) Lamps.Add(lamp);
        if (visible is ISpeckSource { HasSpecks: true } source) Specks.Add(source);
    }

    private void Add(Sky sky)
    {
        if (Lighting == Lighting.Plain) Lighting = sky.Lighting;
        if (Sky == PlainLight || sky.Priority > Sky.Priority) Sky = sky;
    }

    private void Add(Model model)
    {
        var (look, world, isFigure) = (Look.Of(model), model.Transform.WorldMatrix, model is Figure);
        if (look.Alpha <= 0) return;
        HasScenery |= !isFigure;
        var scale = MathF.Max(world.X.Length(), MathF.Max(world.Y.Length(), world.Z.Length()));
        foreach (var piece in model.Pieces)
        {
            var seen = new SeenPiece(piece, isFigure, look, Nodes.Count);
            foreach (var node in piece.Nodes) Add(model.Nodes[node]);
            var (center, radius) =
                (Vector3.Transform((piece.Min + piece.Max) / 2, world), (piece.Max - piece.Min).Length() / 2);
            // A clip may carry a figure anywhere and stretch it out.
            if (isFigure) (center, radius) = (model.Nodes[piece.Nodes[0]].Transform.Position, radius * 3);
            radius = (radius + 0.5f) * scale;
            var half = isFigure ? new Vector3(radius) : Turned((piece.Max - piece.Min) / 2, world);
            var (local, ahead) = (Vector3.Transform(center, _view), Vector3.Abs(Camera.Transform.Forward));
            Pieces.Add(seen with
            {
                IsMirrored = world.GetDeterminant() < 0, IsInView = IsInView(local, radius),
                IsSmall = isFigure && IsSmall(local, Solid.SimpleError * scale),
                Center = center, Radius = radius, Min = center - half, Max = center + half, Order = model.SortingOrder,
                // The ground is large, and best drawn after what stands or lies on it.
                Distance = isFigure ? local.Z : local.Z + (piece.IsGround ? Camera.Far : Vector3.Dot(ahead, half)),
            });
        }
    }

    /// <summary>Half the size of the upright box around a box that a matrix turns.</summary>
    private static Vector3 Turned(Vector3 half, in Matrix4x4 by) =>
        (Vector4.Abs(by.X) * half.X + Vector4.Abs(by.Y) * half.Y + Vector4.Abs(by.Z) * half.Z).AsVector3();

    /// <summary>A hidden node shrinks to a point.</summary>
    private void Add(SceneObject node)
    {
        var rows = node.IsActive ? Matrix4x4.Transpose(node.Transform.WorldMatrix) : default;
        Nodes.Add(rows.X);
        Nodes.Add(rows.Y);
        Nodes.Add(rows.Z);
    }

    private bool IsSmall(Vector3 local, float error) =>
        error * _height < Camera.HalfSizeAt(MathF.Max(local.Z, Camera.Near)).Y * 2 * LeastVisible;

    private bool IsInView(Vector3 local, float radius)
    {
        if (local.Z + radius < Camera.Near || local.Z - radius > Camera.Far) return false;
        var half = Camera.HalfSizeAt(local.Z + radius);
        return MathF.Abs(local.X) - radius <= half.X && MathF.Abs(local.Y) - radius <= half.Y;
    }
}
