using System.Runtime.InteropServices;
using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>
/// Draws the pieces of a sight: their shadows, then what is opaque, and later what can be seen through.
/// </summary>
internal sealed class ModelPainter(IGraphics graphics, Sight sight, SceneValues values, Texture patterns)
{
    private const float SceneryLift = 0.04f, LargeScenery = 3, HiddenOpacity = 0.4f;

    private readonly Dictionary<(string Kind, string Detail, string Shadows, string Lamps), SceneProgram> _lit = [];
    private readonly SceneProgram _outline = new(graphics, "FIGURE OUTLINE solid.vert", "look.glsl outline.frag");
    private readonly SceneProgram _through = new(graphics, "FIGURE solid.vert", "look.glsl through.frag");
    private readonly SceneProgram _lineThrough =
        new(graphics, "FIGURE OUTLINE LINE solid.vert", "look.glsl through.frag");
    private readonly SceneProgram _light = new(graphics, "solid.vert", "look.glsl light.frag");
    private readonly SceneProgram _sceneryShadow = new(graphics, "SHADOW solid.vert", "shadow.frag");
    private readonly SceneProgram _figureShadow = new(graphics, "FIGURE SHADOW solid.vert", "shadow.frag");

    private ReadOnlySpan<SeenPiece> Pieces => CollectionsMarshal.AsSpan(sight.Pieces);

    public void DrawShadows()
    {
        var areCoarse = values.Shadows!.Width < (int)Shadows.Fine;
        foreach (ref readonly var seen in Pieces)
        {
            if (!seen.Piece.CastsShadow || !seen.Look.CastsShadow || seen.Look.Alpha < 0.5f) continue;
            if (!seen.IsFigure && !sight.Lighting.SceneryCastsShadows) continue;
            if (!IsInShadowRange(seen)) continue;
            Draw(seen.IsFigure ? _figureShadow : _sceneryShadow, seen with { IsSmall = areCoarse }, Blend.None);
        }
    }

    public void DrawOpaque()
    {
        var hasDense = false;
        foreach (ref readonly var seen in Pieces)
        {
            if (!seen.IsInView || seen.IsSeeThrough) continue;
            if (seen.Look.IsDense) hasDense = true;
            else DrawWithOutline(seen, Blend.None);
        }
        if (hasDense) DrawShowingThrough();
    }

    public void DrawSeeThrough()
    {
        for (var i = Pieces.Length - 1; i >= 0; i--)
        {
            ref readonly var seen = ref Pieces[i];
            if (!seen.IsInView || !seen.IsSeeThrough) continue;
            if (seen.Piece.Kind != PieceKind.Opaque)
            {
                Draw(ProgramOf(seen), seen, Blend.Alpha, writesDepth: false);
                continue;
            }
            // Its depths first, so that a fading figure doesn't show its insides.
            Draw(ProgramOf(seen), seen with { Look = seen.Look with { Alpha = 0 } }, Blend.Alpha);
            DrawWithOutline(seen, Blend.Alpha);
        }
    }

    /// <summary>
    /// Over all that is there, first the shape of what it hides of some figures, with a line round it, then those and
    /// whatever else is dense.
    /// </summary>
    private void DrawShowingThrough()
    {
        // The line is what is left of the blown-up shapes without the shapes, where the colour is faint, and without what
        // isn't hidden of them.
        DrawThrough(_lineThrough, Blend.Opacity, Vector4.Zero);
        DrawThrough(_through, Blend.Opacity, Vector4.One * (1 - HiddenOpacity));
        DrawThrough(_lineThrough, Blend.Opacity, Vector4.One, testsDepth: true);
        DrawThrough(_lineThrough, Blend.IntoGaps, null);
        foreach (ref readonly var seen in Pieces)
        {
            if (seen.IsInView && !seen.IsSeeThrough && seen.Look.IsDense) DrawWithOutline(seen, Blend.None);
        }
    }

    /// <param name="color">None for each one's own.</param>
    private void DrawThrough(SceneProgram program, Blend blend, Vector4? color, bool testsDepth = false)
    {
        foreach (ref readonly var seen in Pieces)
        {
            if (!seen.IsInView || seen.IsSeeThrough || !seen.IsFigure || seen.Look.Through.W <= 0) continue;
            if (!IsCovered(seen)) continue;
            var shape = seen with { Look = seen.Look with { Overlay = color ?? seen.Look.Through } };
            Draw(program, shape, blend, writesDepth: false, isOutline: program == _lineThrough, testsDepth);
        }
    }

