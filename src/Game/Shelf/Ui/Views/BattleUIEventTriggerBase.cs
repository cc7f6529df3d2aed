namespace VkoUI;

/// <summary>Follows one touch on its rectangle, and tells a long press, a flick and a swipe apart.</summary>
public class BattleUIEventTriggerBase : Component, IPointerDown, IPointerUp, IPointerExit, IBeginDrag, IDrag
{
    public const float FLICK_LENGTH = 200, FLICK_ALLOWED_TIME = 0.3f, SWIPE_LENGTH = 20, SWIPE_ALLOWED_TIME = 0.2f;

    [Field] private readonly float _flickAllowedTime = FLICK_ALLOWED_TIME, _flickLength = FLICK_LENGTH;
    [Field] private readonly float _swipeLength = SWIPE_LENGTH;

    /// <summary>0 switches long presses off.</summary>
    [Field] private readonly float _longpressSec = 0.15f;

    private Routine? _longPressedWait;
    private Vector2 _pointerDownLocalPosition;
    private double _pressedTime;

    public enum Phase { None, Began, Ended, Cancelled, DragBegan, Dragged, DragEnded }

    public Action<PointerCustomData>? OnRisePointerDownCallback { get; set; }
    public Action<PointerCustomData>? OnRisePointerUpCallback { get; set; }
    public Action<PointerCustomData>? OnRisePointerExitCallback { get; set; }
    public Action<PointerCustomData>? OnRiseBeginDragCallback { get; set; }
    public Action<PointerCustomData>? OnRiseDragCallback { get; set; }
    public Action<PointerCustomData>? OnRiseEndDragCallback { get; set; }
    public Action<PointerCustomData>? OnRiseLongPressCallback { get; set; }

    public bool IsLongPressed { get; private set; }
    public bool IsFlicked { get; private set; }
    public bool IsRecognizedSwipe { get; private set; }
    public bool IsSwipeEnded { get; private set; }
    public bool IsDragged { get; private set; }
    public Phase TouchPhase { get; private set; } = Phase.Ended;

    /// <summary>Whole degrees from where the touch began: 0 is up, 90 is right.</summary>
    public float DragAngle { get; private set; }
    public float DragSqrDistance { get; private set; }

    private double Held => Object.Clock.Time - _pressedTime;

    public Vector2 ConvertLocalPosition(Vector2 screenPosition) => Object.Rect.FromPicture(screenPosition);

    public virtual void OnPointerDown(PointerEvent e)
    {
        (_pressedTime, _pointerDownLocalPosition) = (Object.Clock.Time, ConvertLocalPosition(e.Position));
        IsDragged = IsLongPressed = IsFlicked = IsRecognizedSwipe = IsSwipeEnded = false;
        TouchPhase = Phase.Began;
        var touch = new PointerCustomData(e, DragAngle, DragSqrDistance, _pointerDownLocalPosition);
        _longPressedWait?.End();
        if (_longpressSec > 0) _longPressedWait = StartRoutine(WaitLongPress(touch));
        OnRisePointerDownCallback?.Invoke(touch);
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        _longPressedWait?.End();
        var touch = Measure(e);
        if (TouchPhase == Phase.Began)
        {
            OnRisePointerUpCallback?.Invoke(touch);
        }
        else if (TouchPhase is Phase.Cancelled or Phase.Dragged)
        {
            IsFlicked = DragSqrDistance < 2 * _flickLength * _flickLength && Held <= _flickAllowedTime;
            (IsSwipeEnded, TouchPhase) = (!IsFlicked, Phase.DragEnded);
            OnRiseEndDragCallback?.Invoke(touch);
        }
        (IsLongPressed, TouchPhase) = (false, Phase.Ended);
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        var touch = Measure(e);
        TouchPhase = Phase.Cancelled;
        OnRisePointerExitCallback?.Invoke(touch);
    }

    public virtual void OnBeginDrag(PointerEvent e)
    {
        var touch = Measure(e);
        TouchPhase = Phase.DragBegan;
        OnRiseBeginDragCallback?.Invoke(touch);
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (TouchPhase is not (Phase.Cancelled or Phase.DragBegan or Phase.Dragged)) return;
        var touch = Measure(e);
        IsRecognizedSwipe |= DragSqrDistance > 2 * _swipeLength * _swipeLength && Held > SWIPE_ALLOWED_TIME;
        (TouchPhase, IsDragged) = (Phase.Dragged, true);
        OnRiseDragCallback?.Invoke(touch);
    }

    private PointerCustomData Measure(PointerEvent e)
    {
        var local = ConvertLocalPosition(e.Position);
        var way = local - _pointerDownLocalPosition;
        DragSqrDistance = way.LengthSquared();
        DragAngle = (MathF.Floor(MathF.Atan2(way.X, way.Y) * 57.29578f) + 360) % 360;
        return new PointerCustomData(e, DragAngle, DragSqrDistance, local);
    }

    private IEnumerator<Yield> WaitLongPress(PointerCustomData touch)
    {
        yield return Yield.Seconds(_longpressSec);
        if (IsDragged) yield break;
        IsLongPressed = true;
        OnRiseLongPressCallback?.Invoke(touch);
    }

    public readonly record struct PointerCustomData(
        PointerEvent eventData, float angle, float sqrDistance, Vector2 localPostition);
}
