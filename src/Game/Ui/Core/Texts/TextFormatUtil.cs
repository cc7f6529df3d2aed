namespace VkoUI;

/// <summary>Formats that never fail: a text of a document or a translation must not stop a view.</summary>
public static class TextFormatUtil
{
    /// <summary>The value in the format; the bare value where the format is empty, faulty or wants several.</summary>
    public static string FormatIgnoreErrorFormat(string? formatText, string? value) =>
        (formatText is null or "" or "{0}" ? value : TryFormat(formatText, value) ?? value) ?? "";

    /// <summary>The numbers in the format; nothing where it is faulty or wants more.</summary>
    public static string FormatNumList(string? formatText, int[] numList) =>
        TryFormat(formatText ?? "{0}", [.. numList.Cast<object>()]) ?? "";

    private static string? TryFormat(string format, params ReadOnlySpan<object?> values)
    {
        try
        {
            return Wording.Format(format, values);
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
