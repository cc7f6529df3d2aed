using System.Buffers;
using Raylib_cs;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Raylib;

internal sealed unsafe class RaylibTexture : Graphics.Texture
{
    private const int WrapS = 0x2802, WrapT = 0x2803, MinFilter = 0x2801, MagFilter = 0x2800;
    private const int Nearest = 0x2600, Linear = 0x2601, Repeats = 0x2901, Clamps = 0x812F;
    private const int OneMipmap = 0x2701, TwoMipmaps = 0x2703, MipmapBiasPercent = 0x4000, Anisotropy = 0x3000;

    private readonly bool _mipmaps;
    private bool _mipmapsOutdated;
    private Wrap _wrap;
    private bool _isSmooth;

    public RaylibTexture(int width, int height, TextureFormat format, bool mipmaps) : base(width, height, format)
    {
        _mipmaps = mipmaps;
        Id = Rlgl.LoadTexture(null, width, height, CardFormat, 1);
        Setup();
    }

    /// <summary>Takes over a texture that the card has made.</summary>
    public RaylibTexture(uint id, int width, int height) : base(width, height, TextureFormat.Color)
    {
        Id = id;
        Setup();
    }

    public uint Id { get; }

    public override Wrap Wrap
    {
        get => _wrap;
        set
        {
            _wrap = value;
            var mode = value == Wrap.Repeat ? Repeats : Clamps;
            Rlgl.TextureParameters(Id, WrapS, mode);
            Rlgl.TextureParameters(Id, WrapT, mode);
        }
    }

    public override bool IsSmooth
    {
        get => _isSmooth;
        set
        {
            _isSmooth = value;
            Rlgl.TextureParameters(Id, MagFilter, value ? Linear : Nearest);
            // Blending two of the smaller copies takes software twice as long. It reads the larger of them alone.
            var mipmaps = RaylibLog.DrawsInSoftware ? OneMipmap : TwoMipmaps;
            Rlgl.TextureParameters(Id, MinFilter, !value ? Nearest : _mipmaps ? mipmaps : Linear);
            if (!_mipmaps) return;
            if (mipmaps == OneMipmap) Rlgl.TextureParameters(Id, MipmapBiasPercent, -40);
            else KeepSharp();
        }
    }

    // Two bytes a pixel, so that coverage reads as white with its opacity multiplied in, as all pictures do.
    private PixelFormat CardFormat =>
        Format == TextureFormat.Color ? PixelFormat.UncompressedR8G8B8A8 : PixelFormat.UncompressedGrayAlpha;

    /// <summary>Brings the smaller copies up to date, once however often it was written to.</summary>
    public void Prepare(HeldOrders? orders)
    {
        if (!_mipmapsOutdated) return;
        _mipmapsOutdated = false;
        if (orders is null) MakeMipmaps();
        else orders.HoldEach(Id, BitOperations.Log2((uint)Math.Max(Width, Height)), MakeMipmaps);
        IsSmooth = _isSmooth;
    }

    protected override void Write(PixelRect area, ReadOnlySpan<byte> pixels, int stride)
    {
        var cardBytes = Format == TextureFormat.Color ? 4 : 2;
        var row = area.Width * cardBytes;
        var flipped = ArrayPool<byte>.Shared.Rent(row * area.Height);
        for (var y = 0; y < area.Height; y++)
        {
            var from = pixels.Slice(y * stride, area.Width * BytesPerPixel);
            var to = flipped.AsSpan((area.Height - 1 - y) * row, row);
            if (Format == TextureFormat.Color) from.CopyTo(to);
            else for (var x = 0; x < from.Length; x++) to[2 * x] = to[2 * x + 1] = from[x];
        }
        fixed (byte* data = flipped)
        {
            Rlgl.UpdateTexture(Id, area.X, Height - area.Y - area.Height, area.Width, area.Height, CardFormat, data);
        }
        ArrayPool<byte>.Shared.Return(flipped);
        _mipmapsOutdated = _mipmaps;
    }

    protected override void Release() => Rlgl.UnloadTexture(Id);

    private void MakeMipmaps()
    {
        int count;
        Rlgl.GenTextureMipmaps(Id, Width, Height, CardFormat, &count);
    }

    /// <summary>
    /// What is squeezed one way alone, as on the ground, would else be blurred both ways. To be called last: Raylib undoes
    /// it with each other setting. Where a card can do less, or nothing of it, Raylib would say so each time.
    /// </summary>
    private void KeepSharp()
    {
        RaylibLog.IsMuted = true;
        Rlgl.TextureParameters(Id, Anisotropy, 8);
        RaylibLog.IsMuted = false;
    }

    private void Setup()
    {
        Wrap = Wrap.Clamp;
        IsSmooth = true;
    }
}

internal sealed class RaylibTarget : RenderTarget
{
    public RaylibTarget(int width, int height, bool depth)
        : base(new RaylibTexture(width, height, TextureFormat.Color, false))
    {
        Id = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Id);
        Attach((RaylibTexture)Texture, FramebufferAttachType.ColorChannel0);
        if (depth)
        {
            // Not every card can blend depths.
            var distances = new RaylibTexture(CreateDepth(width, height), width, height) { IsSmooth = false };
            Attach(distances, FramebufferAttachType.Depth);
            Depth = distances;
        }
        if (!Rlgl.FramebufferComplete(Id))
        {
            throw new InvalidOperationException($"No render target of {width} x {height}");
        }
        Rlgl.DisableFramebuffer();
    }

    public uint Id { get; }

    public override void Dispose()
    {
        if (Texture.IsDisposed) return;
        Rlgl.UnloadFramebuffer(Id);
        Texture.Dispose();
        Depth?.Dispose();
    }

    /// <summary>
    /// Raylib leaves it to the driver how fine depths are, and with 16 bits the timber of far houses flickers.
    /// </summary>
    private static unsafe uint CreateDepth(int width, int height)
    {
        const uint Flat = 0x0DE1, Depth = 0x1902, WholeNumber = 0x1405;
        const int Depth24 = 0x81A6;
        var id = Rlgl.LoadTextureDepth(width, height, false);
        if (OperatingSystem.IsMacOS()) return id;
        Rlgl.EnableTexture(id);
        ((delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GraphicsDriver.Find("glTexImage2D"))(
            Flat, 0, Depth24, width, height, 0, Depth, WholeNumber, null);
        return id;
    }

    private void Attach(RaylibTexture texture, FramebufferAttachType as_) =>
        Rlgl.FramebufferAttach(Id, texture.Id, as_, FramebufferAttachTextureType.Texture2D, 0);
}
