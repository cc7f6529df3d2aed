namespace VkoUI;

/// <summary>A dot for each page of a carousel; none for a single page.</summary>
public sealed class CarouselPager : Component, INeedsParts
{
    [Field] private readonly Image _dotTemplate = null!;

    private readonly List<Image> _dots = [];
    private int _pageCount;
    private Action<int>? _onClick;

    [Field] public Sprite? NormalTexture { get; set; }
    [Field] public Sprite? ActiveTexture { get; set; }

    public int activeIndex { get; private set; } = -1;

    public void UpdatePager(int pageCount, int pageIndex)
    {
        if (pageCount == _pageCount && pageIndex == activeIndex) return;
        (_pageCount, activeIndex) = (pageCount, pageIndex);
        while (_dots.Count < pageCount) AddDot();
        Refresh();
    }

    public void Refresh()
    {
        for (var i = 0; i < _dots.Count; i++)
        {
            _dots[i].SetActive(_pageCount > 1 && i < _pageCount);
            _dots[i].Sprite = i == activeIndex ? ActiveTexture : NormalTexture;
            _dots[i].TakesTouches = _dots[i].PressesControl = _onClick is not null;
        }
    }

    /// <summary>Lets the dots of the other pages be tapped.</summary>
    public void SetPagerOnClick(Action<int> onClick)
    {
        _onClick = onClick;
        Refresh();
    }

    protected override void OnCreate() => _dotTemplate.SetActive(false);

    private void AddDot()
    {
        var page = _dots.Count;
        var dot = Cells.Copy(_dotTemplate, Object, page);
        dot.Object.GetOrAdd<Button>().Clicked += () =>
        {
            if (page != activeIndex) _onClick?.Invoke(page);
        };
        _dots.Add(dot);
    }
}
