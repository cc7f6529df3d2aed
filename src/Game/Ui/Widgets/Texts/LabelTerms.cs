namespace VkoUI;

public static class LabelTerms
{
    /// <summary>Shows a message, also after a change of language.</summary>
    public static void SetTerm(this TextLabel label, string term) => label.Object.GetOrAdd<Localize>().SetTerm(term);

    /// <summary>Its message where it has one, which a hidden label doesn't show yet; else its text.</summary>
    public static string DocumentText(this TextLabel label) =>
        label.Get<Localize>() is { } words ? LocalizeTranslator.Translate(words.Term) : label.Text;
}
