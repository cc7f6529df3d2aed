/*
 * Builds a shader once and feeds it again for each draw. The constructor joins the fixed vertex
 * stage to a fragment stage, which is either the plain one or a material's text followed by a main
 * that calls its shade function. Use then sets the picture, the scale from pixels to the screen
 * and, through Give, the material's values and textures.
 */
using System.Text.RegularExpressions;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>The shader of a material, or of plain graphics.</summary>
internal sealed partial class UiProgram
{
    private const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 corner;
        layout(location = 2) in vec4 color;
        uniform vec4 view;
        noperspective out vec2 uv;
        noperspective out vec4 tint;
        void main()
        {
            uv = corner;
            tint = color;
            gl_Position = vec4(position * view.xy - 1.0, 0.0, 1.0);
        }
        """;

    private const string Head = """
        #version 330
        noperspective in vec2 uv;
        noperspective in vec4 tint;
        out vec4 result;
        uniform sampler2D picture;

        """;

    private const string Plain = "void main() { result = texture(picture, uv) * tint; }";
    /// <summary>
    /// The line break keeps a line comment at the end of the material's text from swallowing main.
    /// </summary>
    private const string Shaded = "\nvoid main() { result = shade(texture(picture, uv), tint, uv); }";

    private readonly Dictionary<string, int> _places = [];
    private readonly string[] _samplers;
    private readonly int _view;

    public UiProgram(IGraphics graphics, Material? material)
    {
        // The index of a name is its texture slot: "uniform sampler2D a, b;" gives picture 0, a 1
        // and b 2.
        _samplers = ["picture", .. Samplers().Matches(material?.Shade ?? "")
            .SelectMany(m => m.Groups[1].Captures.Select(name => name.Value))];
        Shader = graphics.CreateShader(Vertex, Head + (material is null ? Plain : material.Shade + Shaded), _samplers);
        _view = Shader.Find("view");
    }

    public Shader Shader { get; }

    public void Use(Texture texture, Vector2 size, Material? material)
    {
        Shader.SetTexture(0, texture);
        // The vertex stage multiplies by this and subtracts 1: at a width of 1920, x = 960 becomes
        // 0, the middle.
        Shader.Set(_view, new Vector4(2 / size.X, 2 / size.Y, 0, 0));
        if (material is not null) Give(material);
    }

    private void Give(Material material)
    {
        // The basis goes first, so that the material's own values of the same name replace it.
        if (material.Basis is { } basis) Give(basis);
        for (var i = 0; i < material.Values.Count; i++)
        {
            var (name, values) = material.Values[i];
            if (!_places.TryGetValue(name, out var place)) _places[name] = place = Shader.Find(name);
            Shader.Set(place, values);
        }
        for (var i = 0; i < material.Textures.Count; i++)
        {
            var (name, picture) = material.Textures[i];
            var index = Array.IndexOf(_samplers, name);
            // Leaves out names that the shader text doesn't declare (-1) and slot 0, which holds
            // the batch's picture.
            if (index > 0) Shader.SetTexture(index, picture);
        }
    }

    [GeneratedRegex(@"uniform\s+sampler2D(?:[\s,]+(\w+))+")]
    private static partial Regex Samplers();
}
