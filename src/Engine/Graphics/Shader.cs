namespace Tarnel.Engine.Graphics;

/// <summary>A program that places corners and colours pixels. Its values stay until they are set again.</summary>
public abstract class Shader : IDisposable
{
    private readonly Texture?[] _textures;

    protected Shader(int textures) => _textures = new Texture?[textures];

    public ReadOnlySpan<Texture?> Textures => _textures;

    /// <summary>
    /// The place of a value by its name in the program; below 0 where it has none, which can be set in vain.
    /// </summary>
    public abstract int Find(string name);

    public abstract void Set(int place, float value);
    public abstract void Set(int place, in Vector4 value);
    public abstract void Set(int place, ReadOnlySpan<Vector4> values);
    public abstract void Set(int place, in Matrix4x4 value);

    public void SetTexture(int index, Texture? texture) => _textures[index] = texture;

    public abstract void Dispose();
}
