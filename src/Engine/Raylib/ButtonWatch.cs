using Raylib_cs;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// Notices a click that begins and ends between two pictures, as a tap on a touchpad does. Raylib only keeps whether a
/// button is down, but each press also ends its current gesture; so one that no mouse can make is planted as a seal.
/// </summary>
internal sealed class ButtonWatch
{
    private const Gesture Seal = Gesture.PinchOut;
    private const uint GestureEvent = 17;

    private bool _isSealed;

    /// <summary>Whether any button went down or up since the last call.</summary>
    public unsafe bool WereUsed()
    {
        if (Lib.GetGestureDetected() == Seal) return false;
        var isBroken = _isSealed;
        var seal = new AutomationEvent { Type = GestureEvent };
        seal.Params[0] = (int)Seal;
        Lib.PlayAutomationEvent(seal);
        _isSealed = Lib.GetGestureDetected() == Seal;
        return isBroken;
    }
}
