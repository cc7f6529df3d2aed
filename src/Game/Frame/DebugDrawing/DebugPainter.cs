namespace Tarnel;

/// <summary>Keeps the debug shapes of a frame and draws them in their order; nothing hides them.</summary>
public sealed class DebugPainter
{
    private const string Vertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 2) in vec3 normal;
        uniform mat4 toPicture;
        out float light;
        void main()
        {
            light = 0.78 + dot(normal, vec3(-0.08, 0.22, -0.04));
            gl_Position = toPicture * vec4(position, 1.0);
        }
        """;

    private const string Fragment = """
        #version 330
        in float light;
        uniform vec4 _Color;
        out vec4 result;
        void main() { result = vec4(_Color.rgb * light, 1.0) * _Color.a; }
        """;

    private static readonly VertexLayout Layout = new(
        VertexPart.Float3, VertexPart.Float2, VertexPart.Float3, VertexPart.Float4);

    private readonly World _world = World.Current;
    private readonly List<DebugShape> _shapes = [];
    private readonly Shader _shader;
    private readonly int _toPicture;
    private readonly int _color;
    private readonly DrawCall _cube;
    private readonly DrawCall _sphere;

    public DebugPainter()
    {
        _shader = _world.Graphics.CreateShader(Vertex, Fragment);
        (_toPicture, _color) = (_shader.Find("toPicture"), _shader.Find("_Color"));
        var creator = new MeshCreator();
        (_cube, _sphere) = (Prepare(creator.CreateCube(0)), Prepare(creator.CreateSphere(3)));
        _world.On(FramePhase.Incoming, _shapes.Clear);
        _world.Cameras.SceneDrawn += Draw;
    }

    public IReadOnlyList<DebugShape> Shapes => _shapes;

    public void Add(DebugShape shape) => _shapes.Add(shape);

    private DrawCall Prepare(DebugMesh shape)
    {
        var mesh = _world.Graphics.CreateMesh(Layout);
        mesh.SetVertices<DebugVertex>(shape.Vertices);
        mesh.SetIndices(shape.Triangles);
        // Our space is left-handed, so the card takes the outside of a shape for its back.
        return new DrawCall
        {
            Mesh = mesh, Shader = _shader, Count = shape.Triangles.Length, Blend = Blend.Alpha, Cull = Cull.Front,
        };
    }

    private void Draw(Camera camera)
    {
        if (_shapes.Count == 0 || !camera.Sees(Layers.Default)) return;
        var toPicture = camera.View * camera.Projection;
        foreach (var shape in _shapes)
        {
            var place = Matrix4x4.CreateScale(Vector3.Abs(shape.Half)) * Matrix4x4.CreateFromQuaternion(shape.Rotation);
            place.Translation = shape.Position;
            _shader.Set(_toPicture, place * toPicture);
            _shader.Set(_color, shape.Color.AsVector());
            _world.Graphics.Draw(shape.IsBall ? _sphere : _cube);
        }
    }
}
