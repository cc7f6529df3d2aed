namespace VkoUI;

/// <summary>
/// A carousel with a page for each record and only a few cells. They are copies of the node "item", which stands where
/// the present page is to be.
/// </summary>
public abstract class VirtualCarouselRect<TData, TItem> : CarouselRectBase, IHasButtons, IPlainList
    where TItem : Component
{
    private const int LeastCells = 3;

    [Field(Owns = true)] private readonly TItem _item = null!;

    /// <summary>The parent of the cells; the template's own where there is none.</summary>
    [Field(Owns = true)] private readonly RectTransform? _viewport = null;

    private readonly CellPool<TData, TItem> _pool;

    protected VirtualCarouselRect() => _pool = new CellPool<TData, TItem>(Bind);

    /// <summary>Raised with index, record and cell when a cell has been set.</summary>
    public event Action<int, TData, TItem>? onUpdate;

    /// <summary>Raised for every shown cell, changed or not, with new records and whenever it comes to rest.</summary>
    public event Action<int, TData, TItem>? onForceUpdate;

    /// <summary>The least number of cells; it makes more where more can be seen.</summary>
    [Field] public int InstanceNum { get; set; } = LeastCells;

    public IReadOnlyList<TData> DataList => _pool.Data;

    /// <summary>All cells in the order in which they were made.</summary>
    public IReadOnlyList<ListItem<TItem>> Items => _pool.Items;

    /// <summary>The cell of the present page.</summary>
    public TItem? CurrentItem => GetPageCount() == 0 ? null : _pool.At(Target).item;

    Type IPlainList.CellType => typeof(TItem);
    string IPlainList.PlainPiece => "parts/Plain/Carousel";

    protected override float PageLength => (Items.Count > 0 ? Items[0].item : _item).Object.Rect.Size[Axis];

    private SceneObject Viewport => _viewport?.Object ?? _item.Object.Parent!;

    public void Initialize(IEnumerable<TData>? data, int page = 0)
    {
        _pool.SetData(data);
        SetPages(_pool.Data.Count, page);
    }

    /// <summary>Shows other records and stays on its page, or on the last where that is gone.</summary>
    public void Rebuild(IEnumerable<TData>? data)
    {
        TData[] records = [.. data ?? []];
        if (!PageDragging || records.Length != GetPageCount())
        {
            Initialize(records, Math.Min(WantedPage(), records.Length - 1));
            return;
        }
        // The pages stay in the player's hand.
        _pool.SetData(records);
        Refresh();
    }

    /// <summary>Makes cells ahead of the first records.</summary>
    public void Prebuild(int count) => _pool.Grow(Math.Max(LeastCells, count), _item, Viewport);

    public override void Refresh()
    {
        _pool.Invalidate();
        PlacePages();
        Rested();
        base.Refresh();
    }

    public void UpdateItems(Action<TItem> action)
    {
        foreach (var entry in Items) action(entry.item);
    }

    public virtual List<XIUIButton> GetButtons() => _pool.GetButtons();

    protected override void OnCreate()
    {
        base.OnCreate();
        _item.SetActive(false);
    }

    protected virtual void SetItem(TItem item, TData data) => Cells.Set(item, data);

    protected override void PlacePages()
    {
        var onEachSide = (int)MathF.Ceiling(Math.Min(Viewport.Rect.Size[Axis] / Step / 2, 16) - 0.01f);
        Prebuild(Math.Max(InstanceNum, 2 * onEachSide + 1));
        var first = (int)MathF.Round(Position) - Items.Count / 2;
        _pool.Show(first, Loops);
        for (var place = first; place < first + Items.Count; place++)
            _pool.At(place).item.Object.Rect.AnchoredPosition = _item.Object.Rect.AnchoredPosition + ShiftOf(place);
    }

    protected override void Rested()
    {
        for (var i = 0; i < Items.Count; i++)
        {
            if (Items[i].dataIndex is var index and >= 0) onForceUpdate?.Invoke(index, DataList[index], Items[i].item);
        }
    }

    private void Bind(ListItem<TItem> entry, TData data)
    {
        SetItem(entry.item, data);
        onUpdate?.Invoke(entry.dataIndex, data, entry.item);
    }
}

/// <summary>The part for such a carousel. Each Set goes back to the first page; Rebuild stays.</summary>
public abstract class XIUICarouselRect<TData, TItem> : VirtualCarouselRect<TData, TItem>, IPart<TData[]?>
    where TItem : Component
{
    public virtual void Set(TData[]? data) => Initialize(data);
}
