namespace VkoUI;

/// <summary>A list of whatever it may be, which can be put back to where it stood.</summary>
public interface IScrolledList
{
    /// <summary>How far it is scrolled from its top.</summary>
    float scrollPositionY { get; set; }
}

public static class ScrolledLists
{
    /// <summary>For a change within a list: whatever fills it anew, the player stays where he is.</summary>
    public static void KeepPlace(this IScrolledList list, Action fill)
    {
        var place = list.scrollPositionY;
        fill();
        list.scrollPositionY = place;
    }

    /// <inheritdoc cref="KeepPlace"/>
    public static async Task KeepPlaceAsync(this IScrolledList list, Func<Task> fill)
    {
        var place = list.scrollPositionY;
        await fill();
        list.scrollPositionY = place;
    }
}

/// <summary>
/// Shows any number of records in a scroll area with no more cells than can be seen. The cells are copies of the node
/// "item"; one that is stretched across the list fills its breadth. Derived classes say where each record stands.
/// </summary>
[UpdateOrder(10)]
public abstract class RecyclingList<TData, TItem> : XIUIData, INeedsParts, IHasButtons, IPlainList, IScrolledList,
    ILateUpdate
    where TItem : Component
{
    [Field(Owns = true)] private readonly TItem _item = null!;
    [Field(Owns = true)] private readonly ScrollArea? _scrollView = null;

    /// <summary>Says why there is nothing, while there isn't.</summary>
    [Field(Owns = true)] private readonly SceneObject? _emptyNote = null;

    private Vector2 _arrangedFor;

    protected RecyclingList() => Pool = new CellPool<TData, TItem>(PlaceAndBind);

    /// <summary>The one on its own object, unless the document names another.</summary>
    public ScrollArea ScrollView => _scrollView ?? Get<ScrollArea>()
        ?? throw new InvalidOperationException($"{this} has no scroll area: make it from parts/List");

    /// <summary>The gaps between cells.</summary>
    [Field] public Vector2 spacing { get; set; }

    /// <summary>Around all cells: left, bottom, right, top.</summary>
    [Field] public Vector4 padding { get; set; }

    [Field] public int initialFocusedIndex { get; set; }

    public TItem Item => _item;
    public bool initialized { get; private set; }
    public int dataCount => Pool.Data.Count;
    public IReadOnlyList<TData> dataList => Pool.Data;

    /// <summary>All cells in the order in which they were made, hidden ones too.</summary>
    public IReadOnlyList<ListItem<TItem>> listItems => Pool.Items;

    /// <summary>How far it is scrolled from its left end.</summary>
    public float scrollPositionX
    {
        get => -Container.AnchoredPosition.X;
        set => ScrollTo(new Vector2(value, scrollPositionY));
    }

    public float scrollPositionY
    {
        get => Container.AnchoredPosition.Y;
        set => ScrollTo(new Vector2(scrollPositionX, value));
    }

    /// <summary>How far it can be scrolled.</summary>
    public Vector2 scrollRange => Vector2.Max(Container.Size - ViewSize, Vector2.Zero);

    Type IPlainList.CellType => typeof(TItem);
    string IPlainList.PlainPiece => "parts/Plain/List";

    /// <summary>The direction in which it scrolls: 0 for x, 1 for y.</summary>
    protected int Axis => ScrollView.Vertical ? 1 : 0;

    protected int Across => 1 - Axis;
    protected Vector2 ViewSize => ScrollView.View.Size;
    protected Vector2 PaddingBefore => new(padding.X, padding.W);
    protected Vector2 PaddingAfter => new(padding.Z, padding.Y);

    /// <summary>The room across the list, without the padding.</summary>
    protected float Breadth => (ViewSize - PaddingBefore - PaddingAfter)[Across];

    protected bool FillsBreadth => _item.Object.Rect.AnchorMin[Across] != _item.Object.Rect.AnchorMax[Across];

    /// <summary>How far it is scrolled in its direction.</summary>
    protected float Offset
    {
        get => Axis == 0 ? scrollPositionX : scrollPositionY;
        set => ScrollTo(Compose(value, 0));
    }

    private protected CellPool<TData, TItem> Pool { get; }

    private RectTransform Container => ScrollView.Content!;

    /// <summary>Shows the records from the initial focus on.</summary>
    public virtual void Initialize(IEnumerable<TData>? data)
    {
        if (!initialized) Prepare();
        Pool.SetData(data);
        Arrange();
        initialized = true;
        SetFocus(initialFocusedIndex);
    }

    /// <summary>Shows other records and stays where it is. Does nothing before the first records.</summary>
    public virtual void Rebuild(IEnumerable<TData>? data)
    {
        if (!initialized) return;
        Pool.SetData(data);
        Rearrange();
    }

    /// <summary>Scrolls to a record, as far as it can.</summary>
    public void SetFocus(int index)
    {
        if (initialized) Offset = FocusOffset(index);
    }

    /// <summary>Sets all cells anew, as after a change within their records.</summary>
    public void Refresh()
    {
        Pool.Invalidate();
        if (initialized) ShowCells();
    }

    public virtual void AddRange(IEnumerable<TData>? data) => InsertRange(dataCount, data);

    public void InsertRange(int start, IEnumerable<TData>? data)
    {
        if (data is null) return;
        Pool.Data.InsertRange(Math.Clamp(start, 0, dataCount), data);
        Rearrange();
    }

    [Spare] public void RemoveListDatas(IEnumerable<TData> data)
    {
        foreach (var record in data.ToArray()) Pool.Data.Remove(record);
        Rearrange();
    }

    [Spare] public void RemoveRange(int start, int count)
    {
        start = Math.Clamp(start, 0, dataCount);
        Pool.Data.RemoveRange(start, Math.Clamp(count, 0, dataCount - start));
        Rearrange();
    }

    public virtual List<XIUIButton> GetButtons() => Pool.GetButtons();

    public virtual void LateUpdate()
    {
        if (!initialized) return;
        if (ViewSize != _arrangedFor) Rearrange();
        else ShowCells();
    }

    protected override void OnCreate() => _item.SetActive(false);

    /// <summary>Works out where the records stand, makes the cells and returns the length of it all.</summary>
    protected abstract float LayOut();

    /// <summary>The first record that needs a cell at the present offset.</summary>
    protected abstract int FirstShown();

    /// <summary>The upper left corner of a record's cell, counted to the right and down.</summary>
    protected abstract Vector2 CornerOf(int index);

    protected abstract float OffsetOf(int index);

    /// <summary>What a cell measures across the list where it fills the breadth.</summary>
    protected virtual float CellBreadth() => Breadth;

    protected abstract void Bind(ListItem<TItem> entry, TData data);

    protected float FocusOffset(int index) => index < 0 || dataCount == 0
        ? 0
        : Math.Clamp(OffsetOf(Math.Min(index, dataCount - 1)), 0, scrollRange[Axis]);

    protected void MakeCells(int count) => Pool.Grow(Math.Min(count, dataCount), _item, Container.Object);

    protected Vector2 Compose(float along, float across) => Axis == 0 ? new(along, across) : new(across, along);

    /// <summary>The room that a cell takes.</summary>
    protected static Vector2 Extent(RectTransform cell) =>
        cell.Size * new Vector2(cell.LocalScale.X, cell.LocalScale.Y);

    protected virtual void ShowCells() => Pool.Show(FirstShown());

    private void Prepare()
    {
        Cells.StopLayout(Container.Object);
        Container.AnchorMin = Container.AnchorMax = Container.Pivot = Vector2.UnitY;
        Container.AnchoredPosition = default;
    }

    private void Arrange()
    {
        _arrangedFor = ViewSize;
        Container.Size = Compose(LayOut(), ViewSize[Across]);
        Pool.Invalidate();
        _emptyNote?.ActiveSelf = dataCount == 0;
    }

    private void Rearrange()
    {
        if (!initialized) return;
        Arrange();
        if (Offset > scrollRange[Axis]) Offset = scrollRange[Axis];
        else ShowCells();
    }

    private void ScrollTo(Vector2 offset)
    {
        if (!initialized) return;
        offset = Vector2.Clamp(offset, Vector2.Zero, scrollRange);
        ScrollView.Stop();
        Container.AnchoredPosition = offset with { X = -offset.X };
        ShowCells();
    }

    private void PlaceAndBind(ListItem<TItem> entry, TData data)
    {
        var cell = entry.item.Object.Rect;
        var size = cell.Size;
        if (FillsBreadth) size[Across] = CellBreadth();
        cell.AnchorMin = cell.AnchorMax = Vector2.UnitY;
        cell.Size = size;
        Bind(entry, data);

        // One that is only being measured has no place yet.
        if (entry.Place is null) return;
        var pivot = CornerOf(entry.dataIndex) + Extent(cell) * cell.Pivot with { Y = 1 - cell.Pivot.Y };
        cell.AnchoredPosition = pivot with { Y = -pivot.Y };
    }
}
