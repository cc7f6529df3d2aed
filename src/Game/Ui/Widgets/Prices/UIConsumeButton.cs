using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>A button that states a price. Amounts and icons turn grey while it is disabled.</summary>
public sealed class UIConsumeButton : UIButton
{
    [Field] private TextLabel? _label = null;
    [Field] private TextLabel[] _consumeLabels = [];
    [Field] private Image? _consumingIcon = null;
    [Field] private Color _disabledColor = FontColor.DISABLE;
    private Color[] _labelCurrentColors = [];
    private bool _isGrey;

    public UIConsumeButton() => Heed = Heed.Price;

    [Field] public Image? arrowIcon { get; private set; }

    /// <summary>The message that its document gives the caption.</summary>
    public string defaultTerm => field ??= _label?.Get<Localize>()?.Term ?? "";

    [Spare] public void SetTerm(string term)
    {
        _ = defaultTerm;
        _label?.SetTerm(term);
    }

    /// <summary>Notes the colours that the amounts go back to when it is enabled.</summary>
    public void SetAmountCurrentColor() => _labelCurrentColors = [.. _consumeLabels.Select(label => label.Color)];

    public override void UpdateEnabledState()
    {
        base.UpdateEnabledState();
        if (_isGrey != IsEnabled) return;
        _isGrey = !IsEnabled;
        if (_isGrey) SetAmountCurrentColor();
        foreach (var (label, color) in _consumeLabels.Zip(_labelCurrentColors))
        {
            label.Color = _isGrey ? _disabledColor : color;
        }
        _consumingIcon?.Color = _isGrey ? _disabledColor : Color.White;
        arrowIcon?.Color = _isGrey ? _disabledColor : Color.White;
    }
}
