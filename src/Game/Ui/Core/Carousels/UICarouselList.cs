using static VkoUI.UIGestureData;

namespace VkoUI;

/// <summary>A carousel that counts in slides: each has a direction, a sound and an end.</summary>
public abstract class UICarouselList<TData, TItem> : VirtualCarouselRect<TData, TItem> where TItem : Component
{
    private ISoundHandler? _sound;
    private bool _isSliding;

    [Field] public UISoundPlayer.SEList slideSe { get; set; } = UISoundPlayer.SEList.SYS_TAP_SLIDE;

    /// <summary>Runs when a slide begins, with the way that the pages move.</summary>
    public Action<HorizontalDirection>? onSlide { get; set; }

    public Action? onSlideFinished { get; set; }

    [Spare] public IReadOnlyList<ListItem<TItem>> listItems => Items;
    public int currentDataIndex => GetCurrentPageIndex();

    /// <summary>Which of the <see cref="listItems"/> shows the focused record.</summary>
    [Spare] public int currentPageIndex => Items.Count == 0 ? 0 : Cells.Wrap(Target, Items.Count);

    [Spare] public void Rebuild(IEnumerable<TData>? data, int focusedIndex) => Initialize(data, focusedIndex);

    public void FocusByIndex(int index) => SetCurentPageIndex(index);

    /// <summary>To the left brings the next record, to the right the one before.</summary>
    public void Slide(HorizontalDirection way)
    {
        if (way != HorizontalDirection.NONE) Turn(way == HorizontalDirection.LEFT ? 1 : -1);
    }

    protected override void Turning(int pages)
    {
        _isSliding = true;
        _sound = UISoundPlayer.Play(slideSe);
        onSlide?.Invoke(pages > 0 ? HorizontalDirection.LEFT : HorizontalDirection.RIGHT);
    }

    protected override void Rested()
    {
        base.Rested();
        if (!_isSliding || IsOperating) return;
        _isSliding = false;
        onSlideFinished?.Invoke();
    }

    protected override void OnDestroy() => _sound?.Dispose();
}

/// <summary>The part for such a carousel. Only its first records come by Set; later ones by Rebuild.</summary>
public abstract class XIUICarouselList<TData, TItem> : UICarouselList<TData, TItem>, IPart<TData[]?>
    where TItem : Component
{
    [Field] public bool InitializeOnSet { get; set; } = true;

    public virtual void Set(TData[]? data)
    {
        if (InitializeOnSet && GetPageCount() == 0) Rebuild(data);
    }
}
