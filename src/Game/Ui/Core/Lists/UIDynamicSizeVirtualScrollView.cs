namespace VkoUI;

/// <summary>A recycling list whose cells take the length that their record gives them, as in a chat.</summary>
public abstract class UIDynamicSizeVirtualScrollView<TData, TItem> : UnevenList<TData, TItem> where TItem : Component
{
    private const float ScrollSeconds = 0.25f;

    private Tween _autoScroll;

    public enum FitTo { TOP, CENTER, BOTTOM }

    /// <summary>Where the first record stands in the view, and any that is focused.</summary>
    [Field] public FitTo fitTo { get; set; }

    /// <summary>Hands a record to a cell. Add to it with +=; what replaces it must set the cell itself.</summary>
    public Action<ListItem<TItem>, TData>? OnUpdate
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = static (entry, data) => Cells.Set(entry.item, data);

    /// <summary>Whether it is on its way to a record that has been focused.</summary>
    public bool IsAutoScrolling => _autoScroll.IsRunning;

    /// <summary>How many records lie before those that have cells.</summary>
    [Spare] public int OutsideIndexCount => FirstShown();

    protected override float Fit => (int)fitTo / 2f;

    /// <summary>Goes to the initial focus only the first time. With null, the present records stay.</summary>
    public override void Initialize(IEnumerable<TData>? data)
    {
        if (initialized) Rebuild(data);
        else base.Initialize(data);
    }

    public override void Rebuild(IEnumerable<TData>? data) => base.Rebuild(data ?? dataList);

    /// <summary>Takes all records, the old ones with the new.</summary>
    public override void AddRange(IEnumerable<TData>? data) => Rebuild(data);

    public void SetFocus(int index, bool isAnimated)
    {
        _autoScroll.End();
        if (!isAnimated || !initialized)
        {
            SetFocus(index);
            return;
        }
        _autoScroll = World.Tweens
            .Run(this, Offset, FocusOffset(index), ScrollSeconds, static (list, offset) => list.Offset = offset)
            .With(Ease.QuadOut).On(World.RealClock);
    }

    protected override void Measure(float[] lengths)
    {
        MakeCells(1);
        for (var i = 0; i < lengths.Length; i++) lengths[i] = Extent(Pool.Try(i))[Axis];
    }

    protected override void Bind(ListItem<TItem> entry, TData data) => OnUpdate?.Invoke(entry, data);
}

/// <summary>The part for such a list. It stays where it is when it is set again.</summary>
public abstract class XIUIDynamicSizeVirtualScrollView<TData, TItem>
    : UIDynamicSizeVirtualScrollView<TData, TItem>, IPart<TData[]?> where TItem : Component
{
    public virtual void Set(TData[]? data) => Initialize(data);
}
