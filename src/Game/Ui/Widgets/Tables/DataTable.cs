using System.Globalization;

namespace VkoUI;

/// <summary>A row of a list in a document, found by a member of an enumeration.</summary>
public class TableDataBase<T> where T : struct, Enum
{
    [Field] public T type { get; set; }

    public int GetTypeToInt() => DataTable.EnumToInt(type);
}

public class TableData<T, TData> : TableDataBase<T> where T : struct, Enum
{
    [Field] public TData? data { get; set; }
}

public class MessageData<T> : TableDataBase<T> where T : struct, Enum
{
    /// <summary>The label of a message.</summary>
    [Field] public string text { get; set; } = "";
}

public static class DataTable
{
    public static int EnumToInt<T>(T source) where T : struct, Enum =>
        Convert.ToInt32(source, CultureInfo.InvariantCulture);

    /// <summary>The row at the key's own place where it has that key, else the first that has.</summary>
    public static TRow? GetData<TRow, T>(IReadOnlyList<TRow>? source, T type)
        where TRow : TableDataBase<T> where T : struct, Enum
    {
        if (source is null) return null;
        var key = EnumToInt(type);
        return source.ElementAtOrDefault(key) is { } placed && placed.GetTypeToInt() == key
            ? placed
            : source.FirstOrDefault(row => row.GetTypeToInt() == key);
    }

    /// <summary>The datum of the row, or the default where there is none.</summary>
    public static TData? GetValue<T, TData>(IReadOnlyList<TableData<T, TData>>? source, T type)
        where T : struct, Enum => GetData(source, type) is { } row ? row.data : default;

    /// <summary>The text of the row in the language shown; empty where there is none.</summary>
    [Spare] public static string GetMessage<T>(IReadOnlyList<MessageData<T>>? source, T type) where T : struct, Enum =>
        GetData(source, type) is { } row ? LocalizeTranslator.Translate(row.text) : "";
}
