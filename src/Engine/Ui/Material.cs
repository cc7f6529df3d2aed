using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>
/// How the pixels of a graphic are coloured: the body of a GLSL function "vec4 shade(vec4 picture, vec4 tint, vec2
/// uv)",
/// whose colours have their opacity multiplied in, and named values for it, each declared as a uniform vec4 or
/// sampler2D.
/// Graphics that share one are drawn together.
/// </summary>
public sealed class Material(string shade)
{
    private readonly List<(string Name, Vector4[] Values)> _values = [];
    private readonly List<(string Name, Texture? Texture)> _textures = [];

    /// <summary>One that has the values of another, also as they change, except for those that it is given.</summary>
    public Material(Material basis) : this(basis.Shade) => (Basis, Blend) = (basis, basis.Blend);

    public string Shade { get; } = shade;
    public Blend Blend { get; set; } = Blend.Alpha;
    public Material? Basis { get; }

    /// <summary>Whether its sampler2D "behind" gets a copy of all that was drawn before it.</summary>
    public bool ReadsBehind { get; init; }

    internal IReadOnlyList<(string Name, Vector4[] Values)> Values => _values;
    internal IReadOnlyList<(string Name, Texture? Texture)> Textures => _textures;

    public bool Has(string name) => Find(name) is not null || _textures.Exists(t => t.Name == name)
        || Basis?.Has(name) == true;

    /// <summary>The value of that name; of a list, the first.</summary>
    public Vector4? Find(string name) => _values.Find(v => v.Name == name).Values?[0] ?? Basis?.Find(name);

    public Material Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public Material Set(string name, Color color) => Set(name, new Vector4(color.R, color.G, color.B, color.A));

    public Material Set(string name, params ReadOnlySpan<Vector4> values)
    {
        foreach (var (known, place) in _values)
        {
            if (known != name || place.Length != values.Length) continue;
            values.CopyTo(place);
            return this;
        }
        Forget(name);
        _values.Add((name, values.ToArray()));
        return this;
    }

    public Material Set(string name, Texture? texture)
    {
        var index = 0;
        while (index < _textures.Count && _textures[index].Name != name) index++;
        if (index == _textures.Count) _textures.Add((name, texture));
        else _textures[index] = (name, texture);
        return this;
    }

    // Apart, so that setting a value each frame makes no closure.
    private void Forget(string name) => _values.RemoveAll(v => v.Name == name);
}

/// <summary>On the object of a graphic: has it drawn with another material than the one that it was given.</summary>
public interface IMaterialModifier
{
    Material GetModifiedMaterial(Material baseMaterial);
}
