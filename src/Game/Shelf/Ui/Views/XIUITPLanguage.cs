namespace VkoUI;

/// <summary>Tells a view how the current language is written.</summary>
public sealed class XIUITPLanguage : XIUIData
{
    public bool IsJapanese() => TPLanguage.CurrentLanguage == TPLanguage.Japanese;
    public bool IsFullWidth() => TPLanguage.CurrentLanguage.IsFullWidth;
}
