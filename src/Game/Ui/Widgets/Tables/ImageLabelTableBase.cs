namespace VkoUI;

/// <summary>A picture and a caption for each member of an enumeration.</summary>
public class ImageLabelTableBase<T> where T : struct, Enum
{
    [Field] private List<ImageLabelTableData> _table = [];

    public ImageLabelTableData? GetData(T type) => DataTable.GetData(_table, type);
    public int GetLength() => _table.Count;

    public sealed class ImageLabelTableData : TableDataBase<T>
    {
        [Field] public Sprite? image { get; set; }
        [Field] public string label { get; set; } = "";
    }
}
