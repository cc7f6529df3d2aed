using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// A connection to the X server that is held for the whole run. A virtual screen starts itself anew when its last
/// client leaves, and refuses a window that is opened just then.
/// </summary>
internal static unsafe class XDisplay
{
    public const string Library = "libX11.so.6";

    private const string Screens = "libXinerama.so.1";

    private static readonly Lazy<nint> Opened = new(() => NativeLibrary.TryLoad(Library, out _) ? XOpenDisplay(0) : 0);

    public static nint Connection => Opened.Value;
    public static bool IsReachable => Connection != 0;

    /// <summary>The window behind all others, by which the desktop is asked.</summary>
    public static nint Root => XDefaultRootWindow(Connection);

    /// <summary>
    /// Raylib tells of screens how many pixels they have, which isn't their size where the desktop enlarges everything.
    /// </summary>
    public static bool HasScreenAt(Vector2 point)
    {
        if (!NativeLibrary.TryLoad(Screens, out _)) return true;
        var screens = XineramaQueryScreens(Connection, out var count);
        if (screens is null) return true;
        var isThere = false;
        foreach (var screen in new ReadOnlySpan<Screen>(screens, count)) isThere |= screen.Has(point);
        _ = XFree(screens);
        return isThere;
    }

    /// <summary>For work that X may refuse. A refusal comes as an error, after which it would end the program.</summary>
    public static void AllowErrors(Action work)
    {
        var handler = XSetErrorHandler(&Ignore);
        work();
        _ = XSync(Connection, 0);
        XSetErrorHandler(handler);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, nint error) => 0;

    [DllImport(Library)]
    public static extern int XFree(void* data);

    [DllImport(Library)]
    private static extern nint XDefaultRootWindow(nint display);

    [DllImport(Library)]
    private static extern nint XOpenDisplay(nint name);

    [DllImport(Library)]
    private static extern delegate* unmanaged[Cdecl]<nint, nint, int> XSetErrorHandler(
        delegate* unmanaged[Cdecl]<nint, nint, int> handler);

    [DllImport(Library)]
    private static extern int XSync(nint display, int discard);

    [DllImport(Screens)]
    private static extern Screen* XineramaQueryScreens(nint display, out int count);

    private readonly record struct Screen(int Number, short X, short Y, short Width, short Height)
    {
        public bool Has(Vector2 point) =>
            point.X >= X && point.X < X + Width && point.Y >= Y && point.Y < Y + Height;
    }
}
