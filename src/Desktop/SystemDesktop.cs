/*
 * Shows notices and warnings and keeps the machine awake by whatever means the running system
 * offers. Create picks the subclass, and a system that is neither Windows nor macOS gets
 * LinuxDesktop. The base class holds the wished state and passes on only its changes, so KeepAwake
 * is called with true and false in turn, beginning with true. MacDesktop works through child
 * processes, while WindowsDesktop uses a script for notices and system calls for the rest.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarnel.Desktop;

/// <summary>The desktop of this system, by what each has for it.</summary>
internal abstract class SystemDesktop : IDesktop, IDisposable
{
    private bool _keepsAwake;

    public bool KeepsAwake
    {
        set
        {
            // The new state is stored before KeepAwake runs, so setting true twice starts the work
            // only once.
            if (value != _keepsAwake) KeepAwake(_keepsAwake = value);
        }
    }

    public static SystemDesktop Create() => OperatingSystem.IsWindows() ? new WindowsDesktop()
        : OperatingSystem.IsMacOS() ? new MacDesktop()
        : new LinuxDesktop();

    public abstract void Notify(string title, string text);

    /// <summary>In a window of the system's own, until the player closes it: the game has none to say it in.</summary>
    public abstract void Warn(string title, string text);

    /// <summary>
    /// Goes through the property, so it does nothing when the system isn't being kept awake, and
    /// may be called again.
    /// </summary>
    public void Dispose() => KeepsAwake = false;

    protected abstract void KeepAwake(bool isNeeded);

    /// <summary>Null where there is no such command.</summary>
    protected static Process? Start(ProcessStartInfo command)
    {
        // Process.Start throws Win32Exception when the program can't be found or run. Other
        // exceptions still reach the caller.
        try
        {
            return Process.Start(command);
        }
        catch (Win32Exception)
        {
            return null;
        }
    }
}

internal sealed class MacDesktop : SystemDesktop
{
    /// <summary>
    /// Title and text arrive as arguments of the script, so quotes in them need no escaping.
    /// </summary>
    private const string Script =
        "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";

    private Process? _awake;

    /// <summary>
    /// Dispose only lets go of the handle; the command itself runs on.
    /// </summary>
    public override void Notify(string title, string text) =>
        Start(new ProcessStartInfo("osascript", ["-e", Script, title, text]))?.Dispose();

    public override void Warn(string title, string text)
    {
        // Hides the field of the same name within this method.
        const string Script = "on run argv\ndisplay alert (item 1 of argv) message (item 2 of argv) as critical\nend run";
        using var alert = Start(new ProcessStartInfo("osascript", ["-e", Script, title, text]));
        // Blocks the calling thread until the alert is closed. If the command didn't start, this
        // returns at once.
        alert?.WaitForExit();
    }

    protected override void KeepAwake(bool isNeeded)
    {
        if (isNeeded)
        {
            // It ends with the game, also where that is killed.
            _awake = Start(new ProcessStartInfo("caffeinate", ["-d", "-i", "-w", $"{Environment.ProcessId}"]));
            return;
        }
        // The process is null if the command couldn't be started, and then there is nothing to
        // end.
        _awake?.Kill();
        _awake?.Dispose();
        _awake = null;
    }
}

internal sealed partial class WindowsDesktop : SystemDesktop
{
    /// <summary>
    /// Continuous makes the flags beside it last until the next call. Passed alone, it takes them
    /// back.
    /// </summary>
    private const uint Continuous = 0x80000000, SystemRequired = 1, DisplayRequired = 2;
    private const uint ErrorIcon = 0x10, InFront = 0x10000;

    /// <summary>
    /// Title and text are read from the environment of the new process, which Notify fills. A toast
    /// needs the identity of an app, and here it is that of PowerShell.
    /// </summary>
    private const string Script =
        """
        $manager = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $toast = $manager::GetTemplateContent(2)
        $lines = $toast.GetElementsByTagName('text')
        $null = $lines[0].AppendChild($toast.CreateTextNode($env:NOTICE_TITLE))
        $null = $lines[1].AppendChild($toast.CreateTextNode($env:NOTICE_TEXT))
        $shell = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
        $manager::CreateToastNotifier($shell).Show($toast)
        """;

    public override void Notify(string title, string text) =>
        Start(new ProcessStartInfo("powershell", ["-NoProfile", "-NonInteractive", "-Command", Script])
        {
            CreateNoWindow = true,
            // No text becomes part of the script.
            Environment = { ["NOTICE_TITLE"] = title, ["NOTICE_TEXT"] = text },
        })?.Dispose();

    /// <summary>
    /// The function takes the text before the title, the other way round from Warn. It returns when
    /// the box is closed.
    /// </summary>
    public override void Warn(string title, string text) => MessageBoxW(0, text, title, ErrorIcon | InFront);
    public static void Tell(string text) => MessageBoxW(0, text, Application.Title, InFront);

    protected override void KeepAwake(bool isNeeded) =>
        SetThreadExecutionState(isNeeded ? Continuous | SystemRequired | DisplayRequired : Continuous);

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("user32.dll", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
