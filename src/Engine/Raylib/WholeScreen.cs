using Raylib_cs;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>Has the open window fill its screen, and gives it back where it was.</summary>
internal sealed class WholeScreen
{
    private bool _wasMaximized;

    /// <summary>On a Mac, windows have a button of the system's for it.</summary>
    public static bool HasKeys => !OperatingSystem.IsMacOS();

    public static bool IsFilled
    {
        get
        {
            if (OperatingSystem.IsLinux() && XDesktop.IsThere) return XDesktop.IsFullScreen;
            // On a Mac, the strip on both sides of the camera stays free. Title and menu of a window take more.
            var strip = OperatingSystem.IsMacOS() ? 45 : 0;
            var monitor = Lib.GetCurrentMonitor();
            var free = Lib.GetMonitorHeight(monitor) - Lib.GetScreenHeight();
            return Lib.GetScreenWidth() == Lib.GetMonitorWidth(monitor) && free >= 0 && free <= strip;
        }
    }

    /// <summary>For a window that has only just opened, and which the desktop may not know yet.</summary>
    public void Begin()
    {
        if (!HasKeys) return;
        for (var tries = 0; tries < 20 && !Switch(); tries++) Lib.WaitTime(0.01);
    }

    public bool Switch()
    {
        if (OperatingSystem.IsLinux() && XDesktop.IsThere) return XDesktop.SwitchFullScreen();
        var fills = !Lib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        if (fills)
        {
            // Windows leaves the task bar in front of a window that is maximised.
            _wasMaximized = Lib.IsWindowMaximized();
            if (_wasMaximized) Lib.RestoreWindow();
        }
        Lib.ToggleBorderlessWindowed();
        // Raylib would keep it in front of all that the player changes to.
        if (fills) Lib.ClearWindowState(ConfigFlags.TopmostWindow);
        else if (_wasMaximized) Lib.MaximizeWindow();
        return true;
    }
}
