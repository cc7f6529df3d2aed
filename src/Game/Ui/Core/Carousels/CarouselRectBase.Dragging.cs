namespace VkoUI;

public abstract partial class CarouselRectBase : IBeginDrag, IDrag, IEndDrag, IScroll
{
    /// <summary>How much of a pull beyond the first or last page it follows.</summary>
    private const float Give = 0.3f;

    private int? _dragger;
    private float _gripPosition;
    private int _swipeStart;
    private float _lastPosition;

    /// <summary>Units per second towards later pages.</summary>
    private float _speed;

    /// <summary>The speed, in units per second, from which a short drag turns the page.</summary>
    [Field] public float SwipeJudgement { get; set; } = 1;

    /// <summary>How far short of a whole page a drag may end and turn the page at any speed.</summary>
    [Field] public float SwipePadding { get; set; }

    [Field] public bool isDragEnabled { get; set; } = true;

    public Action? OnStartDrag { get; set; }

    /// <summary>Runs at the end of a drag, when the page has been chosen.</summary>
    public Action? OnRelease { get; set; }

    public bool PageDragging => _dragger is not null;

    public bool TakesDrag(PointerEvent e)
    {
        var movement = Vector2.Abs(e.Position - e.PressPosition);
        return isDragEnabled && isEnableScroll && movement[Axis] >= movement[1 - Axis]
            && UIGestureData.IsSwipe(e, Object.Rect);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (!isDragEnabled || !isEnableScroll || PageDragging) return;
        OnStartDrag?.Invoke();
        (_dragger, IsOperating, _isSnapping) = (e.Id, true, false);
        (_gripPosition, _lastPosition, _swipeStart, _speed) = (Position, Position, Target, 0);
    }

    public void OnDrag(PointerEvent e)
    {
        if (_dragger != e.Id) return;
        var pulled = _gripPosition - Vector2.Dot(e.In(Object.Rect) - e.PressIn(Object.Rect), Forward) / Step;
        var within = Loops ? pulled : Math.Clamp(pulled, 0, _pageCount - 1);
        MoveTo(within + (pulled - within) * Give);
        Aim((int)MathF.Round(Position));
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (_dragger != e.Id) return;
        _dragger = null;
        ScrollTo(PlaceAfterDrag());
        OnRelease?.Invoke();
    }

    /// <summary>Within a list the wheel belongs to the list.</summary>
    public void OnScroll(PointerEvent e)
    {
        if (Object.Parent?.GetAbove<ScrollArea>() is { } outer) outer.OnScroll(e);
        else if (isDragEnabled && Math.Sign(e.Scroll.X - e.Scroll.Y) is var way and not 0) TurnByWheel(way);
    }

    /// <summary>A drag that is cut off has no end of its own.</summary>
    protected override void OnDisable()
    {
        if (!PageDragging) return;
        (_dragger, _isSnapping) = (null, true);
    }

    /// <summary>Counts as a short drag, so that owners who listen for those need not know of the wheel.</summary>
    private void TurnByWheel(int pages)
    {
        if (_isSnapping || PageDragging || Allowed(Target + pages) == Target) return;
        OnStartDrag?.Invoke();
        Turn(pages);
        OnRelease?.Invoke();
    }

    private void TrackSpeed()
    {
        _speed = float.Lerp(_speed, (Position - _lastPosition) * Step / World.FrameTime, World.FrameTime * 10);
        _lastPosition = Position;
    }

    private int PlaceAfterDrag()
    {
        var way = Position - _swipeStart;
        if (Math.Abs(way) * Step > PageLength - SwipePadding)
            return Target == _swipeStart ? Target + Math.Sign(way) : Target;
        if (_speed > SwipeJudgement) return (int)MathF.Ceiling(Position);
        return _speed < -SwipeJudgement ? (int)MathF.Floor(Position) : Target;
    }
}
