/*
 * Implements the graphics interface in memory, so that code which draws can run without a window
 * and be checked afterwards. Textures and meshes made here keep a reference to their
 * WindowlessGraphics and add what they are given to its BytesSent. Draw appends to Calls, while
 * shader values, target changes and copies are dropped.
 */
using System.Runtime.InteropServices;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Graphics;

/// <summary>
/// Draws nothing, and counts: for tests and tools. It remembers the orders since the last clearing, and what meshes
/// hold.
/// </summary>
public sealed class WindowlessGraphics : IGraphics
{
    public string DeviceName { get; set; } = "";

    /// <summary>
    /// A call refers to its mesh and doesn't hold the contents, so a mesh looked at later shows
    /// what was written last.
    /// </summary>
    public List<DrawCall> Calls { get; } = [];

    /// <summary>Bytes handed over since it was made: what doesn't change must not raise it.</summary>
    public long BytesSent { get; internal set; }
    /// <summary>
    /// A target counts as one texture, or as two with a depth, until it is disposed of.
    /// </summary>
    public int LiveTextures { get; private set; }

    public Texture CreateTexture(
        int width, int height, TextureFormat format = TextureFormat.Color, bool mipmaps = false) =>
        new Picture(this, width, height, format);

    public RenderTarget CreateTarget(int width, int height, bool depth = false) =>
        new Target(this, new Picture(this, width, height, TextureFormat.Color), depth);

    /// <summary>
    /// The number of samplers sets how many textures the shader has room for; SetTexture with a
    /// higher index throws.
    /// </summary>
    public Shader CreateShader(string vertex, string fragment, params string[] samplers) => new Values(samplers.Length);

    public Mesh CreateMesh(VertexLayout vertices) => new WindowlessMesh(this);

    public void SetTarget(RenderTarget? target) { }

    public void Clear(Color? color)
    {
        // Clearing without a colour keeps the calls, so a picture that clears only depth midway
        // loses none.
        if (color is not null) Calls.Clear();
    }

    public void Draw(in DrawCall call) => Calls.Add(call);

    public void Copy(RenderTarget? from, RenderTarget to) { }

    /// <summary>
    /// All zeros, four bytes a pixel; for the window, whose size isn't known here, an empty array.
    /// </summary>
    public byte[] Read(RenderTarget? target) => new byte[target is null ? 0 : target.Width * target.Height * 4];

    public void Dispose() { }

    private sealed class Picture : Texture
    {
        private readonly WindowlessGraphics _owner;

        public Picture(WindowlessGraphics owner, int width, int height, TextureFormat format)
            : base(width, height, format)
        {
            _owner = owner;
            owner.LiveTextures++;
        }

        public override Wrap Wrap { get; set; }
        public override bool IsSmooth { get; set; } = true;

        /// <summary>
        /// Counts the pixels of the area and not the gaps that a wider stride leaves between rows:
        /// 10 x 10 in colour adds 400.
        /// </summary>
        protected override void Write(PixelRect area, ReadOnlySpan<byte> pixels, int stride) =>
            _owner.BytesSent += area.Width * area.Height * BytesPerPixel;

        /// <summary>
        /// Texture.Dispose calls this only the first time, so disposing twice doesn't lower the
        /// count twice.
        /// </summary>
        protected override void Release() => _owner.LiveTextures--;
    }

    private sealed class Target : RenderTarget
    {
        public Target(WindowlessGraphics owner, Texture texture, bool depth) : base(texture)
        {
            if (depth) Depth = new Picture(owner, texture.Width, texture.Height, TextureFormat.Coverage);
        }

        public override void Dispose()
        {
            Texture.Dispose();
            Depth?.Dispose();
        }
    }

    private sealed class Values(int textures) : Shader(textures)
    {
        /// <summary>
        /// Every name is found, at the same place, which does no harm as the setters ignore it.
        /// </summary>
        public override int Find(string name) => 0;
        public override void Set(int place, float value) { }
        public override void Set(int place, in Vector4 value) { }
        public override void Set(int place, ReadOnlySpan<Vector4> values) { }
        public override void Set(int place, in Matrix4x4 value) { }
        public override void Dispose() { }
    }
}

/// <summary>A mesh that can be looked at.</summary>
public sealed class WindowlessMesh : Mesh
{
    private readonly WindowlessGraphics _owner;
    private byte[] _vertices = [];
    private ushort[] _indices = [];

    internal WindowlessMesh(WindowlessGraphics owner) => _owner = owner;

    public ReadOnlySpan<ushort> Indices => _indices;

    /// <summary>
    /// Reads the raw bytes as T, which should be the type they were written as; the length follows
    /// from its size.
    /// </summary>
    public ReadOnlySpan<T> Vertices<T>() where T : unmanaged => MemoryMarshal.Cast<byte, T>(_vertices);

    public override void SetIndices(ReadOnlySpan<ushort> indices)
    {
        _owner.BytesSent += indices.Length * sizeof(ushort);
        // The array only grows: after 6 indices and then 3, Indices still has 6, the last three
        // from before.
        if (indices.Length > _indices.Length) Array.Resize(ref _indices, indices.Length);
        indices.CopyTo(_indices);
    }

    public override void Dispose() { }

    protected override void WriteVertices(ReadOnlySpan<byte> data, int offset)
    {
        _owner.BytesSent += data.Length;
        // The offset is in bytes. What lies outside the written range stays, so a mesh can be
        // filled piece by piece.
        if (offset + data.Length > _vertices.Length) Array.Resize(ref _vertices, offset + data.Length);
        data.CopyTo(_vertices.AsSpan(offset));
    }
}
