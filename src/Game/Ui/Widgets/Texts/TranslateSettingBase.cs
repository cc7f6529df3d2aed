namespace VkoUI;

/// <summary>The words for the members of an enumeration: the messages "Area.MEMBER".</summary>
public abstract class TranslateSettingBase<T>(string area) where T : struct, Enum
{
    public sealed record TranslateData(T textType, string text);

    private readonly Dictionary<T, TranslateData> _dataList =
        Enum.GetValues<T>().ToDictionary(member => member, member => new TranslateData(member, $"{area}.{member}"));

    public TranslateData? GetData(T textType) => _dataList.GetValueOrDefault(textType);

    /// <param name="isTranslate">Without it the answer is the label of the message.</param>
    public string GetText(T textType, bool isTranslate = true) => GetData(textType) is not { } row ? ""
        : isTranslate ? LocalizeTranslator.Translate(row.text)
        : row.text;
}
