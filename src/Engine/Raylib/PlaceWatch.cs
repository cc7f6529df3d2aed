using System.Diagnostics;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>Keeps in mind how the open window is. Nothing is learnt from a minimised one.</summary>
internal sealed class PlaceWatch(WindowPlace before)
{
    // A window gets its size and its state one after the other, and is neither before nor after in between.
    private static readonly TimeSpan Lasting = TimeSpan.FromSeconds(0.5);

    private WindowPlace _place = before;
    private (int Width, int Height, bool IsMaximized) _seen;
    private long _since;

    // Until the first picture, nothing has been seen that could be learnt.
    private bool _isKnown = true;
    private bool _hasSwitched = before.FillsScreen;

    public WindowPlace Now
    {
        get
        {
            Look();
            return _place;
        }
    }

    /// <summary>The window moves below a mouse that stands still.</summary>
    public void NoteSwitch() => _hasSwitched = true;

    /// <summary>To be called for each picture.</summary>
    public void Follow()
    {
        if (Lib.IsWindowMinimized()) return;
        var seen = (Lib.GetScreenWidth(), Lib.GetScreenHeight(), (bool)Lib.IsWindowMaximized());
        if (seen != _seen) (_seen, _since, _isKnown) = (seen, Stopwatch.GetTimestamp(), false);
        else if (!_isKnown && Stopwatch.GetElapsedTime(_since) > Lasting)
        {
            Look();
            if (_hasSwitched && OperatingSystem.IsLinux()) XInput.TellMouse();
            _hasSwitched = false;
        }
    }

    private void Look()
    {
        if (_isKnown || Lib.IsWindowMinimized()) return;
        _isKnown = true;
        var size = new Vector2(_seen.Width, _seen.Height) / ScreenRoom.FindScale();
        _place = _place.Then(size, _seen.IsMaximized, WholeScreen.IsFilled);
    }
}