    /// <summary>
    /// Whether something may stand before it. Large scenery can't be told, and seldom hides more than legs.
    /// </summary>
    private bool IsCovered(in SeenPiece seen)
    {
        var eye = sight.Camera.Transform.Position;
        foreach (ref readonly var other in Pieces)
        {
            if (!other.IsInView || other.Look.IsDense || (!other.IsFigure && other.Radius > LargeScenery)) continue;
            if (other.Distance >= seen.Distance) continue;
            // Both as seen from the eye, brought to the distance of the farther one.
            var place = eye + (other.Center - eye) * (seen.Distance / MathF.Max(other.Distance, 0.01f));
            if (Vector3.Distance(place, seen.Center) < (seen.Radius + other.Radius) / 3) return true;
        }
        return false;
    }

    private bool IsInShadowRange(in SeenPiece seen)
    {
        var place = Vector3.Abs(Vector3.Transform(seen.Center, values.ToShadow));
        return MathF.Max(place.X, place.Y) <= 1 + seen.Radius / values.ShadowRange;
    }

    // A program for each case: a driver that draws in software goes both ways of every "if".
    private SceneProgram ProgramOf(in SeenPiece seen)
    {
        if (seen is { Piece.Kind: PieceKind.Light, IsFigure: false }) return _light;
        var kind = seen.IsFigure ? "FIGURE"
            : seen.Piece.Kind == PieceKind.Water ? "WATER"
            : seen.Look.IsPlain ? "PLAIN"
            : "SCENERY";
        // The others are rare, and may first be seen in a fight: one program less to make there.
        var detail = seen.Piece.HasDetail || kind is "SCENERY" or "WATER" ? "DETAILED" : "BARE";
        var shadows = values.Shadows is null ? "NO_SHADOWS"
            : values.Shadows.Width < (int)Shadows.Fine ? "HARD_SHADOWS"
            : "SOFT_SHADOWS";
        var lamps = values.UsesLamps ? "LAMPS" : "NO_LAMPS";
        if (_lit.TryGetValue((kind, detail, shadows, lamps), out var program)) return program;
        return _lit[(kind, detail, shadows, lamps)] = new SceneProgram(
            graphics, $"{kind} solid.vert", $"{kind} {detail} {shadows} {lamps} look.glsl solid.frag", "patternPicture",
            "shadowDepths");
    }

    private void DrawWithOutline(in SeenPiece seen, Blend blend)
    {
        Draw(ProgramOf(seen), seen, blend);
        if (seen is { IsFigure: true, Look.IsWireframe: false })
            Draw(_outline, seen, blend, isOutline: true);
    }

    /// <summary>Each lamp costs at every pixel, so a piece only hears of those that reach it.</summary>
    private void GiveLamps(SceneProgram program, Shader shader, in SeenPiece seen)
    {
        Span<Vector4> lamps = stackalloc Vector4[2 * SceneValues.MostLamps];
        var count = values.FindLamps(seen.Min, seen.Max, seen.IsFigure, lamps);
        shader.Set(program.Lamps, lamps);
        shader.Set(program.LampCount, count);
    }

    private void Draw(
        SceneProgram program, in SeenPiece seen, Blend blend, bool writesDepth = true, bool isOutline = false,
        bool testsDepth = true)
    {
        var (shader, look, piece) = (program.For(values), seen.Look, seen.Piece);
        // A figure looks for shadows beyond its own body: those of a nose or a fringe would only blot its face.
        var lift = seen.IsFigure ? seen.Radius * 0.35f : SceneryLift;
        shader.Set(program.Look,
        [
            look.Overlay, look.Tint, look.Rim, look.Emission,
            new(look.Alpha, look.Grey, 0, 0), new(seen.IsMirrored ? -1 : 1, lift, 0, 0),
        ]);
        shader.Set(program.Nodes, CollectionsMarshal.AsSpan(sight.Nodes).Slice(seen.Nodes, piece.Nodes.Count * 3));
        if (shader.Textures.Length > 0)
        {
            if (values.UsesLamps) GiveLamps(program, shader, seen);
            shader.SetTexture(0, patterns);
            shader.SetTexture(1, values.Shadows ?? patterns);
        }
        var shape = seen.IsSmall && piece.Simple is { } simple ? simple : piece;
        var mesh = shape.MeshOn(graphics);
        var (first, count) = shape.IndicesOf(isOutline);
        graphics.Draw(new DrawCall
        {
            Mesh = mesh, Shader = shader, Blend = blend, First = first, Count = count,
            Cull = seen.IsMirrored != isOutline ? Cull.Front : Cull.Back,
            TestsDepth = testsDepth, WritesDepth = writesDepth, OnlyEdges = look.IsWireframe,
        });
    }
}
