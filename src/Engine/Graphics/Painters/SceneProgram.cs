namespace Tarnel.Engine.Graphics;

/// <summary>A program that draws in space. It is compiled when first used, and told of each picture once.</summary>
/// <param name="vertex">Its parts as <see cref="ShaderFiles.Join"/> takes them, with spaces between them.</param>
internal sealed class SceneProgram(IGraphics graphics, string vertex, string fragment, params string[] samplers)
{
    private Shader? _shader;
    private int _toPicture, _toShadow, _scene, _shadowSize;
    private int _version = -1;

    /// <summary>The places of the values that differ from model to model.</summary>
    public int Look { get; private set; }
    public int Nodes { get; private set; }
    public int Lamps { get; private set; }
    public int LampCount { get; private set; }

    public Shader For(SceneValues values)
    {
        var shader = _shader ??= Compile();
        if (_version == values.Version) return shader;
        _version = values.Version;
        shader.Set(_toPicture, values.ToPicture);
        shader.Set(_toShadow, values.ToShadow);
        shader.Set(_scene, values.Scene);
        shader.Set(_shadowSize, values.Shadows?.Width ?? 0);
        return shader;
    }

    private Shader Compile()
    {
        var shader = graphics.CreateShader(Source(vertex), Source(fragment), samplers);
        (_toPicture, _toShadow, _scene) = (shader.Find("toPicture"), shader.Find("toShadow"), shader.Find("scene"));
        (Lamps, LampCount, _shadowSize) = (shader.Find("lamps"), shader.Find("lampCount"), shader.Find("shadowSize"));
        (Look, Nodes) = (shader.Find("look"), shader.Find("nodes"));
        return shader;
    }

    private static string Source(string parts) => ShaderFiles.Join(["scene.glsl", .. parts.Split(' ')]);
}
