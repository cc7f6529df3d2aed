namespace VkoUI;

/// <summary>The game's button part: it also selects and labels the button on its object.</summary>
public class XIUIButtonExtends : XIUIButton
{
    [Field] private TextLabel? _label = null;

    /// <summary>A text or message that stands for its words while it is selected.</summary>
    [Field] private string _selectedLabel = "";

    private string? _defaultLabel;

    public UIButton? uiButton => button as UIButton;
    public UILabelButton? labelButton => button as UILabelButton;
    public RectTransform rectTransform => Object.Rect;

    public override bool isLock
    {
        get => base.isLock;
        set
        {
            base.isLock = value;
            uiButton?.Enabled = true;
        }
    }

    public override void LockWithFactor(string factor, bool useTransition = true)
    {
        base.LockWithFactor(factor, useTransition);
        uiButton?.Enabled = true;
    }

    public void SetEnabled(bool isEnabled) => isLock = !isEnabled;

    /// <summary>A button that is switched off hears no pointer at all, and keeps its look.</summary>
    public void SetButtonEnabled(bool isEnabled) => button.Enabled = isEnabled;

    public void SetSelected(bool isSelected)
    {
        if (uiButton is null) return;
        if (_selectedLabel.Length > 0)
        {
            _defaultLabel ??= _label?.DocumentText();
            SetLabel(isSelected ? LocalizeTranslator.Translate(_selectedLabel) : _defaultLabel);
        }
        uiButton.IsSelected = isSelected;
    }

    public void ToggleSelected() => uiButton?.IsSelected = !uiButton.IsSelected;

    public void SetLabel(string? label)
    {
        if (labelButton is not null) labelButton.SetLabel(label);
        else _label?.Text = label ?? "";
    }

    public void SetTerm(string term)
    {
        if (labelButton is not null) labelButton.SetTerm(term);
        else _label?.SetTerm(term);
    }
}
