namespace VkoUI;

/// <summary>A recycling list whose owner knows the height of each record, so that none has to be measured.</summary>
public abstract class VariableScrollView<TData, TItem> : UnevenList<TData, TItem> where TItem : Component
{
    private float[] _heights = [];

    /// <summary>Hands a record and its index to a cell. What replaces it must set the cell itself.</summary>
    public Action<ListItem<TItem>, TData, int>? onUpdate
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = static (entry, data, _) => Cells.Set(entry.item, data);

    /// <summary>Called with new records; answers through <see cref="SetRectSizeData"/>.</summary>
    public Action<IReadOnlyList<TData>>? setRectSize { get; set; }

    /// <summary>A record for which this isn't called is as high as the template.</summary>
    public void SetRectSizeData(int index, float size)
    {
        if (index >= 0 && index < _heights.Length) _heights[index] = size;
    }

    public override void Rebuild(IEnumerable<TData>? data)
    {
        if (initialized) Initialize(data);
    }

    protected override void Measure(float[] lengths)
    {
        _heights = lengths;
        Array.Fill(lengths, Item.Object.Rect.Size[Axis]);
        setRectSize?.Invoke(dataList);
    }

    protected override void Bind(ListItem<TItem> entry, TData data)
    {
        var cell = entry.item.Object.Rect;
        cell.Size = Compose(_heights[entry.dataIndex], cell.Size[Across]);
        onUpdate?.Invoke(entry, data, entry.dataIndex);
    }
}

/// <summary>The part for such a list.</summary>
public abstract class XIUIVariableScrollView<TData, TItem> : VariableScrollView<TData, TItem>, IPart<TData[]?>
    where TItem : Component
{
    public virtual void Set(TData[]? data) => Initialize(data);
}
