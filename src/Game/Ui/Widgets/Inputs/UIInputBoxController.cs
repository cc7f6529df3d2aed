namespace VkoUI;

/// <summary>
/// Watches the text field on its object: keeps markup out of it, checks its length, and locks a button while it or
/// one of the other boxes is not valid. Enter presses that button, and the first box of a modal that can be written in has
/// the keyboard at once.
/// </summary>
public sealed class UIInputBoxController : Component
{
    [Field] private InputControllerInfoData[] _otherInputControllers = [];
    [Field] private int _minCharCount;

    /// <summary>0 for no limit.</summary>
    [Field] private int _maxCharCount;

    /// <summary>The object of the button part.</summary>
    [Field] private SceneObject? _ctrlButton = null;

    /// <summary>Whether it opens with a text that is rather replaced than continued, and so is selected.</summary>
    [Field] private bool _isSuggestion = false;

    /// <summary>What Enter presses, where it is another.</summary>
    [Field] private SceneObject? _enterButton = null;

    private bool _isInitialized;
    private bool _isValidInput;

    public event Action<UIInputBoxController>? onEnterValidInput;
    public event Action<UIInputBoxController>? onExitValidInput;

    public TextField inputBox => field ??= Object.GetOrAdd<TextField>();

    public int minCharCount { get => _minCharCount; set => SetMinCharCount(value); }
    public int maxCharCount { get => _maxCharCount; set => SetMaxCharCount(value); }
    public string inputText { get => inputBox.Text; set => SetInputText(value); }

    public void Initialize()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        inputBox.MaxLength = _maxCharCount = Math.Max(0, _maxCharCount);
        _minCharCount = Math.Clamp(_minCharCount, 0, _maxCharCount);
        inputBox.Changed += OnChanged;
        inputBox.Submitted += _ => PressButton();
        UpdateButton();
    }

    public void SetMinCharCount(int minCount)
    {
        Initialize();
        _minCharCount = Math.Max(0, minCount);
        UpdateButton();
    }

    public void SetMaxCharCount(int maxCount)
    {
        Initialize();
        inputBox.MaxLength = _maxCharCount = Math.Max(0, maxCount);
        UpdateButton();
    }

    public void SetInputText(string? text)
    {
        if (text is null) return;
        Initialize();
        inputBox.Text = text;
    }

    public void UpdateButton()
    {
        var isValid = isValidInput(true);
        _ctrlButton?.Get<XIUIButton>()?.isLock = !isValid;
    }

    /// <param name="pIsOtherChk">Whether the other boxes must be valid too.</param>
    public bool isValidInput(bool pIsOtherChk)
    {
        Initialize();
        var length = inputText.Length;
        var isValid = length > 0 && length >= _minCharCount && (_maxCharCount == 0 || length <= _maxCharCount);
        if (isValid && pIsOtherChk) isValid = _otherInputControllers.All(IsNoObstacle);
        UpdateIsValidInput(isValid);
        return isValid;
    }

    public void UpdateIsValidInput(bool newValue)
    {
        if (newValue == _isValidInput) return;
        _isValidInput = newValue;
        (newValue ? onEnterValidInput : onExitValidInput)?.Invoke(this);
    }

    protected override void OnStart()
    {
        Initialize();
        if (Object.GetAbove<XIUIModalWindow>() is not { } modal) return;
        inputBox.SharesEscape = true;
        if (modal.Object.GetBelow<UIInputBoxController>().FirstOrDefault(box => box.inputBox.Interactable) != this) return;
        Object.GetAbove<UIClassBase>()?.AddInAnimationFinishCallBack(Begin);
        Object.Add<ModalKeyboard>();
    }

    private void Begin()
    {
        inputBox.Begin();
        if (_isSuggestion) inputBox.SelectAll();
    }

    private bool IsNoObstacle(InputControllerInfoData other) =>
        other.isIgnoreCheck || other.inputController is not { } box || box == this || box.isValidInput(false);

    /// <summary>Then lets go of the keyboard, or the next Enter would press again below what has opened.</summary>
    private void PressButton()
    {
        if ((_enterButton ?? _ctrlButton)?.Get<IBackKeyTarget>()?.TryPress() is true && inputBox.HasFocus)
            World.Focus.MoveTo(null);
    }

    private void OnChanged(string text)
    {
        // Nobody would see that a password was changed behind its dots.
        if (!inputBox.IsPassword && PlayerText.WithoutTags(text) is var plain && plain != text)
            inputBox.SetSilently(plain);
        UpdateButton();
    }

    public sealed class InputControllerInfoData
    {
        [Field] public UIInputBoxController? inputController { get; set; }
        [Field] public bool isIgnoreCheck { get; set; }
    }
}
