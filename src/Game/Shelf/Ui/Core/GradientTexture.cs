/*
 * Bakes colour keys into a texture one pixel high, which the shader multiplies into the image by
 * horizontal place. OnStart makes the texture and fills it; later keys need SetGradient and then
 * ApplyGradient, which before OnStart has no texture to write to.
 */
using System.Runtime.InteropServices;

namespace VkoUI;

/// <summary>Colours the image on its object from left to right; a gauge uncovers the colours as it fills.</summary>
public sealed class GradientTexture : Component
{
    public const int TextureW = 256;

    private const string Shade = """
        uniform sampler2D _GradientTexture;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            return picture * tint * opaque(texture(_GradientTexture, vec2(toPart(uv).x, 0.5)));
        }
        """;

    /// <summary>In the order of their times, from 0 to 1.</summary>
    [Field] private Key[] _gradient = [];

    private Texture? _texture;

    /// <summary>Shows with the next <see cref="ApplyGradient"/>.</summary>
    public void SetGradient(params Key[] gradient) => _gradient = gradient;

    public void ApplyGradient()
    {
        Span<uint> pixels = stackalloc uint[TextureW];
        // Dividing by 255 makes the first pixel time 0 and the last exactly 1.
        for (var x = 0; x < TextureW; x++) pixels[x] = ColorAt(x / (TextureW - 1f)).Packed;
        _texture?.Update(MemoryMarshal.AsBytes(pixels));
    }

    public Color ColorAt(float time)
    {
        var next = Array.FindIndex(_gradient, key => key.Time > time);
        // No later key gives -1 and so the last colour; 0 means a time before the first key.
        if (next <= 0) return _gradient.Length == 0 ? Color.White : _gradient[next == 0 ? 0 : ^1].Color;
        // Here from.Time <= time < to.Time, so the divisor is above 0. Keys at 0.2 and 0.6 give
        // time 0.3 a share of 0.25.
        var (from, to) = (_gradient[next - 1], _gradient[next]);
        return Color.Lerp(from.Color, to.Color, (time - from.Time) / (to.Time - from.Time));
    }

    protected override void OnStart()
    {
        if (Get<Image>() is not { } image) return;
        _texture = World.Graphics.CreateTexture(TextureW, 1);
        Shades.Give(image, Shade).Set("_GradientTexture", _texture);
        ApplyGradient();
    }

    protected override void OnDestroy()
    {
        Get<Image>()?.Material = null;
        _texture?.Dispose();
    }

    public sealed record Key(float Time, Color Color);
}
