namespace Tarnel.Engine.Graphics;

/// <summary>
/// The graphics card, or what stands in for it without a window. Pictures are handed over with their top row first;
/// texture coordinates count from the lower left, for pictures and for what was drawn into a texture alike.
/// </summary>
public interface IGraphics : IDisposable
{
    /// <summary>The graphics chip, as its driver calls it; empty where that is not known.</summary>
    string DeviceName { get; }

    /// <param name="mipmaps">Keeps smaller copies, for pictures that are drawn much smaller than they are.</param>
    Texture CreateTexture(int width, int height, TextureFormat format = TextureFormat.Color, bool mipmaps = false);

    /// <summary>A texture that can be drawn into, with a depth of its own if asked for.</summary>
    RenderTarget CreateTarget(int width, int height, bool depth = false);

    /// <param name="samplers">The names of its textures: the first is texture 0, and so on.</param>
    Shader CreateShader(string vertex, string fragment, params string[] samplers);

    Mesh CreateMesh(VertexLayout vertices);

    /// <summary>What is drawn from now on goes into this texture, or with null into the window.</summary>
    void SetTarget(RenderTarget? target);

    /// <summary>Forgets all depths and fills the target with a colour, unless there is none.</summary>
    void Clear(Color? color);

    void Draw(in DrawCall call);

    /// <summary>Copies what a target holds, or with null the window, into a texture of the same size.</summary>
    void Copy(RenderTarget? from, RenderTarget to);

    /// <summary>The picture as it is now, four bytes a pixel.</summary>
    byte[] Read(RenderTarget? target);
}

/// <summary>How new pixels mix with those that are there. Colours carry their own opacity multiplied in.</summary>
public enum Blend
{
    None,
    Alpha,
    /// <summary>Colours multiply, as dark glass does.</summary>
    Multiply,
    /// <summary>Only the opacity is replaced, for <see cref="IntoGaps"/>.</summary>
    Opacity,
    /// <summary>Fills what has no opacity and leaves the rest as it is.</summary>
    IntoGaps,
}

public enum Cull { None, Back, Front }

/// <summary>One order to the graphics card: which triangles, with what, and how.</summary>
public struct DrawCall
{
    public Mesh Mesh;
    public Shader Shader;

    /// <summary>The range of indices to draw.</summary>
    public int First, Count;

    public Blend Blend;
    public Cull Cull;
    public bool TestsDepth, WritesDepth;

    /// <summary>Draws lines around the triangles, and leaves their areas out.</summary>
    public bool OnlyEdges;

    /// <summary>Draws only inside this part of the target, in pixels from its lower left.</summary>
    public PixelArea? Scissor;
}

/// <summary>A part of a target, in pixels from its lower left.</summary>
public readonly record struct PixelArea(int X, int Y, int Width, int Height)
{
    public bool Meets(PixelArea other) => X < other.X + other.Width && other.X < X + Width
        && Y < other.Y + other.Height && other.Y < Y + Height;

    /// <summary>The smallest one around both.</summary>
    public PixelArea With(PixelArea other)
    {
        var (x, y) = (Math.Min(X, other.X), Math.Min(Y, other.Y));
        return new(x, y, Math.Max(X + Width, other.X + other.Width) - x, Math.Max(Y + Height, other.Y + other.Height) - y);
    }
}
