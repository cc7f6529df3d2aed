namespace VkoUI;

/// <summary>A box with a caption that a tap on either checks and unchecks.</summary>
public sealed class UIControlsCheckBox : UIControlsSwitchBase, INeedsParts
{
    private const float DisabledAlpha = 0.4f;

    [Field] private readonly VkoUIButton _origin = null!;
    [Field] private readonly Image _mark = null!;
    [Field] private readonly TextLabel? _label = null;
    private Action? _onValueChanged;
    private Action? _onClickCallback;
    private bool _isListening;

    /// <summary>Whether a tap only runs the click callback, and the owner decides.</summary>
    [Field] public bool isManualMode { get; set; }

    /// <summary>Writing it tells nobody.</summary>
    public bool isChecked
    {
        get => isOn;
        set => _mark.Enabled = isOn = value;
    }

    public override void SetEvent()
    {
        if (!_isListening) _origin.onClick += Click;
        _isListening = true;
    }

    public override void OnToggle() => SetChecked(!isOn);

    /// <summary>A box that is hidden or disabled stays as it is.</summary>
    public void SetChecked(bool value)
    {
        if (value == isOn || !IsRunning || !isEnabled) return;
        isChecked = value;
        Get<ClipPlayer>()?.Play(value ? "On" : "Off");
        _onValueChanged?.Invoke();
    }

    public override void SetEnabled(bool isEnabled)
    {
        this.isEnabled = isEnabled;
        _origin.Object.GetOrAdd<CanvasGroup>().Alpha = isEnabled ? 1 : DisabledAlpha;
    }

    public override void SetOnValueChanged(Action? callback) => _onValueChanged = callback;
    public void SetOnClickCallback(Action? callback) => _onClickCallback = callback;
    public void SetLabel(string? label) => _label?.Text = label ?? "";

    protected override void OnCreate() => isChecked = isOn;

    private void Click()
    {
        if (!isManualMode) OnToggle();
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);
        _onClickCallback?.Invoke();
    }
}
