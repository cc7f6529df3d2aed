using State = VkoUI.UIGestureRecognizer.State;

namespace VkoUI;

public abstract partial class UIDynamicCircularCarousel<TData, TItem> : IScroll
{
    /// <summary>Units of a drag for one degree, and how many more it takes a whole step beyond an end.</summary>
    private const float SWIPE_THRESHOLD = 5, SWIPE_MAX_THRESHOLD = 500;

    private const float MostDegreesBeyond = 15;

    private Action? _onRotateStart, _onRotate, _onRotateEnd;
    private Action<SceneObject?>? _onTouchEnd;
    private float _touchStart;
    private float _lastTouch;

    /// <summary>Whether a flick turns one step however long it is.</summary>
    [Field] public bool LimitedRotateCount { get; set; }

    [Spare] public void SetOnRotateStart(Action? action) => _onRotateStart = action;
    public void SetOnRotate(Action? action) => _onRotate = action;

    /// <summary>For the end of a drag. While it runs, the rotation is the one that the ring will rest at.</summary>
    public void SetOnRotateEnd(Action? action) => _onRotateEnd = action;

    /// <summary>For a tap while it rests, with what was tapped.</summary>
    public void SetOnTouchEnd(Action<SceneObject?>? action) => _onTouchEnd = action;

    /// <summary>Within a list the wheel belongs to the list.</summary>
    public void OnScroll(PointerEvent e)
    {
        if (Object.Parent?.GetAbove<ScrollArea>() is { } outer)
        {
            outer.OnScroll(e);
            return;
        }
        var index = Existing(focusedIndex + Math.Sign(e.Scroll.X - e.Scroll.Y));
        if (index == focusedIndex) return;
        _onRotateStart?.Invoke();
        Release(index);
    }

    private void ListenToGestures() =>
        UISwipeRecognizer.AddEvent(Object.Rect, new UISwipeRecognizer.SwipeData(), OnGesture);

    private void OnGesture(State state, UIGestureData gesture)
    {
        var x = gesture.touchData.localPostition.X;
        switch (state)
        {
            case State.TouchBegan:
                _touchStart = _lastTouch = x;
                _onRotateStart?.Invoke();
                break;
            case State.TouchEnded when !isPlayingTween:
                _onTouchEnd?.Invoke(gesture.touchData.origin.Over);
                break;
            case State.Move:
                Pull(x - _lastTouch);
                _lastTouch = x;
                break;
            case State.MoveEnded:
                Release(rotationIndex + padding - (gesture.isFlicked ? StepsOfFlick(x - _touchStart) : 0));
                break;
        }
    }

    private void Pull(float distance)
    {
        _turn.End();
        var beyond = Math.Abs(rotationAngle - Math.Clamp(rotationAngle, FirstAngle, LastAngle)) / perAngle;
        var angle = rotationAngle - distance / (SWIPE_THRESHOLD + SWIPE_MAX_THRESHOLD * beyond * (2 - beyond));
        Rotate(Math.Clamp(angle, FirstAngle - MostDegreesBeyond, LastAngle + MostDegreesBeyond));
        _onRotate?.Invoke();
    }

    private int StepsOfFlick(float travel) =>
        LimitedRotateCount ? Math.Sign(travel) : (int)MathF.Round(travel / perAngle);

    private void Release(int index)
    {
        var present = rotationAngle;
        (rotationAngle, focusedIndex) = (AngleOf(index), Existing(index));
        _onRotateEnd?.Invoke();
        rotationAngle = present;
        OnRotateEnd(focusedIndex);
    }
}
