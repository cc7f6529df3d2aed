namespace VkoUI;

/// <summary>A recycling list or grid whose cells are all of one size.</summary>
public abstract class DynamicVirtualScrollView<TData, TItem> : RecyclingList<TData, TItem> where TItem : Component
{
    /// <summary>The cells that stand side by side, across the list.</summary>
    private int _lanes = 1;

    /// <summary>What the template takes, unless given.</summary>
    [Field] private Vector2 _cellSize;

    private Vector2 _pitch = Vector2.One;
    private Vector2 _origin;
    private int _leadingLine;

    /// <summary>How many cells a horizontal list has one below the other.</summary>
    [Field] public int numRows { get; set; } = 1;

    /// <summary>How many cells a vertical list has side by side.</summary>
    [Field] public int numColumns { get; set; } = 1;

    /// <summary>Leaves room before the first cell and after the last, so that each can stand in the middle.</summary>
    [Field] public bool isCentered { get; set; }

    /// <summary>Takes as many columns (or rows) as fit, and centres them.</summary>
    [Field] public bool isFlexible { get; set; }

    /// <summary>The room for a cell.</summary>
    public Vector2 cellSize
    {
        get => _cellSize != default ? _cellSize : initialized ? _pitch - spacing : Extent(Item.Object.Rect);
        set => _cellSize = value;
    }

    /// <summary>Hands a record to a cell. Add to it with +=; what replaces it must set the cell itself.</summary>
    public Action<ListItem<TItem>, TData>? onUpdate
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = static (entry, data) => Cells.Set(entry.item, data);

    /// <summary>Called with the first row (or column) in view when that has become another.</summary>
    public Action<int>? onChangeScrollIndex { get; set; }

    /// <summary>By how many rows (or columns) it can scroll.</summary>
    [Spare] public int scrollIndexCount => (int)(scrollRange[Axis] / _pitch[Axis]);

    /// <summary>The row (or column) at the start of the view.</summary>
    [Spare] public int GetFocusedIndex() => LineAt(Offset + 0.01f);

    /// <summary>The normalised position that focusing a record leads to.</summary>
    [Spare] public Vector2 GetFocusPosition(int index)
    {
        var part = scrollRange[Axis] > 0 ? FocusOffset(index) / scrollRange[Axis] : 0;
        return Axis == 0 ? new Vector2(part, 1) : new Vector2(0, 1 - part);
    }

    protected override float LayOut()
    {
        _lanes = Math.Max(1, Axis == 0 ? numRows : numColumns);
        _pitch = Vector2.Max(MeasureCell() + spacing, Vector2.One);
        _origin = PaddingBefore;
        if (FillsBreadth)
        {
            _pitch[Across] = CellBreadth() + spacing[Across];
        }
        else if (isFlexible)
        {
            var room = Breadth + spacing[Across];
            _lanes = Math.Max(1, (int)(room / _pitch[Across]));
            _origin[Across] += Math.Max(0, room - _lanes * _pitch[Across]) / 2;
        }

        var after = PaddingAfter[Axis];
        if (isCentered)
        {
            _origin[Axis] = (ViewSize[Axis] + spacing[Axis] - _pitch[Axis]) / 2;
            after = _origin[Axis] - spacing[Axis];
        }

        MakeCells(((int)(ViewSize[Axis] / _pitch[Axis]) + 2) * _lanes);
        var lines = (dataCount + _lanes - 1) / _lanes;
        return lines * _pitch[Axis] + _origin[Axis] + after;
    }

    protected override int FirstShown() => LineAt(Math.Min(Offset, scrollRange[Axis]) - _origin[Axis]) * _lanes;

    protected override Vector2 CornerOf(int index) => _origin + Compose(index / _lanes, index % _lanes) * _pitch;

    protected override float OffsetOf(int index) => index / _lanes * _pitch[Axis];

    protected override float CellBreadth() => (Breadth + spacing[Across]) / _lanes - spacing[Across];

    protected override void Bind(ListItem<TItem> entry, TData data) => onUpdate?.Invoke(entry, data);

    protected override void ShowCells()
    {
        base.ShowCells();
        var line = FirstShown() / _lanes;
        if (line == _leadingLine) return;
        _leadingLine = line;
        onChangeScrollIndex?.Invoke(line);
    }

    private int LineAt(float offset) => (int)(Math.Max(0, offset) / _pitch[Axis]);

    /// <summary>Cells that fit themselves to what they show are all given the room of the largest.</summary>
    private Vector2 MeasureCell()
    {
        if (_cellSize != default) return _cellSize;
        if (dataCount == 0 || Item.Get<SizeFitter>() is null) return Extent(Item.Object.Rect);
        MakeCells(1);
        return Enumerable.Range(0, dataCount).Select(index => Extent(Pool.Try(index))).Aggregate(Vector2.Max);
    }
}

/// <summary>The part for such a list. Each Set scrolls back to the initial focus; Rebuild stays where it is.</summary>
public abstract class XIUIVirtualScrollView<TData, TItem> : DynamicVirtualScrollView<TData, TItem>, IPart<TData[]?>
    where TItem : Component
{
    public virtual void Set(TData[]? data) => Initialize(data);
}
