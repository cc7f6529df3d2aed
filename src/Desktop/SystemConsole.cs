using System.Runtime.InteropServices;

namespace Tarnel.Desktop;

/// <summary>
/// Answers who has started the program by its command line. On Windows a game has no console: then it speaks on the one
/// that it was started from, or else in a box.
/// </summary>
internal static partial class SystemConsole
{
    private const uint OfParent = uint.MaxValue;
    private const int Output = -11;

    /// <summary>May wait until the player has closed the box.</summary>
    /// <param name="usual">Where there is one.</param>
    public static void Tell(TextWriter usual, string text)
    {
        if (!OperatingSystem.IsWindows() || Console.OpenStandardOutput() != Stream.Null) usual.WriteLine(text);
        else if (!TellParent($"\n{text}\n")) WindowsDesktop.Tell(text);
    }

    /// <summary>It is let go at once, or closing it would end the game.</summary>
    private static bool TellParent(string text)
    {
        if (!AttachConsole(OfParent)) return false;
        var isTold = WriteConsoleW(GetStdHandle(Output), text, (uint)text.Length, out _, 0);
        FreeConsole();
        return isTold;
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(uint process);

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool FreeConsole();

    [LibraryImport("kernel32.dll")]
    private static partial nint GetStdHandle(int which);

    [LibraryImport("kernel32.dll", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool WriteConsoleW(nint console, string text, uint length, out uint written, nint none);
}
