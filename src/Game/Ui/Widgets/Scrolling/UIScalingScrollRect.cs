namespace VkoUI;

/// <summary>
/// A list that snaps to one item and draws the others smaller. It moves its content, which hangs from the top, and
/// scales the cells; item i is shown by cell i mod their number, and recycling them is its owner's work.
/// </summary>
public class UIScalingScrollRect<T> : ScrollArea where T : class
{
    public const int MAX_SCROLL_NUMBER = 10;
    public const float MAX_SCALE_VALUE = 1;
    public const float MIN_SCALE_VALUE = 0.9f;
    public const float FLICK_LENGTH = 110;
    public const float FLICK_ALLOWED_TIME = 0.1f;
    private const float SnapSeconds = 0.25f;
    private const float BounceSeconds = 0.5f;

    /// <summary>A last movement of so many pixels throws the list on.</summary>
    private const float Throw = 10;

    private Action? _onDragBegin, _onDrag;
    private Action<float>? _onDragEnd, _onScrollTo;
    private Action<int>? _onScrollEnd;
    private Tween _autoScroll;
    private Vector2 _dragStart;
    private (float Y, long Frame) _lastMove;
    private double _pressedTime;
    private float _prevPosition;
    private float _speed;
    private bool _abortDrag;
    private float _height;

    public RectTransform rectTransform => Object.Rect;

    /// <summary>From one item to the next.</summary>
    public float cellHeight { get; set; } = 1;
    public int dataCount { get; set; }
    public IReadOnlyList<T> listItems { get; set; } = [];

    /// <summary>The first item that can be in focus.</summary>
    public int startIndex { get; set; }
    public int focusedDataIndex { get; private set; }
    public bool isScrolling { get; set; }
    public bool isScrollEnabled { get; set; } = true;

    /// <summary>Whether the last drag ended beyond an end.</summary>
    public bool isBounce { get; private set; }

    public Vector2 scrollRange => (Content?.Size ?? default) - rectTransform.Size;

    /// <summary>How far it has scrolled down from its top.</summary>
    public float scrollPositionY
    {
        get => ContentPosition.Y;
        set => ContentPosition = ContentPosition with { Y = Math.Clamp(value, 0, Math.Max(0, scrollRange.Y)) };
    }

    private float IndexPosition => scrollPositionY / cellHeight;
    private int LastIndex => Math.Max(0, dataCount - 1);
    private bool IsOutOfBounds => IndexPosition < startIndex || IndexPosition > LastIndex;
    private bool AcceptsInput => isScrollEnabled && !_abortDrag;

    public void SetOnBeginDragCallback(Action? callback) => _onDragBegin = callback;
    public void SetOnDragCallback(Action? callback) => _onDrag = callback;

    /// <summary>It is given the position that the list will snap to.</summary>
    public void SetOnDragEndCallback(Action<float>? callback) => _onDragEnd = callback;
    [Spare] public void SetOnScrollToCallback(Action<float>? callback) => _onScrollTo = callback;

    /// <summary>It is given the number of the cell in focus, not that of its item.</summary>
    public void SetOnScrollEndCallback(Action<int>? callback) => _onScrollEnd = callback;

    public void SetScrollEnabled(bool isEnabled) => isScrollEnabled = isEnabled;
    [Spare] public void SetScrollPosition(Vector2 pos) => NormalizedPosition = pos;
    public void AbortDrag() => _abortDrag = true;
    public void ResumeDrag() => _abortDrag = false;

    /// <param name="waitUpdatePosition">Jumps in the next frame, when the owner has sized the content.</param>
    public void ScrollTo(int dataIndex, bool isAnimated, bool waitUpdatePosition = false)
    {
        if (listItems.Count == 0 || isScrolling) return;
        _autoScroll.End();
        Stop();
        focusedDataIndex = dataIndex;
        var target = cellHeight * dataIndex;
        _onScrollTo?.Invoke(target);
        if (isAnimated)
        {
            var from = Math.Clamp((int)MathF.Round(IndexPosition), 0, LastIndex);
            isScrolling = true;
            Glide(cellHeight * Math.Clamp(from, dataIndex - MAX_SCROLL_NUMBER, dataIndex + MAX_SCROLL_NUMBER));
            return;
        }
        scrollPositionY = target;
        if (waitUpdatePosition && IsRunning)
            _autoScroll = World.Tweens.Call(this, World.FrameTime, () => scrollPositionY = target);
        EndScroll();
    }

    public void SyncScrollStart() => _autoScroll.End();

    public void SyncScroll(float indexPosition)
    {
        scrollPositionY = cellHeight * indexPosition;
        ScaleCells(indexPosition);
    }

    public void SyncScrollEnd(int index)
    {
        focusedDataIndex = index;
        Glide(scrollPositionY);
    }

