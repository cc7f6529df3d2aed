namespace VkoUI;

public static class ShownCells
{
    /// <summary>The cells of a list that show a record at present.</summary>
    public static IEnumerable<TItem> Shown<TData,
    TItem>(this RecyclingList<TData, TItem> list) where TItem : Component =>
        list.listItems.Where(entry => entry.dataIndex >= 0).Select(entry => entry.item);

    /// <summary>The cell that shows a record; none while that is scrolled out of sight.</summary>
    public static TItem? ShownAt<TData,
    TItem>(this RecyclingList<TData, TItem> list, int index) where TItem : Component =>
        list.listItems.FirstOrDefault(entry => entry.dataIndex == index && index >= 0)?.item;
}
