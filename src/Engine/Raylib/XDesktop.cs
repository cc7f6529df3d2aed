using System.Runtime.InteropServices;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// Asks the desktop for the whole screen. Raylib only makes the window as large: some desktops leave their bars in front of
/// it then, and others never give it back.
/// </summary>
internal static unsafe class XDesktop
{
    private const string State = "_NET_WM_STATE", FullScreen = State + "_FULLSCREEN";

    /// <summary>Whether there is one to ask. A bare X server only shows windows.</summary>
    public static bool IsThere => Read(XDisplay.Root, "_NET_SUPPORTING_WM_CHECK") is not [];

    /// <summary>
    /// Sizes can't tell that: a desktop that enlarges everything is larger than its screen says, and a maximised window may
    /// have no frame.
    /// </summary>
    public static bool IsFullScreen
    {
        get
        {
            var isFull = false;
            AskOfWindow(own => isFull = Read(own, State).Contains(Atom(FullScreen)));
            return isFull;
        }
    }

    /// <summary>False where the desktop doesn't know the program's window.</summary>
    public static bool SwitchFullScreen() => AskOfWindow(Switch);

    private static bool AskOfWindow(Action<nint> ask)
    {
        nint own = 0;
        // Others may close their windows while these are looked through.
        XDisplay.AllowErrors(() =>
        {
            own = Array.Find(
                Read(XDisplay.Root, "_NET_CLIENT_LIST"),
                window => Read(window, "_NET_WM_PID") is [var process] && process == Environment.ProcessId);
            if (own != 0) ask(own);
        });
        return own != 0;
    }

    private static void Switch(nint window)
    {
        const int ClientMessage = 33, ToTheOther = 2, FromProgram = 1;
        const nint ToDesktop = 1 << 19 | 1 << 20;
        var message = new Message
        {
            Type = ClientMessage, Window = window, Name = Atom(State), Format = 32,
            First = ToTheOther, Second = Atom(FullScreen), Fourth = FromProgram,
        };
        _ = XSendEvent(XDisplay.Connection, XDisplay.Root, 0, ToDesktop, &message);
    }

    /// <summary>A property that holds numbers; empty where the window has none.</summary>
    private static nint[] Read(nint window, string name)
    {
        nint type, count, left;
        int format;
        nint* values = null;
        const int Most = 10_000;
        _ = XGetWindowProperty(
            XDisplay.Connection, window, Atom(name), 0, Most, 0, 0, &type, &format, &count, &left, &values);
        if (values is null) return [];
        nint[] read = format == 32 ? [.. new ReadOnlySpan<nint>(values, (int)count)] : [];
        _ = XDisplay.XFree(values);
        return read;
    }

    private static nint Atom(string name) => XInternAtom(XDisplay.Connection, name, 0);

    [DllImport(XDisplay.Library)]
    private static extern nint XInternAtom(nint display, [MarshalAs(UnmanagedType.LPStr)] string name, int onlyKnown);

    [DllImport(XDisplay.Library)]
    private static extern int XGetWindowProperty(
        nint display, nint window, nint name, nint offset, nint length, int delete, nint wanted, nint* type, int* format,
        nint* count, nint* left, nint** values);

    [DllImport(XDisplay.Library)]
    private static extern int XSendEvent(nint display, nint window, int propagate, nint mask, Message* message);

    /// <summary>X reads as much as its largest event has.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct Message
    {
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display, Window, Name;
        public int Format;
        public nint First, Second, Third, Fourth;
    }
}
