namespace VkoUI;

/// <summary>
/// An effect that stands between a text part and its label, such as a counter. Those of one object form a chain in
/// their order.
/// </summary>
public abstract class TextEffectorBase : Component, ITextAdapter, ITranslatedText
{
    private string? _formatText;

    public abstract string? text { get; set; }

    public virtual int[] numList { get; set; } = [];

    /// <summary>Reads as translated.</summary>
    public virtual string? formatText
    {
        get => textAdapterGetModule.Translate(_formatText);
        set => _formatText = value;
    }

    public TextAdapterGetModule textAdapterGetModule => field ??= new TextAdapterGetModule(this);

    /// <summary>What it writes into.</summary>
    public ITextAdapter? Label => textAdapterGetModule.textObject;

    public RectTransform rectTransform => Label?.rectTransform ?? Object.Rect;
    public virtual float preferredWidth => Label?.preferredWidth ?? 0;
    public float preferredHeight => Label?.preferredHeight ?? 0;

    bool ITranslatedText.hasTranslator => true;

    /// <summary>Writes what it holds anew, as after a change of language.</summary>
    public virtual void Refresh()
    {
        if (Label is not { } below || (numList.Length == 0 && string.IsNullOrEmpty(text))) return;
        below.formatText = _formatText;
        if (numList.Length > 0) below.numList = numList;
        else below.text = text;
    }

    void ITranslatedText.Refresh()
    {
        textAdapterGetModule.ForgetTranslation();
        Refresh();
    }
}
