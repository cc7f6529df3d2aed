namespace VkoUI;

/// <summary>
/// A short list with a cell for each record. With a node "item" it copies that as often as needed, and a layout group
/// places the copies; without one, the cells are those written below it.
/// </summary>
public abstract class XIUIDataListBase<TCell, TEntity>
    : XIUIData, IPart<TEntity[]?>, INeedsParts, IHasButtons, IPlainList where TCell : Component
{
    [Field(Owns = true)] private readonly TCell? _item = null;

    /// <summary>The parent of the copies; the list's own object where there is none.</summary>
    [Field(Owns = true)] private readonly RectTransform? _container = null;

    private TCell[]? _list;

    /// <summary>The cells, in order.</summary>
    public TCell[] list => _list ??= isVariableList ? [] : CellsBelow();

    public TCell? Item => _item;

    public bool isVariableList => _item is not null;

    Type IPlainList.CellType => typeof(TCell);
    string IPlainList.PlainPiece => "parts/Plain/DataList";

    /// <summary>A node of that name within the template is the cell's own.</summary>
    private SceneObject Container =>
        _container?.Object is { } node && node.GetAbove<TCell>() != _item ? node : Object;

    /// <summary>Cells beyond the records are hidden, records beyond the cells left out. Null changes nothing.</summary>
    public virtual void Set(TEntity[]? entities)
    {
        if (entities is null) return;
        if (isVariableList) Resize(entities.Length);
        for (var i = 0; i < list.Length; i++)
        {
            list[i].SetActive(i < entities.Length);
            if (i >= entities.Length) continue;
            Cells.ForgetRecord(list[i].Object);
            EntitySetCallBack(list[i], entities[i]);
        }
        OnSet();
    }

    public virtual void OnSet() { }

    [Spare] public void SetListFromChildren() => _list = CellsBelow();

    /// <summary>Destroys all cells.</summary>
    [Spare] public void ResetList() => Resize(0);

    public virtual List<XIUIButton> GetButtons() => Cells.ButtonsOf(list);

    protected virtual void EntitySetCallBack(TCell cell, TEntity entity) => Cells.Set(cell, entity);

    protected override void OnCreate() => _item?.SetActive(false);

    private TCell[] CellsBelow() => [.. Object.GetBelow<TCell>().Where(cell => cell != _item)];

    private void Resize(int count)
    {
        _item?.SetActive(false);
        var had = list.Length;
        for (var i = count; i < had; i++)
        {
            // Hidden first, so that it takes no room for the rest of the frame.
            list[i].SetActive(false);
            list[i].Object.Destroy();
        }
        Array.Resize(ref _list, count);
        for (var i = had; i < count; i++) _list[i] = Cells.Copy(_item!, Container, i);
    }
}
