using System.Runtime.InteropServices;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// Tries whether the system makes what Raylib draws with, a context of OpenGL 3.3. Raylib itself goes on without one, and
/// crashes.
/// </summary>
internal static unsafe class GraphicsDriver
{
    // By these names X and Windows alike ask for a version, and for none of the older functions.
    private const int Major = 0x2091, Minor = 0x2092, Profile = 0x9126, Core = 1;
    private const int VersionName = 0x1F02;

    private static readonly int[] Version = [Major, 3, Minor, 3, Profile, Core, 0];

    private static readonly Lazy<Task<bool>> Trial = new(() => Task.Run(Try));

    public static bool IsFit => Trial.Value.GetAwaiter().GetResult();

    /// <summary>While the program does other things: loading the driver takes a moment, and only the first time.</summary>
    public static void Begin() => _ = Trial.Value;

    /// <summary>A function that Raylib doesn't offer. Needs an open window.</summary>
    public static nint Find(string function)
    {
        if (!OperatingSystem.IsWindows()) return glXGetProcAddressARB(function);
        // Windows may find only functions that came after version 1.1 here. Its library exports the others.
        var found = wglGetProcAddress(function);
        return IsFunction(found) ? found : NativeLibrary.GetExport(NativeLibrary.Load("opengl32.dll"), function);
    }

    /// <summary>For a function that they don't have, some drivers of Windows answer with a small number.</summary>
    private static bool IsFunction(nint found) => found is < -1 or > 3;

    /// <summary>Every Mac that runs this program has it.</summary>
    private static bool Try() => OperatingSystem.IsLinux() ? XDisplay.IsReachable && IsFitOnX()
        : !OperatingSystem.IsWindows() || IsFitOnWindows();

    private static bool IsFitOnX()
    {
        const int DoubleBuffer = 5;
        var display = XDisplay.Connection;
        int none, count;
        if (glXQueryExtension(display, &none, &none) == 0) return false;
        var formats = glXChooseFBConfig(display, XDefaultScreen(display), [DoubleBuffer, 1, 0], &count);
        if (formats is null || count == 0) return false;
        var create = (delegate* unmanaged[Cdecl]<nint, nint, nint, int, int*, nint>)
            glXGetProcAddressARB("glXCreateContextAttribsARB");
        if (create is null) return false;

        nint context = 0;
        XDisplay.AllowErrors(() =>
        {
            fixed (int* version = Version) context = create(display, formats[0], 0, 1, version);
        });
        if (context != 0) glXDestroyContext(display, context);
        _ = XDisplay.XFree(formats);
        return context != 0;
    }

    /// <summary>
    /// Only somebody who draws already may ask for a version, so there are two contexts. Whoever can't be tried, for
    /// whatever reason, gets his game.
    /// </summary>
    private static bool IsFitOnWindows()
    {
        // First of all: of a window whose format was set before, the library knows nothing.
        if (!NativeLibrary.TryLoad("opengl32.dll", out _)) return true;
        var window = CreateWindowExW(0, "STATIC", "", 0, 0, 0, 1, 1, 0, 0, 0, 0);
        var surface = GetDC(window);
        var (first, second) = ((nint)0, (nint)0);
        try
        {
            var format = PixelFormat.Usual;
            if (SetPixelFormat(surface, ChoosePixelFormat(surface, &format), &format) == 0) return true;
            first = wglCreateContext(surface);
            if (first == 0 || wglMakeCurrent(surface, first) == 0) return true;
            var create = wglGetProcAddress("wglCreateContextAttribsARB");
            if (IsFunction(create))
            {
                fixed (int* version = Version)
                    second = ((delegate* unmanaged[Stdcall]<nint, nint, int*, nint>)create)(surface, 0, version);
            }
            return second != 0 || !IsTooOld(Marshal.PtrToStringAnsi(glGetString(VersionName)));
        }
        catch (EntryPointNotFoundException)
        {
            return true;
        }
        finally
        {
            _ = wglMakeCurrent(0, 0);
            foreach (var context in new[] { first, second }) if (context != 0) _ = wglDeleteContext(context);
            _ = ReleaseDC(window, surface);
            _ = DestroyWindow(window);
        }
    }

    /// <summary>Whether a driver says so itself, as in "3.1.0 - Build 9.17.10.4229".</summary>
    internal static bool IsTooOld(string? version) =>
        version?.Split('.', ' ') is [var major, var minor, ..]
        && int.TryParse(major, out var first) && int.TryParse(minor, out var second)
        && (first, second).CompareTo((3, 3)) < 0;

    [DllImport(XDisplay.Library)]
    private static extern int XDefaultScreen(nint display);

    [DllImport("libGL.so.1")]
    private static extern int glXQueryExtension(nint display, int* errors, int* events);

    [DllImport("libGL.so.1")]
    private static extern nint* glXChooseFBConfig(nint display, int screen, int[] wishes, int* count);

    [DllImport("libGL.so.1")]
    private static extern nint glXGetProcAddressARB([MarshalAs(UnmanagedType.LPStr)] string name);

    [DllImport("libGL.so.1")]
    private static extern void glXDestroyContext(nint display, nint context);

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    private static extern nint CreateWindowExW(
        uint kind, string type, string title, uint style, int x, int y, int width, int height, nint parent, nint menu,
        nint program, nint data);

    [DllImport("user32.dll")]
    private static extern int DestroyWindow(nint window);

    [DllImport("user32.dll")]
    private static extern nint GetDC(nint window);

    [DllImport("user32.dll")]
    private static extern int ReleaseDC(nint window, nint surface);

    [DllImport("gdi32.dll")]
    private static extern int ChoosePixelFormat(nint surface, PixelFormat* wish);

    [DllImport("gdi32.dll")]
    private static extern int SetPixelFormat(nint surface, int format, PixelFormat* wish);

    [DllImport("opengl32.dll")]
    private static extern nint wglCreateContext(nint surface);

    [DllImport("opengl32.dll")]
    private static extern int wglMakeCurrent(nint surface, nint context);

    [DllImport("opengl32.dll")]
    private static extern nint wglGetProcAddress([MarshalAs(UnmanagedType.LPStr)] string name);

    [DllImport("opengl32.dll")]
    private static extern int wglDeleteContext(nint context);

    [DllImport("opengl32.dll")]
    private static extern nint glGetString(int name);

    [StructLayout(LayoutKind.Sequential, Size = 40)]
    private struct PixelFormat
    {
        private const uint DrawsToWindow = 4, DrawsByOpenGL = 32, HasDoubleBuffer = 1;

        private short _size, _version;
        private uint _flags;
        private byte _kind, _colourBits;

        public static PixelFormat Usual => new()
        {
            _size = 40, _version = 1, _flags = DrawsToWindow | DrawsByOpenGL | HasDoubleBuffer, _colourBits = 24,
        };
    }
}
