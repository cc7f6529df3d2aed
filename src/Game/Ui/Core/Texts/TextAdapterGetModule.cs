namespace VkoUI;

/// <summary>
/// Finds what a text part or an effect writes into: the next effect on its object, and after the last one the label.
/// </summary>
public sealed class TextAdapterGetModule(Component parent)
{
    private TextLabel? _label;
    private ITextAdapter? _adapter;
    private (string? Source, string? Language, string? Result) _translated;

    /// <summary>The label of the object, or else the first one below it.</summary>
    public TextLabel? Label
    {
        get => _label.Exists() ? _label : _label = parent.Object.GetBelow<TextLabel>().FirstOrDefault();
        set => (_label, _adapter) = (value, null);
    }

    public TextEffectorBase? textEffector
    {
        get
        {
            var effectors = parent.Object.Components.OfType<TextEffectorBase>();
            return (parent is TextEffectorBase ? effectors.SkipWhile(other => other != parent).Skip(1) : effectors)
                .FirstOrDefault();
        }
    }

    public ITextAdapter? textObject =>
        _adapter ??= (ITextAdapter?)textEffector ?? (Label is { } label ? new TextAdapter(label, this) : null);

    /// <summary>A format in the language shown, where it is the label of a message; else the format itself.</summary>
    internal string? Translate(string? format)
    {
        if (format is null or "" or "{0}") return format;
        var language = parent.World.Texts.Language;
        if (_translated.Source != format || _translated.Language != language)
        {
            _translated = (format, language, LocalizeTranslator.Translate(format));
        }
        return _translated.Result;
    }

    /// <summary>The texts have been loaded anew.</summary>
    internal void ForgetTranslation() => _translated = default;
}
