/*
 * Turns the pointer events of a scroll area into zooming, scrolling or a tap on its content. Two
 * fingers are measured in Press, followed in Pinch and released in EndDrag, with scrolling off in
 * between; the wheel zooms in Turn. Each zoom first moves the pivot to the point that should stay
 * in place. A lock keeps all these handlers from running, and CanceledZoomMode sets it and glides
 * the content back.
 */
namespace VkoUI;

/// <summary>Zooms the content of its scroll area with two fingers or the wheel, and reports taps.</summary>
public sealed class UIPinchScrollRect : Component
{
    private const float ReturnSeconds = 0.3f;
    private const float ZoomOfNotch = 1.12f;
    private static readonly Vector2 Middle = new(0.5f);

    [Field] private float _minZoom = 0.5f;
    [Field] private float _maxZoom = 2;

    /// <summary>How strongly a pinch zooms.</summary>
    [Field] private float _velocity = 0.5f;
    private Tween _return;
    private Vector2 _zoomPosition;
    /// <summary>
    /// The distance between the fingers when the pinch began, in the content's units; null while
    /// there is no pinch.
    /// </summary>
    private float? _beganLocDist;
    /// <summary>
    /// The scale last reached while the fingers were further apart than at the start.
    /// </summary>
    private float _fixedScale;
    private bool _isDrag;

    public Action? onSingleTapCallback { get; set; }

    public float zoomScale
    {
        get => Content.LocalScale.X;
        set => Content.LocalScale = new Vector3(value);
    }

    public bool isLock
    {
        get;
        set => SetEnabledScroll(!(field = value));
    }

    private UIScrollRectExtends Area => field ??= Object.GetOrAdd<UIScrollRectExtends>();
    private RectTransform Content => Area.Content!;

    /// <summary>Where the content stands when its middle is the middle of the view.</summary>
    private Vector2 Centered => Content.Size * (Content.Pivot - Middle);

    /// <summary>Moves the pivot and leaves the rectangle where it is seen.</summary>
    public static void SetPivot(RectTransform? rectangle, Vector2 pivot)
    {
        if (rectangle is null) return;
        var (before, place) = (rectangle.Pivot, rectangle.AnchoredPosition);
        rectangle.Pivot = pivot;
        // Going from pivot 0.5 to 0.7 on a width of 1000 at scale 2 moves the position by 400.
        // This holds for content that is scaled evenly and not turned.
        rectangle.AnchoredPosition = place + (pivot - before) * rectangle.Size * rectangle.LocalScale.X;
    }

    public void SetEnabledScroll(bool isScroll) => Area.Horizontal = Area.Vertical = isScroll;

    /// <summary>Glides back to the normal size and place, and stays locked.</summary>
    public void CanceledZoomMode()
    {
        (isLock, _beganLocDist, _fixedScale) = (true, null, 0);
        Area.Stop();
        // With the pivot in the middle, position zero is the centred place. The start below is
        // read after this, since it changes the position.
        SetPivot(Content, Middle);
        _return.End();
        var from = new Vector3(Content.AnchoredPosition, zoomScale);
        // X and Y carry the position and Z the scale, so UnitZ means position zero at scale 1.
        _return = World.Tweens.Run(this, from, Vector3.UnitZ, ReturnSeconds, static (zoom, now) =>
            (zoom.Content.AnchoredPosition, zoom.zoomScale) = (now.AsVector2(), now.Z)).On(World.RealClock);
    }

    protected override void OnCreate()
    {
        // EndDrag is held back by the lock too, which is why CanceledZoomMode clears the pinch
        // itself.
        Area.onPointerDownCallback = WhileUnlocked(_ => Press());
        Area.onBeganDragCallback = WhileUnlocked(_ => BeginDrag());
        Area.onDragCallback = WhileUnlocked(_ => Pinch());
        Area.onEndDragCallback = WhileUnlocked(_ => EndDrag());
        Area.onWheelCallback = WhileUnlocked(Turn);
        Area.onPointerClickCallback = WhileUnlocked(_ => (_isDrag ? null : onSingleTapCallback)?.Invoke());
    }

    private Action<PointerEvent> WhileUnlocked(Action<PointerEvent> handle) => e =>
    {
        if (!isLock) handle(e);
    };

    private void Press()
    {
        _isDrag = false;
        if (Fingers() is not var (first, second)) return;
        _beganLocDist = Vector2.Distance(first, second);
        PivotAt((first + second) / 2);
        // Read after PivotAt, which shifts the position; Pinch slides between this and the middle.
        _zoomPosition = Content.AnchoredPosition;
    }

    private void BeginDrag()
    {
        _isDrag = true;
        // Otherwise the area would scroll the content while the fingers zoom it.
        if (Fingers() is not null) SetEnabledScroll(false);
    }

    private void Pinch()
    {
        if (_beganLocDist is not { } began || Fingers() is not var (first, second)) return;
        // Growing content makes the same finger distance smaller in its own units, so the spread
        // shrinks towards 0 as the zoom catches up with the fingers.
        var spread = Vector2.Distance(first, second) - began;
        // At a velocity of 0.5 a spread of 100 adds 0.025 with each drag event.
        zoomScale = Math.Clamp(zoomScale + spread * _velocity / 2000, _minZoom, _maxZoom);
        if (spread > 0) _fixedScale = zoomScale;
        else if (_fixedScale > 1)
        {
            // On the way out it slides back to the middle.
            var zoomedIn = Math.Clamp((zoomScale - 1) / (_fixedScale - 1), 0, 1);
            Content.AnchoredPosition = Vector2.Lerp(Centered, _zoomPosition, zoomedIn);
        }
    }

    private void EndDrag()
    {
        _beganLocDist = null;
        SetEnabledScroll(true);
    }

    private void Turn(PointerEvent e)
    {
        if (Area.IsDragging) return;
        PivotAt(e.In(Content));
        // Two notches give a factor of about 1.25, and one the other way about 0.89.
        zoomScale = Math.Clamp(zoomScale * MathF.Pow(ZoomOfNotch, e.Scroll.Y), _minZoom, _maxZoom);
        // What is smaller than the view comes to rest by its pivot.
        SetPivot(Content, Middle);
    }

    /// <summary>
    /// The point is measured from the pivot: 200 to the right on a width of 1000 moves a pivot of
    /// 0.5 to 0.7.
    /// </summary>
    private void PivotAt(Vector2 local) => SetPivot(Content, Content.Pivot + local / Content.Size);

    /// <summary>The first two fingers, in the content's own units.</summary>
    private (Vector2, Vector2)? Fingers()
    {
        Vector2? first = null, second = null;
        foreach (var touch in World.Input.Touches)
        {
            if (touch.Id == 0) first = Content.FromPicture(touch.Position);
            if (touch.Id == 1) second = Content.FromPicture(touch.Position);
        }
        // Null unless touches 0 and 1 are both down; further fingers are ignored.
        return first is { } a && second is { } b ? (a, b) : null;
    }
}
