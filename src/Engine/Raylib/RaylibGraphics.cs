/*
 * Carries out the engine's drawing calls on OpenGL through Rlgl. SetTarget chooses where Draw and
 * Clear go and remembers that target's size. Both set scissor and depth through the shared state
 * object first, so nothing carries over from the call before. With a software driver, each change
 * of target and each shown picture also ends an order, which HeldOrders keeps alive.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Raylib;

/// <summary>Draws with the graphics card through Raylib's thin layer over it. Needs an open window.</summary>
internal sealed unsafe class RaylibGraphics : IGraphics
{
    private const int ReadFrom = 0x8CA8, DrawInto = 0x8CA9, Colors = 0x4000;

    private readonly RaylibState _state = new();
    /// <summary>
    /// Lazy because HeldOrders looks up driver functions when it is made. Null unless the driver
    /// draws in software, and then HoldOrder does nothing.
    /// </summary>
    private readonly Lazy<HeldOrders?> _orders = new(() => RaylibLog.DrawsInSoftware ? new HeldOrders() : null);
    /// <summary>
    /// Size in pixels of the current target, set only by SetTarget.
    /// </summary>
    private int _width, _height;

    public string DeviceName => RaylibLog.Renderer;

    // A driver that draws in software takes and frees megabytes for each order. Once the C library of Linux has seen a
    // block this large go, it keeps such memory instead of handing it back to the system: a crowd draws twice as fast.
    public RaylibGraphics() => NativeMemory.Free(NativeMemory.Alloc(30 << 20));

    public Graphics.Texture CreateTexture(int width, int height, TextureFormat format, bool mipmaps) =>
        new RaylibTexture(width, height, format, mipmaps);

    public RenderTarget CreateTarget(int width, int height, bool depth) => new RaylibTarget(width, height, depth);

    public Graphics.Shader CreateShader(string vertex, string fragment, params string[] samplers) =>
        new RaylibShader(vertex, fragment, samplers);

    public Graphics.Mesh CreateMesh(VertexLayout vertices) => new RaylibMesh(vertices);

    /// <summary>To be called before a picture is shown.</summary>
    public void HoldOrder() => _orders.Value?.GiveAndHold();

    /// <summary>
    /// Null means the window. The order is closed before the switch, so it holds what was drawn
    /// into the former target.
    /// </summary>
    public void SetTarget(RenderTarget? target)
    {
        HoldOrder();
        if (target is RaylibTarget into)
        {
            Rlgl.EnableFramebuffer(into.Id);
            (_width, _height) = (into.Width, into.Height);
        }
        else
        {
            Rlgl.DisableFramebuffer();
            (_width, _height) = (Raylib_cs.Raylib.GetRenderWidth(), Raylib_cs.Raylib.GetRenderHeight());
        }
        Rlgl.Viewport(0, 0, _width, _height);
    }

    public void Clear(Color? color)
    {
        // OpenGL clears only inside the scissor and only depth that may be written, so both are
        // set before either kind of clearing.
        _state.Scissor(null);
        _state.Depth(test: false, write: true);
        if (color is not { } fill)
        {
            // Without a colour, only depth is to be cleared. ClearScreenBuffers clears both, so
            // the colours are masked meanwhile and must be unmasked for later drawing.
            Rlgl.ColorMask(false, false, false, false);
            Rlgl.ClearScreenBuffers();
            Rlgl.ColorMask(true, true, true, true);
            return;
        }
        // Red lies in the lowest byte: 0x80402010 gives red 16, green 32, blue 64 and opacity 128.
        var packed = fill.Packed;
        Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        Rlgl.ClearScreenBuffers();
    }

    public void Draw(in Graphics.DrawCall call)
    {
        if (call.Count == 0) return;
        _state.Scissor(call.Scissor);
        _state.Blend(call.Blend);
        _state.Cull(call.Cull);
        _state.Depth(call.TestsDepth, call.WritesDepth);
        _state.Edges(call.OnlyEdges);
        ((RaylibShader)call.Shader).Use(_orders.Value);
        var mesh = (RaylibMesh)call.Mesh;
        Rlgl.EnableVertexArray(mesh.Id);
        Rlgl.DrawVertexArrayElements(call.First, call.Count, null);
        Rlgl.DisableVertexArray();
    }

    /// <summary>
    /// Copies colours only, unscaled, in the size of the destination. Afterwards the source is the
    /// current target, whichever was before.
    /// </summary>
    public void Copy(RenderTarget? from, RenderTarget to)
    {
        // A blit is cut off by the scissor too.
        _state.Scissor(null);
        Rlgl.BindFramebuffer(ReadFrom, (from as RaylibTarget)?.Id ?? 0);
        Rlgl.BindFramebuffer(DrawInto, ((RaylibTarget)to).Id);
        BlitFramebuffer(0, 0, to.Width, to.Height, 0, 0, to.Width, to.Height, Colors);
        SetTarget(from);
    }

    public byte[] Read(RenderTarget? target)
    {
        // Texture rows arrive in OpenGL's order, lowest first, and need turning over.
        // ReadScreenPixels has already done that for the window.
        if (target is not null) return Take(Rlgl.ReadTexturePixels(((RaylibTexture)target.Texture).Id, target.Width,
            target.Height, PixelFormat.UncompressedR8G8B8A8), target.Width, target.Height, flip: true);
        // Also refreshes the size used below, and leaves the window as the current target.
        SetTarget(null);
        return Take(Rlgl.ReadScreenPixels(_width, _height), _width, _height, flip: false);
    }

    public void Dispose() { }

    // The bindings declare this one without its parameters.
    [DllImport(Raylib_cs.Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    private static extern void BlitFramebuffer(
        int x, int y, int width, int height, int toX, int toY, int toWidth, int toHeight, int what);

    /// <summary>
    /// Copies Raylib's pixels into an array and frees them, so the pointer is dead afterwards.
    /// </summary>
    private static byte[] Take(void* pixels, int width, int height, bool flip)
    {
        var rows = new ReadOnlySpan<byte>(pixels, width * height * 4);
        var picture = rows.ToArray();
        for (var y = 0; flip && y < height; y++)
        {
            // With three rows, row 0 is taken from row 2, row 1 from itself and row 2 from row 0.
            rows.Slice((height - 1 - y) * width * 4, width * 4).CopyTo(picture.AsSpan(y * width * 4));
        }
        Raylib_cs.Raylib.MemFree(pixels);
        return picture;
    }
}
