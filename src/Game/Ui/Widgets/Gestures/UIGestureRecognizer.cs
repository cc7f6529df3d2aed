namespace VkoUI;

/// <summary>Hands the steps of the gestures on its element to one callback for each kind of gesture.</summary>
public sealed class UIGestureRecognizer : UIGestureCore
{
    private GestureCallback? _tap;
    private GestureCallback? _swipe;
    private GestureCallback? _pinch;

    public delegate void GestureCallback(State state, UIGestureData data);

    /// <summary>Long presses come with Tap and flicks with Swipe; nothing can be registered for them alone.</summary>
    public enum Gesture { Tap, Flick, Swipe, LongPress, Pinch }

    /// <summary>A finished swipe or flick is MoveEnded, with isSwiped or isFlicked.</summary>
    public enum State
    {
        Invalid, TouchBegan, TouchEnded, MoveBegan, Move, MoveEnded, Swiped, Flicked, LongPressed, Exit,
    }

    /// <summary>Replaces the callback that the element had for that gesture.</summary>
    public static UIGestureData AddGesture(Gesture gesture, GestureCallback callback, SceneObject target)
    {
        var recognizer = target.GetOrAdd<UIGestureRecognizer>();
        recognizer.Register(gesture, callback);
        return recognizer.data;
    }

    public static void RemoveGesture(SceneObject target, Gesture gesture) =>
        target.Get<UIGestureRecognizer>()?.Register(gesture, null);

    public static void RemoveGestureByTarget(SceneObject target)
    {
        if (target.Get<UIGestureRecognizer>() is { } found) found._tap = found._swipe = found._pinch = null;
    }

    /// <summary>An element that only waits for taps leaves drags to the list around it.</summary>
    public override bool TakesDrag(PointerEvent e) =>
        (_swipe ?? _pinch) is not null && UIGestureData.IsSwipe(e, data.target, data.swipeLength);

    protected override void Rise(State state)
    {
        if (state is not (State.MoveBegan or State.Move or State.MoveEnded)) _tap?.Invoke(state, data);
        if (state is State.LongPressed) return;
        _swipe?.Invoke(state, data);
        _pinch?.Invoke(state, data);
    }

    private void Register(Gesture gesture, GestureCallback? callback)
    {
        switch (gesture)
        {
            case Gesture.Tap: _tap = callback; break;
            case Gesture.Swipe: _swipe = callback; break;
            case Gesture.Pinch: _pinch = callback; break;
        }
    }
}
