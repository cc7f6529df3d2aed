namespace VkoUI;

/// <summary>A button whose words can be changed, with or without an icon beside them.</summary>
public class UILabelButton : UIIconButton
{
    [Field] protected TextLabel? _label;
    [Field] private UIIconLabelLayout? _iconLabelLayout = null;

    /// <summary>The words that its document gives it.</summary>
    public string defaultLabel => field ??= _label?.DocumentText() ?? "";

    public void SetLabel(string? text)
    {
        _ = defaultLabel;
        _label?.Text = text ?? "";
        _iconLabelLayout?.SetSize();
    }

    public void SetTerm(string term)
    {
        _ = defaultLabel;
        _label?.SetTerm(term);
        _iconLabelLayout?.SetSize();
    }

    [Spare] public void UpdateIconLabelLayout() => _iconLabelLayout?.UpdateSize();

    protected override void OnStart() => _iconLabelLayout?.SetSize();
}
