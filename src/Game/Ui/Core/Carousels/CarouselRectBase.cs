namespace VkoUI;

/// <summary>
/// Pages in a row that are dragged, turned by arrows or by time, and always come to rest on one. It only keeps a
/// position, counted in pages; derived classes put something there. In a loop, places count on past the last page.
/// </summary>
public abstract partial class CarouselRectBase : XIUIData, INeedsParts, ILateUpdate
{
    [Field] private readonly VkoUIButton? _leftArrow = null;
    [Field] private readonly VkoUIButton? _rightArrow = null;
    [Field] private readonly CarouselPager? _pager = null;

    private int _pageCount;
    private bool _isSnapping;
    private float _idleSeconds;

    public enum Direction { Horizontal, Vertical }

    [Field] public Direction direction { get; set; }
    [Field] public bool Loop { get; set; }

    /// <summary>The gap between two pages.</summary>
    [Field] public float Spacing { get; set; }

    /// <summary>Whether it turns the page by itself after <see cref="AutoMoveDuration"/> seconds of rest.</summary>
    [Field] public bool AutoMove { get; set; }

    [Field] public float AutoMoveDuration { get; set; } = 5;

    /// <summary>The part of the remaining way that it would cover in a second.</summary>
    [Field] public float ScrollVelocity { get; set; } = 12;

    public Action? OnChangePage { get; set; }
    public Action? OnScrollFinished { get; set; }

    /// <summary>Raised whenever the pages have been placed anew.</summary>
    public event Action? onScrollPositionChanged;

    public VkoUIButton? LeftVkoUIButton => _leftArrow;
    public VkoUIButton? RightVkoUIButton => _rightArrow;
    public CarouselPager? CarouselPager => _pager;
    public bool isEnableScroll => _pageCount > 1;

    /// <summary>From a drag or a tap on an arrow until it rests again.</summary>
    public bool IsOperating { get; private set; }

    /// <summary>The place in the middle of the view, with fractions.</summary>
    protected float Position { get; private set; }

    /// <summary>The place at which it rests or is going to.</summary>
    protected int Target { get; private set; }

    protected int Axis => (int)direction;
    protected bool Loops => Loop && isEnableScroll;

    /// <summary>From one page to the next.</summary>
    protected float Step => Math.Max(1, PageLength + Spacing);

    protected abstract float PageLength { get; }

    /// <summary>The way in which later pages lie.</summary>
    private Vector2 Forward => Axis == 0 ? Vector2.UnitX : -Vector2.UnitY;

    public int GetPageCount() => _pageCount;

    public int GetCurrentPageIndex() => _pageCount == 0 ? 0 : Cells.Wrap(Target, _pageCount);

    public void ScrollNext() => ScrollTo(Target + 1);

    [Spare] public void ScrollPrev() => ScrollTo(Target - 1);

    /// <summary>Jumps to a page.</summary>
    public void SetCurentPageIndex(int index)
    {
        _idleSeconds = 0;
        var place = Allowed(Target + index - GetCurrentPageIndex());
        if (_pageCount == 0) Target = index;
        else if (place != Target) JumpTo(place);
    }

    /// <summary>Glides to a page; in a loop, the shorter way round.</summary>
    public void SetCurentPageIndexWhileAnimation(int index)
    {
        var pages = index - GetCurrentPageIndex();
        if (Loops && Math.Abs(pages) * 2 > _pageCount) pages -= Math.Sign(pages) * _pageCount;
        ScrollTo(Target + pages);
    }

    /// <summary>Hides the arrows, or shows those that lead somewhere, until the page changes.</summary>
    public void SetButtonsVisible(bool visible)
    {
        var page = GetCurrentPageIndex();
        ShowArrow(_leftArrow, visible && (Loops || page > 0));
        ShowArrow(_rightArrow, visible && (Loops || page + 1 < _pageCount));
    }

    public virtual void Refresh() => _pager?.Refresh();

    public void LateUpdate()
    {
        if (_pageCount == 0) return;
        var seconds = Object.Clock.Delta;
        if (PageDragging) TrackSpeed();
        else if (_isSnapping) Snap(seconds);
        else if (AutoMove && isEnableScroll && (_idleSeconds += seconds) > AutoMoveDuration) ScrollNext();
        PlacePages();
    }

    protected override void OnCreate()
    {
        if (_leftArrow is not null) _leftArrow.onClick += () => Turn(-1);
        if (_rightArrow is not null) _rightArrow.onClick += () => Turn(1);
        SetButtonsVisible(true);
    }

    /// <summary>Puts the pages where <see cref="Position"/> wants them. Runs every frame.</summary>
    protected abstract void PlacePages();

    protected virtual void Rested() { }

    /// <summary>Runs when it sets out for another page, so many pages on.</summary>
    protected virtual void Turning(int pages) { }

    /// <summary>From the middle of the view to the page at a place.</summary>
    protected Vector2 ShiftOf(float place) => Forward * (place - Position) * Step;

    /// <summary>Begins anew, at rest, and tells nobody that the page has changed.</summary>
    protected void SetPages(int count, int page)
    {
        var wasDragged = PageDragging;
        _pageCount = count;
        Position = Target = Loops ? Cells.Wrap(page, count) : Allowed(page);
        (_isSnapping, IsOperating, _dragger, _idleSeconds) = (false, false, null, 0);
        ShowPageNumber();
        MoveTo(Target);
        Rested();
        if (wasDragged) OnRelease?.Invoke();
    }

    /// <summary>The page that it shows, or that was asked for while it had none.</summary>
    protected int WantedPage() => _pageCount == 0 ? Target : GetCurrentPageIndex();

    /// <summary>Turns as the player does: not while it moves.</summary>
    protected void Turn(int pages)
    {
        if (_isSnapping || PageDragging || !isEnableScroll) return;
        IsOperating = true;
        ScrollTo(Target + pages);
    }

    private int Allowed(int place) => Loops ? place : Math.Clamp(place, 0, Math.Max(0, _pageCount - 1));

    private void ScrollTo(int place)
    {
        if (_pageCount == 0) return;
        (_isSnapping, _idleSeconds) = (true, 0);
        Aim(place);
    }

    private void JumpTo(int place)
    {
        MoveTo(place);
        if (!_isSnapping && !PageDragging) Rested();
        Aim(place);
    }

    private void Aim(int place)
    {
        var pages = Allowed(place) - Target;
        if (pages == 0) return;
        Target += pages;
        ShowPageNumber();
        if (_isSnapping || PageDragging) Turning(pages);
        OnChangePage?.Invoke();
    }

    private void Snap(float seconds)
    {
        var way = Target - Position;
        if (Math.Abs(way) * Step >= 1)
        {
            MoveTo(Position + way * Math.Min(seconds * ScrollVelocity, 1));
            return;
        }
        (_isSnapping, IsOperating, _idleSeconds) = (false, false, 0);
        MoveTo(Target);
        Rested();
        OnScrollFinished?.Invoke();
    }

    private void MoveTo(float position)
    {
        Position = position;
        PlacePages();
        onScrollPositionChanged?.Invoke();
    }

    private void ShowPageNumber()
    {
        SetButtonsVisible(true);
        _pager?.UpdatePager(_pageCount, GetCurrentPageIndex());
    }

    private static void ShowArrow(VkoUIButton? arrow, bool isShown)
    {
        if (arrow is null) return;
        var group = arrow.Object.GetOrAdd<CanvasGroup>();
        (group.Alpha, group.BlocksTouches, arrow.IsEnabled) = (isShown ? 1 : 0, isShown, isShown);
    }
}
