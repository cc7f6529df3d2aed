namespace VkoUI;

/// <summary>
/// A few cells that show a stretch of a long row of records. The cell at a place is that of its remainder, so when the
/// stretch moves by one, only one cell gets another record.
/// </summary>
/// <param name="bind">Hands a record to a cell, whose <c>dataIndex</c> is set by then.</param>
internal sealed class CellPool<TData, TItem>(Action<ListItem<TItem>, TData> bind) where TItem : Component
{
    private readonly List<ListItem<TItem>> _items = [];

    public List<TData> Data { get; private set; } = [];

    /// <summary>In the order in which they were made.</summary>
    public IReadOnlyList<ListItem<TItem>> Items => _items;

    /// <summary>Takes a copy, so that neither side sees the other's edits.</summary>
    public void SetData(IEnumerable<TData>? data)
    {
        Data = [.. data ?? []];
        Invalidate();
    }

    /// <summary>Has every cell set anew when it is next shown.</summary>
    public void Invalidate()
    {
        foreach (var entry in _items) entry.Place = null;
    }

    public void Grow(int count, TItem template, SceneObject parent)
    {
        template.SetActive(false);
        if (_items.Count >= count) return;
        while (_items.Count < count) _items.Add(new ListItem<TItem>(Cells.Copy(template, parent, _items.Count)));
        Invalidate();
    }

    public ListItem<TItem> At(int place) => _items[Cells.Wrap(place, _items.Count)];

    /// <summary>Shows the places from the first on, as many as it has cells.</summary>
    /// <param name="loops">Whether the records begin again after the last.</param>
    public void Show(int first, bool loops = false)
    {
        for (var place = first; place < first + _items.Count; place++)
        {
            var entry = At(place);
            if (entry.Place == place) continue;
            entry.Place = place;
            Bind(entry, loops && Data.Count > 0 ? Cells.Wrap(place, Data.Count) : place);
        }
    }

    /// <summary>Has a cell show a record for a moment, to learn its size.</summary>
    public RectTransform Try(int index)
    {
        var entry = _items[0];
        entry.Place = null;
        Bind(entry, index);
        return entry.item.Object.Rect;
    }

    public List<XIUIButton> GetButtons() => Cells.ButtonsOf(_items.Select(entry => entry.item));

    private void Bind(ListItem<TItem> entry, int index)
    {
        var hasRecord = index >= 0 && index < Data.Count;
        entry.dataIndex = hasRecord ? index : -1;
        Cells.ForgetRecord(entry.item.Object);
        entry.item.SetActive(hasRecord);
        if (hasRecord) bind(entry, Data[index]);
    }
}