    public override bool TakesDrag(PointerEvent e) => base.TakesDrag(e) && UIGestureData.IsSwipe(e, View);

    public override void OnBeginDrag(PointerEvent e)
    {
        if (!AcceptsInput) return;
        base.OnBeginDrag(e);
        _autoScroll.End();
        (isBounce, _dragStart, _pressedTime, _speed) = (false, e.PressIn(View), World.Clock.Time, 0);
        _onDragBegin?.Invoke();
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!AcceptsInput || !IsDragging) return;
        base.OnDrag(e);
        _lastMove = (e.Delta.Y, World.Frame);
        if (e.Delta.Y == 0 || IsOutOfBounds) return;
        isScrolling = true;
        ScaleCells(IndexPosition);
        _onDrag?.Invoke();
    }

    public override void OnEndDrag(PointerEvent e)
    {
        var (wasDragged, snaps) = (IsDragging, AcceptsInput);
        base.OnEndDrag(e);
        if (isScrollEnabled) _abortDrag = false;
        if (!wasDragged || IsDragging) return;
        Stop();
        isScrolling = false;
        if (!snaps) return;
        isBounce = IsOutOfBounds;
        SnapTo(isBounce ? (int)MathF.Round(IndexPosition) : IndexAfterRelease(e));
    }

    /// <summary>A notch of the wheel is a flick.</summary>
    public override void OnScroll(PointerEvent e)
    {
        if (!AcceptsInput || IsDragging || isScrolling || e.Scroll.Y == 0) return;
        isBounce = false;
        _onDragBegin?.Invoke();
        SnapTo(focusedDataIndex - Math.Sign(e.Scroll.Y));
    }

    public override void LateUpdate()
    {
        base.LateUpdate();
        var speed = (scrollPositionY - _prevPosition) / World.FrameTime;
        if (IsDragging) _speed = float.Lerp(_speed, speed, World.FrameTime);
        _prevPosition = scrollPositionY;
        KeepFocus();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _autoScroll.End(TweenEnd.Finish);
        isScrolling = false;
    }

    /// <summary>In a window of another height, a list at rest goes back to its item, once its owner has sized it.</summary>
    private void KeepFocus()
    {
        if (rectTransform.Size.Y == _height) return;
        _height = rectTransform.Size.Y;
        World.Tweens.Call(this, World.FrameTime, () =>
        {
            if (isScrolling) return;
            Stop();
            scrollPositionY = cellHeight * focusedDataIndex;
        });
    }

    private int IndexAfterRelease(PointerEvent e)
    {
        var way = e.In(View) - _dragStart;
        var last = World.Frame - _lastMove.Frame <= 1 ? _lastMove.Y : 0;
        var isFlick = way.LengthSquared() < 2 * FLICK_LENGTH * FLICK_LENGTH
            && World.Clock.Time - _pressedTime <= FLICK_ALLOWED_TIME;
        var direction = isFlick ? Math.Sign(last != 0 ? last : way.Y) : 0;
        return (int)(direction > 0 ? MathF.Floor(IndexPosition) + 1
            : direction < 0 ? MathF.Ceiling(IndexPosition) - 1
            : MathF.Round(IndexPosition + (Math.Abs(last) >= Throw ? _speed / cellHeight : 0)));
    }

    private void SnapTo(int index)
    {
        focusedDataIndex = Math.Max(startIndex, Math.Min(index, LastIndex));
        _onDragEnd?.Invoke(cellHeight * focusedDataIndex);
        Glide(scrollPositionY, isBounce ? BounceSeconds : SnapSeconds);
    }

    private void Glide(float from, float seconds = SnapSeconds)
    {
        _autoScroll.End();
        _autoScroll = World.Tweens.Run(this, from, cellHeight * focusedDataIndex, seconds, static (list, y) =>
        {
            list.Stop();
            list.ContentPosition = list.ContentPosition with { Y = y };
            list.ScaleCells(Math.Max(list.startIndex, Math.Min(list.IndexPosition, list.LastIndex)));
        }).With(Ease.QuadOut).On(World.RealClock).Then(EndScroll);
    }

    private void EndScroll()
    {
        ScaleCells(Math.Clamp(focusedDataIndex, 0, LastIndex));
        isScrolling = false;
        if (listItems.Count > 0) _onScrollEnd?.Invoke(focusedDataIndex % listItems.Count);
    }

    /// <summary>Between two items, their cells share the difference in size.</summary>
    private void ScaleCells(float position)
    {
        var upper = (int)Math.Max(0, position);
        for (var i = 0; i < listItems.Count; i++)
        {
            var share = Math.Max(0, 1 - Math.Abs(upper + i - position));
            var cell = listItems[(upper + i) % listItems.Count] as IScalingScrollCell;
            cell?.SetScale(float.Lerp(MIN_SCALE_VALUE, MAX_SCALE_VALUE, share));
        }
    }
}
