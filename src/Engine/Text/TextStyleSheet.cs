namespace Tarnel.Engine.Text;

/// <summary>Named pieces of markup: a text says what a word means, the sheet says how that looks.</summary>
public sealed class TextStyleSheet
{
    private readonly Dictionary<string, (string Open, string Close)> _styles = [];

    /// <summary>The markup that the style's tags stand for, such as "&lt;b>" and "&lt;/b>".</summary>
    public void Add(string name, string open, string close) => _styles[name] = (open, close);

    internal bool TryGet(ReadOnlySpan<char> name, out (string Open, string Close) style) =>
        _styles.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out style);
}
