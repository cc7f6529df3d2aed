using System.Runtime.InteropServices;
using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>Draws what a camera sees in space onto what its target holds.</summary>
internal sealed class ScenePainter(IGraphics graphics, ImagePainter images, DrawQuality quality)
{
    /// <summary>Up to so many pixels, a picture is cheap enough for the finest smoothing.</summary>
    private const int SmallPicture = 520 * 520;

    private static readonly string SmoothEdges = ShaderFiles.Read("edges.glsl");

    private readonly Sight _sight = new();
    private readonly SceneValues _values = new();
    private readonly SpeckPainter _specks = new(graphics);
    private readonly SceneProgram _sky = new(graphics, "picture.vert", "sky.frag", "patternPicture");

    private readonly List<PixelArea> _figures = [];

    private (Camera Camera, RenderTarget Picture, Blend Blend, PixelArea[] Figures)? _held;

    private Texture Patterns => field ??= PatternPicture.Create(graphics);
    private ModelPainter Models => field ??= new ModelPainter(graphics, _sight, _values, Patterns);

    public void Draw(Camera camera, List<Visible> visibles)
    {
        var full = camera.PixelSize;
        var smoothing = quality.Smoothing;
        if (full.X * full.Y <= SmallPicture) smoothing = smoothing switch
        {
            Smoothing.Figures => Smoothing.Edges,
            Smoothing.Edges => Smoothing.Fine,
            _ => smoothing,
        };
        var scale = (camera.Target is null ? quality.RenderScale : 1) * (smoothing == Smoothing.Fine ? 2 : 1);
        var size = Vector2.Round(full * scale);
        if (ShowHeld(camera, size, smoothing)) return;
        _sight.Fill(camera, visibles, (int)size.Y);
        camera.Target?.Texture.IsOpaque = _sight.Sky.Backdrop;
        if (_sight.IsEmpty) return;
        var isDirect = size == full && smoothing == Smoothing.None && !camera.HoldsPicture
            && camera.Target is null or { Depth: not null };
        var between = isDirect ? null : images.Rent((int)size.X, (int)size.Y, depth: true);

        var shadows = DrawShadows((int)size.Y);
        graphics.SetTarget(between ?? camera.Target);
        graphics.Clear(between is null || _sight.Sky.Backdrop ? null : Color.Clear);
        Models.DrawOpaque();
        if (_sight.Sky.Backdrop) DrawSky();
        Models.DrawSeeThrough();
        _specks.Draw(_sight, _values);

        if (shadows is not null) images.Return(shadows);
        if (between is null) return;
        var blend = _sight.Sky.Backdrop ? Blend.None : Blend.Alpha;
        _figures.Clear();
        if (smoothing == Smoothing.Figures && blend == Blend.None) _sight.FindFigures(_figures);
        Show(between, camera, smoothing, blend, CollectionsMarshal.AsSpan(_figures));
        if (camera.HoldsPicture && _held is null) _held = (camera, between, blend, [.. _figures]);
        else images.Return(between);
    }

    private bool ShowHeld(Camera camera, Vector2 size, Smoothing smoothing)
    {
        if (_held is not var (holder, picture, blend, figures)) return false;
        if (holder == camera && camera.HoldsPicture && size == new Vector2(picture.Width, picture.Height))
        {
            Show(picture, camera, smoothing, blend, figures);
            return true;
        }
        if (holder != camera && holder is { IsDestroyed: false, HoldsPicture: true }) return false;
        images.Return(picture);
        _held = null;
        return false;
    }

    private void Show(
        RenderTarget picture, Camera camera, Smoothing smoothing, Blend blend, ReadOnlySpan<PixelArea> figures)
    {
        images.Draw(
            smoothing == Smoothing.Edges ? SmoothEdges : ImagePainter.Unchanged, picture.Texture, camera.Target,
            blend: blend);
        foreach (var area in figures) images.Draw(SmoothEdges, picture.Texture, camera.Target, area: area);
    }

    private RenderTarget? DrawShadows(int height)
    {
        var size = _sight.HasScenery ? (int)quality.Shadows : 0;
        var shadows = size > 0 ? images.Rent(size, size, depth: true) : null;
        _values.Fill(_sight, height, shadows?.Depth);
        if (shadows is null) return null;
        graphics.SetTarget(shadows);
        graphics.Clear(null);
        Models.DrawShadows();
        return shadows;
    }

    private void DrawSky()
    {
        var shader = _sky.For(_values);
        shader.SetTexture(0, Patterns);
        graphics.Draw(new DrawCall { Mesh = images.Triangle, Shader = shader, Count = 3, TestsDepth = true });
    }
}
