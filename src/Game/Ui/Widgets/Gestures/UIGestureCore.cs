using static VkoUI.UIGestureData;
using State = VkoUI.UIGestureRecognizer.State;

namespace VkoUI;

/// <summary>Follows the presses on its element and turns them into the steps of a gesture.</summary>
public abstract class UIGestureCore : Component,
    IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>No drag is recognised as a swipe sooner after its press.</summary>
    public const float SWIPE_ALLOWED_TIME = 0.2f;

    private Tween _longPress;
    private Vector2 _pressPlace;
    private double _pressedTime;
    private int _pointer;

    public enum Phase { None, Began, Ended, Enter, Cancelled, DragBegan, Dragged, DragEnded }

    public Phase TouchPhase { get; private set; } = Phase.Ended;

    public UIGestureData data => field ??= new UIGestureData(Object.Rect);

    private double SincePress => World.Clock.Time - _pressedTime;

    [Spare] public static UIGestureData? GetGestureData(SceneObject target) => target.Get<UIGestureCore>()?.data;

    public static float GetDegree(Vector2 point, Vector2 point2)
    {
        var line = point2 - point;
        var degrees = MathF.Abs(MathF.Floor(MathF.Atan2(line.Y, line.X) * 57.29578f));
        return degrees > 90 ? 180 - degrees : degrees;
    }

    public abstract bool TakesDrag(PointerEvent e);

    public void OnPointerDown(PointerEvent e)
    {
        // A second finger doesn't take the gesture from the first.
        if (data.isDown && e.Id != _pointer) return;
        Press(e);
        if (data.longpressSec > 0) _longPress = World.Tweens.Call(this, data.longpressSec, LongPress);
        Rise(State.TouchBegan);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!IsPress(e)) return;
        _longPress.End();
        if (e.IsDragging && !e.IsCancelled) return;

        var wasTap = TouchPhase == Phase.Began;
        Follow(e);
        (data.isDown, data.isExit, TouchPhase) = (false, data.isExit || e.IsCancelled, Phase.Ended);
        // A press that something else took over, such as a list that scrolls, was no tap.
        if (wasTap) Rise(e.IsCancelled ? State.Exit : State.TouchEnded);
    }

    public void OnPointerEnter(PointerEvent e)
    {
        if (IsPress(e)) data.isExit = false;
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (!IsPress(e)) return;
        _longPress.End();
        Follow(e);
        (data.touchData.distance, data.isExit, TouchPhase) = (default, true, Phase.Cancelled);
        Rise(State.Exit);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        // The press may have gone to a button on the element.
        if (!data.isDown)
        {
            Press(e);
            Rise(State.TouchBegan);
        }
        if (!IsPress(e)) return;
        Follow(e);
        TouchPhase = Phase.DragBegan;
        Rise(State.MoveBegan);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsPress(e)) return;
        _longPress.End();
        ref var touch = ref data.touchData;
        touch.distance = Follow(e);
        (touch.horizontal, touch.vertical) = DirectionsOf(e.Delta);
        (touch.anchorHorizontal, touch.anchorVertical) = DirectionsOf(touch.distance);
        data.isRecognizedSwipe |= touch.sqrDistance > Diagonal(data.swipeLength) && SincePress > SWIPE_ALLOWED_TIME;
        (data.isDragged, TouchPhase) = (true, Phase.Dragged);
        Rise(State.Move);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (e.Id != _pointer) return;
        data.isDown = false;
        if (data.isDragged)
        {
            Follow(e);
            var isShort = data.touchData.sqrDistance < Diagonal(data.flickLength);
            data.isFlicked = isShort && SincePress <= data.flickAllowedTime;
            (data.isSwiped, TouchPhase) = (!data.isFlicked, Phase.DragEnded);
            Rise(State.MoveEnded);
        }
        TouchPhase = Phase.Ended;
    }

    protected abstract void Rise(State state);

    protected override void OnDisable()
    {
        _longPress.End();
        (data.isDown, TouchPhase) = (false, Phase.Ended);
    }

    /// <summary>The squared diagonal of a square.</summary>
    private static float Diagonal(float side) => 2 * side * side;

    private static (HorizontalDirection, VerticalDirection) DirectionsOf(Vector2 way) => (
        way.X < 0 ? HorizontalDirection.LEFT : way.X > 0 ? HorizontalDirection.RIGHT : HorizontalDirection.NONE,
        way.Y > 0 ? VerticalDirection.UP : way.Y < 0 ? VerticalDirection.DOWN : VerticalDirection.NONE);

    private bool IsPress(PointerEvent e) => data.isDown && e.Id == _pointer;

    private void Press(PointerEvent e)
    {
        _longPress.End();
        (_pointer, _pressedTime, _pressPlace) = (e.Id, World.Clock.Time, e.PressIn(data.target));
        data.touchData = new PointerEventDataExtend { origin = e, localPostition = _pressPlace };
        data.isRecognizedSwipe = data.isExit = data.isLongPressed = false;
        data.isSwiped = data.isFlicked = data.isDragged = false;
        (data.isDown, TouchPhase) = (true, Phase.Began);
    }

    /// <summary>Notes where the pointer is, and answers its way since the press.</summary>
    private Vector2 Follow(PointerEvent e)
    {
        ref var touch = ref data.touchData;
        (touch.origin, touch.localPostition) = (e, e.In(data.target));
        var way = touch.localPostition - _pressPlace;
        (touch.sqrDistance, touch.degree) = (way.LengthSquared(), GetDegree(_pressPlace, touch.localPostition));
        return way;
    }

    private void LongPress()
    {
        data.isLongPressed = true;
        Rise(State.LongPressed);
    }
}
