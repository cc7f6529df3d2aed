namespace VkoUI;

/// <summary>Tells of what a touch on its rectangle does by the names of gestures.</summary>
public sealed class BattleUIGestureRecognizer : BattleUIEventTriggerBase
{
    private readonly Dictionary<Gesture, Action<State, PointerCustomData>?> _callbacks = [];
    private State _state;

    public enum Gesture { TouchStart, Tap, Flick, FlickEnded, Swipe, SwipeEnded, LongPress, OnceLongPress }

    public enum State { Invalid, Began, Moved, Ended }

    /// <summary>Takes the place of the one before.</summary>
    public void AddGesture(Gesture gesture, Action<State, PointerCustomData>? callback)
    {
        if (Enum.IsDefined(gesture)) _callbacks[gesture] = callback;
        else _state = State.Invalid;
    }

    protected override void OnStart()
    {
        OnRisePointerDownCallback = touch => Raise(_state, touch, Gesture.TouchStart);
        OnRiseLongPressCallback = touch => Raise(State.Began, touch, Gesture.OnceLongPress, Gesture.LongPress);
        OnRiseBeginDragCallback = touch => Raise(State.Began, touch, Gesture.Flick, Gesture.Swipe);
        OnRiseDragCallback = touch => Raise(State.Moved, touch, Gesture.Flick, Gesture.Swipe);
        OnRisePointerUpCallback = touch => Raise(State.Ended, touch, IsLongPressed ? Gesture.LongPress : Gesture.Tap);
        OnRiseEndDragCallback = touch =>
        {
            if (IsFlicked) Raise(State.Ended, touch, Gesture.Flick, Gesture.FlickEnded);
            else Raise(State.Ended, touch, Gesture.Swipe, Gesture.SwipeEnded);
        };
    }

    private void Raise(State state, PointerCustomData touch, params ReadOnlySpan<Gesture> gestures)
    {
        _state = state;
        foreach (var gesture in gestures) _callbacks.GetValueOrDefault(gesture)?.Invoke(state, touch);
    }
}
