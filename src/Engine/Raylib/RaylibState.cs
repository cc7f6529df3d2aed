/*
 * Remembers the scissor, blending, culling, wire mode and depth settings last sent to the card,
 * and returns early when the same is asked for again. This holds only while all changes go through
 * here; after others have drawn, Forget must be called, or a needed change could be skipped.
 */
using Raylib_cs;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Raylib;

/// <summary>Switches of the graphics card, touched only when they change.</summary>
internal sealed class RaylibState
{
    private const int Zero = 0, One = 1, OneMinusSourceAlpha = 0x0303, DestinationAlpha = 0x0304,
        OneMinusDestinationAlpha = 0x0305, DestinationColor = 0x0306, Add = 0x8006;
    /// <summary>
    /// These are rlgl's own numbers for the faces, while the blend constants above are OpenGL's.
    /// </summary>
    private const int FrontFace = 0, BackFace = 1;

    /// <summary>
    /// Null means unknown for blending, culling and depth, so that the next call goes through. For
    /// the scissor it means that there is none.
    /// </summary>
    private PixelArea? _scissor;
    private Blend? _blend;
    private Cull? _cull;
    private (bool Test, bool Write)? _depth;
    private bool _onlyEdges;

    /// <summary>To be called when Raylib itself may have drawn.</summary>
    public void Forget()
    {
        // Really switched off, because Scissor(null) returns early once the field is null.
        Rlgl.DisableScissorTest();
        Edges(false);
        (_scissor, _blend, _cull, _depth) = (null, null, null, null);
    }

    public void Scissor(PixelArea? area)
    {
        if (area == _scissor) return;
        if (area is not { } inside)
        {
            Rlgl.DisableScissorTest();
        }
        else
        {
            // From one area to another the test is already on, and only the rectangle moves.
            if (_scissor is null) Rlgl.EnableScissorTest();
            Rlgl.Scissor(inside.X, inside.Y, inside.Width, inside.Height);
        }
        _scissor = area;
    }

    public void Blend(Blend blend)
    {
        if (blend == _blend) return;
        // Raylib remembers the mode of an earlier window, and would take it for set in this one.
        if (_blend is null) Rlgl.SetBlendMode(BlendMode.Alpha);
        _blend = blend;
        if (blend == Graphics.Blend.None)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        // Colours count as already multiplied by their opacity. By default, 0.5 at opacity 0.5
        // over 1 gives 0.5 + 1 * (1 - 0.5) = 1. Multiply turns 0.8 under 0.25 at opacity 0.5 into
        // 0.8 * 0.25 + 0.8 * 0.5 = 0.6. Opacity keeps the colour below and replaces its alpha;
        // IntoGaps shows the new colour only as far as the alpha below falls short of 1.
        var (source, destination, opacity) = blend switch
        {
            Graphics.Blend.Multiply => (DestinationColor, OneMinusSourceAlpha, OneMinusSourceAlpha),
            Graphics.Blend.Opacity => (Zero, One, Zero),
            Graphics.Blend.IntoGaps => (OneMinusDestinationAlpha, DestinationAlpha, Zero),
            _ => (One, OneMinusSourceAlpha, OneMinusSourceAlpha),
        };
        // This only stores the factors; setting the mode afterwards sends them to the card.
        Rlgl.SetBlendFactorsSeparate(source, destination, One, opacity, Add, Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    public void Cull(Cull cull)
    {
        if (cull == _cull) return;
        _cull = cull;
        if (cull == Graphics.Cull.None)
        {
            Rlgl.DisableBackfaceCulling();
            return;
        }
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(cull == Graphics.Cull.Back ? BackFace : FrontFace);
    }

    public void Edges(bool isOnly)
    {
        if (isOnly == _onlyEdges) return;
        _onlyEdges = isOnly;
        if (isOnly) Rlgl.EnableWireMode();
        else Rlgl.DisableWireMode();
    }

    public void Depth(bool test, bool write)
    {
        // Test and write are compared as a pair, so a change in either sends both.
        if (_depth == (test, write)) return;
        _depth = (test, write);
        // The card writes depths only where it tests them too.
        if (test || write) Rlgl.EnableDepthTest();
        else Rlgl.DisableDepthTest();
        if (write) Rlgl.EnableDepthMask();
        else Rlgl.DisableDepthMask();
    }
}
