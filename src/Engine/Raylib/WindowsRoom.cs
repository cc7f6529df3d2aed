/*
 * Works out where the window's picture may lie by taking the free area of its screen and leaving
 * out the frame, measured as the difference between the window's outer and inner rectangles. Find
 * asks Windows anew at each call, so an answer holds only for the present screen and frame.
 * HasScreenAt needs no window, but doesn't check the system itself, so call it only on Windows.
 */
using System.Runtime.InteropServices;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// Where on Windows the picture of the open window has room: on its screen, beside the task bar and inside the window's
/// frame.
/// </summary>
internal readonly unsafe record struct WindowsRoom(Vector2 Corner, Vector2 Size)
{
    /// <summary>Null on other systems, whose desktops fit windows in themselves.</summary>
    public static WindowsRoom? Find()
    {
        if (!OperatingSystem.IsWindows()) return null;
        const uint Nearest = 2;
        var window = (nint)Lib.GetWindowHandle();
        // Windows goes by this length to tell which structure it gets, so it must be set before
        // the call.
        var screen = new ScreenInfo { Length = sizeof(ScreenInfo) };
        Box framed, picture;
        if (GetMonitorInfoW(MonitorFromWindow(window, Nearest), &screen) == 0) return null;
        _ = GetWindowRect(window, &framed);
        _ = GetClientRect(window, &picture);
        // The client rectangle starts at 0, 0, so the picture's place on the screen comes from
        // Raylib; the difference is the frame's left and top thickness.
        var before = Lib.GetWindowPosition() - framed.Corner;
        // An outer size of 816 by 639 around a picture of 800 by 600 turns 1920 by 1040 free into
        // 1904 by 1001.
        return new(screen.Free.Corner + before, screen.Free.Size - (framed.Size - picture.Size));
    }

    public static bool HasScreenAt(Vector2 point) => MonitorFromPoint(new Point((int)point.X, (int)point.Y), 0) != 0;

    [DllImport("user32.dll")]
    private static extern nint MonitorFromPoint(Point point, uint otherwise);

    [DllImport("user32.dll")]
    private static extern nint MonitorFromWindow(nint window, uint otherwise);

    [DllImport("user32.dll")]
    private static extern int GetMonitorInfoW(nint monitor, ScreenInfo* info);

    [DllImport("user32.dll")]
    private static extern int GetWindowRect(nint window, Box* box);

    [DllImport("user32.dll")]
    private static extern int GetClientRect(nint window, Box* box);

    private readonly record struct Point(int X, int Y);

    [StructLayout(LayoutKind.Sequential)]
    private struct Box
    {
        private int _left, _top, _right, _bottom;

        public readonly Vector2 Corner => new(_left, _top);
        public readonly Vector2 Size => new(_right - _left, _bottom - _top);
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct ScreenInfo
    {
        public int Length;
        public Box Whole, Free;
        public uint Flags;
    }
}
