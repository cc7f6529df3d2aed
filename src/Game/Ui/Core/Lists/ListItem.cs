namespace VkoUI;

/// <summary>A cell of a list or carousel, and the record that it shows at present.</summary>
public sealed class ListItem<TItem>(TItem item) where TItem : Component
{
    public TItem item { get; } = item;

    /// <summary>-1 while it is hidden for want of a record.</summary>
    public int dataIndex { get; internal set; } = -1;

    /// <summary>Where it stands in the row of all cells. Where that goes round, places count on past the end.</summary>
    internal int? Place { get; set; }
}
