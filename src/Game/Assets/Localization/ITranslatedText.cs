namespace Tarnel;

/// <summary>A component that shows a text and writes it anew when the language changes.</summary>
public interface ITranslatedText
{
    bool hasTranslator { get; }

    void Refresh();
}
