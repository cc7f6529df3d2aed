namespace Tarnel.Engine.Raylib;

/// <summary>Keeps in mind how the open window is. Nothing is learnt from a minimised one.</summary>
internal sealed class PlaceWatch(WindowPlace before, IWatchedWindow window, TimeProvider clock)
{
    // A window gets its size and its state one after the other, and is neither before nor after in between.
    private static readonly TimeSpan Lasting = TimeSpan.FromSeconds(0.5);

    private WindowPlace _place = before;
    private (Vector2 Size, bool IsMaximized) _seen;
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

    private bool Lasts => clock.GetElapsedTime(_since) > Lasting;

    /// <summary>What was seen before the desktop was asked says nothing of the time after it.</summary>
    public void NoteSwitch() => (_hasSwitched, _since, _isKnown) = (true, clock.GetTimestamp(), false);

    /// <summary>To be called for each picture.</summary>
    public void Follow()
    {
        if (window.State is not { } seen) return;
        if (seen != _seen) (_seen, _since, _isKnown) = (seen, clock.GetTimestamp(), false);
        else if (!_isKnown && Lasts)
        {
            var hadOwnSize = _place.HasOwnSize;
            Look();
            // Desktops give it back where it was, even if that screen has gone since.
            if (!hadOwnSize && _place.HasOwnSize && window.IsAstray) window.BringBack(_place.Size);
            // The window moved below a mouse that stood still.
            if (_hasSwitched) window.TellMouse();
            _hasSwitched = false;
        }
    }

    private void Look()
    {
        if (_isKnown || window.State is null) return;
        var fillsScreen = window.FillsScreen;
        if (_hasSwitched && !Lasts)
        {
            _place = _place with { FillsScreen = fillsScreen };
            return;
        }
        _isKnown = true;
        _place = _place.Then(_seen.Size, _seen.IsMaximized, fillsScreen);
    }
}
