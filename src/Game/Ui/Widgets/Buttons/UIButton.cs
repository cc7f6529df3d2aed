namespace VkoUI;

/// <summary>
/// The button of the game's screens: it sounds, ignores the second of two quick taps, and can look locked while it
/// still tells of a click.
/// </summary>
public class UIButton : VkoUIButton
{
    public UIButton()
    {
        useThrottle = playSe = FeedBackAnimation = true;
        EnableMultiTap = false;
    }

    /// <summary>Whether a touchable lock shows and sounds at all.</summary>
    [Field] public bool TouchableLockState { get; set; }

    /// <summary>Whether it is the one action that a screen or window is there for.</summary>
    [Field] public bool IsMain { get; set; }

    public RectTransform rectTransform => Object.Rect;

    public override bool IsEnabled
    {
        get => base.IsEnabled;
        set
        {
            base.IsEnabled = value;
            if (Object is not null) UpdateEnabledState();
        }
    }

    /// <summary>One without a selected look can't be selected.</summary>
    public override bool IsSelected
    {
        get => base.IsSelected && Selected is not null;
        set
        {
            base.IsSelected = value;
            if (Object is not null) UpdateSelectedState();
        }
    }

    public override bool IsTouchableLock
    {
        get => base.IsTouchableLock;
        set
        {
            base.IsTouchableLock = value;
            if (Object is not null) UpdateTouchableLockState();
        }
    }

    protected override bool Reacts => IsEnabled;
    protected override bool LooksEnabled => IsEnabled && !IsTouchableLockAndState();

    public bool IsTouchableLockAndState() => IsTouchableLock && TouchableLockState;

    public virtual void UpdateEnabledState() => UpdateButton();
    [Spare] public virtual void UpdateHighlightedState(bool isHighlighted) => ChangeButtonView(isHighlighted);
    public virtual void UpdateSelectedState() => Selected?.ActiveSelf = IsSelected && !IsTouchableLockAndState();

    public virtual void UpdateTouchableLockState()
    {
        UpdateEnabledState();
        UpdateSelectedState();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateTouchableLockState();
    }
}
