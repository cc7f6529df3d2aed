namespace Tarnel.Engine.Graphics;

/// <summary>
/// Draws one whole picture into another through a small program, and lends the textures for steps between.
/// </summary>
public sealed class ImagePainter
{
    public const string Unchanged = "vec4 shade(vec2 uv) { return texture(picture, uv); }";

    private const string Head = """
        in vec2 uv;
        out vec4 result;
        uniform sampler2D picture;
        uniform vec4 values[4];
        uniform vec4 size;
        #define pixel size.xy

        """;

    private readonly IGraphics _graphics;
    private readonly TargetPool _targets;
    private readonly Dictionary<string, (Shader Shader, int Values, int Size)> _programs = [];

    internal ImagePainter(IGraphics graphics) => (_graphics, _targets) = (graphics, new TargetPool(graphics));

    /// <summary>Covers the whole picture.</summary>
    internal Mesh Triangle => field ??= CreateTriangle();

    /// <summary>A texture with any content, to be returned while this picture is drawn.</summary>
    public RenderTarget Rent(int width, int height, bool depth = false) => _targets.Rent(width, height, depth);

    public void Return(RenderTarget target) => _targets.Return(target);

    /// <param name="shade">A GLSL function "vec4 shade(vec2 uv)". It knows "picture", the size of a "pixel" of that,
    /// and up to four "values".</param>
    /// <param name="to">Without one, the window.</param>
    /// <param name="area">The part to draw; without one, all.</param>
    public void Draw(
        string shade, Texture from, RenderTarget? to, ReadOnlySpan<Vector4> values = default, Blend blend = Blend.None,
        PixelArea? area = null)
    {
        if (!_programs.TryGetValue(shade, out var program)) _programs[shade] = program = Compile(shade);
        program.Shader.SetTexture(0, from);
        program.Shader.Set(program.Size, new Vector4(1f / from.Width, 1f / from.Height, 0, 0));
        if (!values.IsEmpty) program.Shader.Set(program.Values, values);
        _graphics.SetTarget(to);
        _graphics.Draw(
            new DrawCall { Mesh = Triangle, Shader = program.Shader, Count = 3, Blend = blend, Scissor = area });
    }

    internal void EndPicture() => _targets.EndPicture();

    private (Shader, int, int) Compile(string shade)
    {
        var fragment = $"{ShaderFiles.Join()}{Head}{shade}\nvoid main() {{ result = shade(uv); }}";
        var shader = _graphics.CreateShader(ShaderFiles.Join("picture.vert"), fragment, "picture");
        return (shader, shader.Find("values"), shader.Find("size"));
    }

    private Mesh CreateTriangle()
    {
        var mesh = _graphics.CreateMesh(new VertexLayout(VertexPart.Float2));
        mesh.SetVertices<Vector2>([new(-1, -1), new(3, -1), new(-1, 3)]);
        mesh.SetIndices([0, 1, 2]);
        return mesh;
    }
}
