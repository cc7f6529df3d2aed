using System.Diagnostics;
using Tarnel.Engine;
using Tmds.DBus.Protocol;

namespace Tarnel.Desktop;

/// <summary>Asks the services that desktops share, over the session's bus.</summary>
internal sealed class LinuxDesktop : SystemDesktop
{
    private DBusConnection? _awake;

    public override void Notify(string title, string text) => NotifyAsync(title, text).Forget("Notifying");

    /// <summary>By the first of the usual programs for it that this desktop has, and that doesn't refuse.</summary>
    public override void Warn(string title, string text)
    {
        string[] screens = ["DISPLAY", "WAYLAND_DISPLAY"];
        if (screens.All(screen => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(screen)))) return;
        string[] options = ["--error", "--no-markup", "--title", title, "--text", text];
        ProcessStartInfo[] ways =
        [
            new("zenity", options),
            // It takes no letters that the user's locale doesn't know.
            new("zenity", options) { Environment = { ["LC_ALL"] = "C.UTF-8" } },
            new("kdialog", ["--title", title, "--error", text]),
            new("xmessage", ["-center", $"{title}\n\n{text}"]),
        ];
        _ = ways.Any(HasShown);
    }

    /// <summary>The request holds as long as its connection.</summary>
    protected override void KeepAwake(bool isNeeded)
    {
        _awake?.Dispose();
        _awake = isNeeded ? Connect() : null;
        if (_awake is { } bus) InhibitAsync(bus).Forget("Keeping the screen on");
    }

    private static bool HasShown(ProcessStartInfo way)
    {
        using var process = Start(way);
        process?.WaitForExit();
        // 0 for its button and 1 for the cross of its window: either way the player has seen it.
        return process?.ExitCode is 0 or 1;
    }

    private static DBusConnection? Connect() =>
        DBusAddress.Session is { Length: > 0 } address ? new DBusConnection(address) : null;

    private static async Task NotifyAsync(string title, string text)
    {
        using var bus = Connect();
        if (bus is not null) await AskAsync(bus, Write);

        MessageBuffer Write()
        {
            using var call = bus.GetMessageWriter();
            const string Service = "org.freedesktop.Notifications";
            call.WriteMethodCallHeader(Service, "/org/freedesktop/Notifications", Service, "Notify", "susssasa{sv}i");
            call.WriteString(Application.Title);
            call.WriteUInt32(0);
            call.WriteString("");
            call.WriteString(title);
            call.WriteString(text);
            call.WriteArray(Array.Empty<string>());
            call.WriteDictionary(new Dictionary<string, VariantValue>());
            call.WriteInt32(-1);
            return call.CreateMessage();
        }
    }

    private static Task InhibitAsync(DBusConnection bus)
    {
        return AskAsync(bus, Write);

        MessageBuffer Write()
        {
            using var call = bus.GetMessageWriter();
            const string Service = "org.freedesktop.ScreenSaver";
            call.WriteMethodCallHeader(Service, "/org/freedesktop/ScreenSaver", Service, "Inhibit", "ss");
            call.WriteString(Application.Title);
            call.WriteString("The game plays by itself");
            return call.CreateMessage();
        }
    }

    private static async Task AskAsync(DBusConnection bus, Func<MessageBuffer> write)
    {
        try
        {
            await bus.ConnectAsync();
            await bus.CallMethodAsync(write());
        }
        catch (Exception e) when (e is DBusExceptionBase or IOException or ObjectDisposedException)
        {
            Log.Debug($"The desktop doesn't answer: {e.Message}");
        }
    }
}
