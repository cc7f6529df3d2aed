using System.Runtime.InteropServices;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// A connection to the X server that is held for the whole run. A virtual screen starts itself anew when its last
/// client leaves, and refuses a window that is opened just then.
/// </summary>
internal static class XDisplay
{
    private const string Library = "libX11.so.6";

    private static readonly Lazy<nint> Opened = new(() => NativeLibrary.TryLoad(Library, out _) ? XOpenDisplay(0) : 0);

    public static nint Connection => Opened.Value;
    public static bool IsReachable => Connection != 0;

    [DllImport(Library)]
    private static extern nint XOpenDisplay(nint name);
}
