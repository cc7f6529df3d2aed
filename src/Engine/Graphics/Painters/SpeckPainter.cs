using System.Runtime.InteropServices;

namespace Tarnel.Engine.Graphics;

/// <summary>Something visible that consists of flat specks: particles, the glow of a lamp.</summary>
internal interface ISpeckSource
{
    bool HasSpecks { get; }

    void AddSpecks(SpeckPainter painter);
}

/// <summary>Draws all specks of a picture with one order.</summary>
internal sealed class SpeckPainter(IGraphics graphics)
{
    private static readonly VertexLayout Layout = new(VertexPart.Float3, VertexPart.Float2, VertexPart.Color);

    private readonly SceneProgram _program = new(graphics, "speck.vert", "speck.frag", "picture");
    private readonly List<Corner> _corners = [];
    private Mesh? _mesh;
    private Texture? _picture;
    private Vector3? _eye;

    /// <summary>The camera's directions, for what faces it.</summary>
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }
    public Vector3 Ahead { get; private set; }

    /// <summary>The place that lies so many metres nearer to the eye, in line with it.</summary>
    public Vector3 Nearer(Vector3 place, float by) =>
        by == 0 ? place : place - (_eye is { } eye ? (place - eye).Normalized() : Ahead) * by;

    /// <param name="right">From its middle to its right edge.</param>
    /// <param name="cover">How much it hides of what is behind it; with 0 it only adds light.</param>
    public void Add(SpeckShape shape, Vector3 center, Vector3 right, Vector3 up, Color color, float cover)
    {
        if (_corners.Count == Mesh.MostVertices) return;
        var packed = new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A * cover).Packed;
        var (left, width) = ((float)shape / SpeckPicture.Count, 1f / SpeckPicture.Count);
        _corners.Add(new Corner(center - right - up, new Vector2(left, 0), packed));
        _corners.Add(new Corner(center + right - up, new Vector2(left + width, 0), packed));
        _corners.Add(new Corner(center + right + up, new Vector2(left + width, 1), packed));
        _corners.Add(new Corner(center - right + up, new Vector2(left, 1), packed));
    }

    public void Draw(Sight sight, SceneValues values)
    {
        var camera = sight.Camera.Transform;
        (Right, Up, Ahead) = (camera.Right, camera.Up, camera.Forward);
        // Without perspective all is seen from one direction.
        _eye = sight.Camera.IsOrthographic ? null : camera.Position;
        _corners.Clear();
        foreach (var source in sight.Specks) source.AddSpecks(this);
        if (_corners.Count == 0) return;
        _mesh ??= CreateMesh();
        _mesh.SetVertices<Corner>(CollectionsMarshal.AsSpan(_corners));
        var shader = _program.For(values);
        shader.SetTexture(0, _picture ??= SpeckPicture.Create(graphics));
        graphics.Draw(new DrawCall
        {
            Mesh = _mesh, Shader = shader, Count = _corners.Count / 4 * 6, Blend = Blend.Alpha, TestsDepth = true,
        });
    }

    private Mesh CreateMesh()
    {
        ReadOnlySpan<int> quad = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[Mesh.MostVertices / 4 * 6];
        for (var i = 0; i < indices.Length; i++) indices[i] = (ushort)(i / 6 * 4 + quad[i % 6]);
        var mesh = graphics.CreateMesh(Layout);
        mesh.SetIndices(indices);
        return mesh;
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Corner(Vector3 Position, Vector2 Uv, uint Color);
}
