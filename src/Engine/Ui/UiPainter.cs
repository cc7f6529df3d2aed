/*
 * Turns batches of the interface into draw calls. Begin sets the target and its size in pixels,
 * and Draw relies on both until the next Begin, so Begin has to come first. For each batch, Draw
 * finds the program for its material, loads it with the texture, the size and the material's
 * values, and then submits the batch's part of the mesh.
 */
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>Draws batches of the user interface.</summary>
internal sealed class UiPainter
{
    // Without a graphics card, looking even at a white picture takes as long as all the rest.
    private readonly Material _colorOnly = new("vec4 shade(vec4 picture, vec4 tint, vec2 uv) { return tint; }");

    private readonly IGraphics _graphics;
    /// <summary>
    /// Keyed by shader text: materials with the same text share a program, so their values are
    /// given to it anew at each draw.
    /// </summary>
    private readonly Dictionary<string, UiProgram> _programs = [];
    private readonly Texture _white;
    private Vector2 _size;
    private RenderTarget? _target;
    private RenderTarget? _behind;

    public UiPainter(IGraphics graphics)
    {
        _graphics = graphics;
        _white = graphics.CreateTexture(1, 1);
        _white.Update([255, 255, 255, 255]);
    }

    /// <summary>Until this batch comes, nothing is drawn into the window.</summary>
    public Batch? Cover { get; set; }

    public void Begin(RenderTarget? target, Vector2 size) => (_target, _size) = (target, size);

    public void Draw(in Batch batch)
    {
        if (Cover is { } cover && _target is null)
        {
            if (batch != cover) return;
            Cover = null;
        }
        // Has to come before Use, which passes the material's textures on to the shader.
        if (batch.Material is { ReadsBehind: true }) batch.Material.Set("behind", CopyBehind());
        var program = Find(batch.Material ?? (batch.Texture is null ? _colorOnly : null));
        // With a material but no texture, shade gets the white pixel, so its picture is (1, 1, 1,
        // 1).
        program.Use(batch.Texture ?? _white, _size, batch.Material);
        _graphics.Draw(new DrawCall
        {
            Mesh = batch.Mesh!, Shader = program.Shader, First = batch.First, Count = batch.Count,
            Blend = batch.IsCover ? Blend.None : batch.Material?.Blend ?? Blend.Alpha,
            Scissor = batch.Clip is { } clip ? ToPixels(clip) : null,
        });
    }

    private Texture CopyBehind()
    {
        var (width, height) = ((int)_size.X, (int)_size.Y);
        if (_behind?.Width != width || _behind.Height != height)
        {
            _behind?.Dispose();
            _behind = _graphics.CreateTarget(width, height);
        }
        _graphics.Copy(_target, _behind);
        return _behind.Texture;
    }

    private static PixelArea ToPixels(Rect clip)
    {
        // Rounds the edges, not the width: 10.4 to 15.6 becomes 10 to 16, and a neighbour that
        // starts at 15.6 also starts at 16, without a gap.
        var (x, y) = ((int)MathF.Round(clip.X), (int)MathF.Round(clip.Y));
        return new PixelArea(x, y, (int)MathF.Round(clip.Max.X) - x, (int)MathF.Round(clip.Max.Y) - y);
    }

    private UiProgram Find(Material? material)
    {
        var key = material?.Shade ?? "";
        if (!_programs.TryGetValue(key, out var program)) _programs[key] = program = new UiProgram(_graphics, material);
        return program;
    }
}
