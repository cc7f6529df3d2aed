namespace VkoUI;

/// <summary>
/// Gives the label on its object the text of a message, in the language shown, until code writes another.
/// </summary>
public sealed class Localize : Component, ITranslatedText
{
    private string _written = "";

    /// <summary>The label of the message, such as "General.Close".</summary>
    [Field] public string Term { get; private set; } = "";

    bool ITranslatedText.hasTranslator => true;

    public void SetTerm(string term)
    {
        Term = term;
        Get<TextLabel>()?.Text = _written = LocalizeTranslator.Translate(term);
    }

    public void Refresh()
    {
        if (Get<TextLabel>() is { } label && (label.Text == _written || label.Text.Length == 0)) SetTerm(Term);
    }

    protected override void OnCreate() => Refresh();
}
