namespace VkoUI;

/// <summary>A button with a number beside its words; a screen may give either another colour for a while.</summary>
public abstract class UINumberButton : UILabelButton
{
    private readonly OverrideObject<Color> _labelColor = new();
    private readonly OverrideObject<Color> _numberColor = new();
    private bool _hasColors;

    [Field] private Color _disabledLabelColor = UIDesignConstant.FontColor.DISABLE_BUTTON_LABEL;
    [Field] private Color _disabledNumberColor = UIDesignConstant.FontColor.DISABLE;

    /// <summary>The message that its document gives it.</summary>
    public string defaultTerm { get; private set; } = "";

    protected abstract XIUITextExtends? Number { get; }

    [Spare] public void SetColor(Color color) => Recolor(_labelColor, color);
    [Spare] public void SetDefaultColor() => Recolor(_labelColor, null);

    public override void UpdateEnabledState()
    {
        base.UpdateEnabledState();
        if (!enableTransition || !Object.IsActive) return;
        TakeColors();
        _label?.Color = IsEnabled ? _labelColor.data : _disabledLabelColor;
        Number?.Label?.Color = IsEnabled ? _numberColor.data : _disabledNumberColor;
    }

    protected void SetNumberColor(Color? color) => Recolor(_numberColor, color);

    protected void SetNumberColor(XIUITextExtends.ColorType scheme)
    {
        if (Number is not { Label: { } label }) return;
        TakeColors();
        Number.SetColor(scheme);
        SetNumberColor(label.Color);
    }

    private void Recolor(OverrideObject<Color> holder, Color? color)
    {
        if (color is { } given) holder.Set(given);
        else holder.Reset();
        UpdateEnabledState();
    }

    private void TakeColors()
    {
        if (_hasColors) return;
        _hasColors = true;
        _labelColor.defaultData = _label?.Color ?? Color.White;
        _numberColor.defaultData = Number?.Label?.Color ?? Color.White;
        defaultTerm = _label?.Get<Localize>()?.Term ?? "";
    }
}

public sealed class UIAmountButton : UINumberButton
{
    [Field] private XIUITextExtends? _amount = null;

    [Spare] public XIUIAmountButton? xiui => Object.GetAbove<XIUIAmountButton>();
    public Action<UIAmountButton>? onStart { get; set; }

    protected override XIUITextExtends? Number => _amount;

    public void SetAmountColor(Color color) => SetNumberColor(color);
    public void SetAmountColor(XIUITextExtends.ColorType scheme) => SetNumberColor(scheme);
    [Spare] public void SetAmountDefaultColor() => SetNumberColor(null);

    protected override void OnStart()
    {
        base.OnStart();
        onStart?.Invoke(this);
    }
}

public sealed class UICounterButton : UINumberButton
{
    [Field] private XIUITextExtends? _counter = null;

    protected override XIUITextExtends? Number => _counter;

    [Spare] public void SetCounterColor(Color color) => SetNumberColor(color);
    [Spare] public void SetCounterColor(XIUITextExtends.ColorType scheme) => SetNumberColor(scheme);
    [Spare] public void SetCounterDefaultColor() => SetNumberColor(null);
}
