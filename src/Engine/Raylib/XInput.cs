using System.Runtime.InteropServices;

namespace Tarnel.Engine.Raylib;

/// <summary>What X doesn't tell a window of mouse and keys by itself.</summary>
internal static unsafe class XInput
{
    /// <summary>Also while the desktop has the keyboard.</summary>
    public static bool IsAltHeld
    {
        get
        {
            const uint Alt = 1 << 3;
            var (display, none, place, held) = (XDisplay.Connection, (nint)0, 0, 0u);
            _ = XQueryPointer(
                display, XDisplay.Root, &none, &none, &place, &place, &place, &place, &held);
            return (held & Alt) != 0;
        }
    }

    /// <summary>
    /// Has the window told where in it the mouse is. Otherwise it only hears of that when the mouse moves, and not when it
    /// moves itself.
    /// </summary>
    public static void TellMouse()
    {
        _ = XWarpPointer(XDisplay.Connection, 0, 0, 0, 0, 0, 0, moveX: 0, moveY: 0);
        _ = XFlush(XDisplay.Connection);
    }

    [DllImport(XDisplay.Library)]
    private static extern int XQueryPointer(
        nint display, nint window, nint* root, nint* child, int* rootX, int* rootY, int* x, int* y, uint* held);

    [DllImport(XDisplay.Library)]
    private static extern int XWarpPointer(
        nint display, nint from, nint to, int x, int y, uint width, uint height, int moveX, int moveY);

    [DllImport(XDisplay.Library)]
    private static extern int XFlush(nint display);
}
