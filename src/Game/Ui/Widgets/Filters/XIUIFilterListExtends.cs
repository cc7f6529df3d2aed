namespace VkoUI;

/// <summary>One group of a filter: the boxes that are written below it and not switched off there.</summary>
public abstract class XIUIFilterListExtends<TBox, TEntity, T> : XIUIData, IPart<TEntity[]?>
    where TBox : XIUIFilterBox<T>, IHasEntity<TEntity>
    where TEntity : UIFilterEntity<T>, new()
    where T : struct, Enum
{
    public TBox[] list => field ??= [.. Object.GetBelow<TBox>().Where(box => box.Object.ActiveSelf)];

    /// <summary>Also with no box ticked, though that lets all through.</summary>
    public bool IsFiltered => !list.All(box => box.isChecked);

    /// <summary>The ticked values. With all boxes ticked also those without a box, so that nothing is hidden.</summary>
    public List<T> FilteredList => IsFiltered
        ? [.. list.Where(box => box.isChecked).Select(box => box.filterType)]
        : [.. Enum.GetValues<T>()];

    /// <summary>Boxes beyond the records stay as they are.</summary>
    public void Set(TEntity[]? entities)
    {
        foreach (var (box, entity) in list.Zip(entities ?? [])) box.Set(entity);
    }

    /// <summary>A record for each box, which follows its box from then on.</summary>
    public TEntity[] CreateEntities(Func<T, bool> isOn) => [.. list.Select(box =>
    {
        var entity = new TEntity { isChecked = isOn(box.filterType) };
        entity.onValueChanged = (_, isChecked) => entity.isChecked = isChecked;
        return entity;
    })];

    /// <summary>The first box where none stands for the value.</summary>
    [Spare] public TBox GetFilterItemByFilterTarget(T type) => GetFilterItemByFilterIndex(DataTable.EnumToInt(type));

    /// <param name="number">That of the value, not a place in the list.</param>
    public TBox GetFilterItemByFilterIndex(int number) =>
        list.FirstOrDefault(box => DataTable.EnumToInt(box.filterType) == number) ?? list[0];

    public void SetCheckByFilteredList(IReadOnlyCollection<T> types)
    {
        foreach (var box in list) box.isChecked = types.Contains(box.filterType);
    }

    public void SetCheck(bool isChecked)
    {
        foreach (var box in list) box.isChecked = isChecked;
    }
}
