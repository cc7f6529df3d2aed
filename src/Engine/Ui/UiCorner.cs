using System.Runtime.InteropServices;

namespace Tarnel.Engine.Ui;

/// <summary>A corner as the graphics card gets it: in pixels, its colour with the opacity multiplied in.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct UiCorner
{
    public Vector2 Position;
    public Vector2 Uv;
    public uint Color;

    /// <summary>Multiplies opacity into a colour, after lowering it.</summary>
    /// <param name="alpha">From 0 to 256.</param>
    public static uint Premultiply(uint color, uint alpha)
    {
        var opacity = (color >> 24) * alpha >> 8;
        if (opacity == 255) return color;
        return Part(color) | Part(color >> 8) << 8 | Part(color >> 16) << 16 | opacity << 24;

        uint Part(uint part) => ((part & 0xFF) * opacity + 127) / 255;
    }
}
