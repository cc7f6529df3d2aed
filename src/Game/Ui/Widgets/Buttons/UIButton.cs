using Tarnel.Engine.Driving;

namespace VkoUI;

/// <summary>
/// The button of the game's screens: it sounds, ignores the second of two quick taps, and can look locked while it
/// still tells of a click.
/// </summary>
public class UIButton : VkoUIButton, IBackKeyTarget, IDrivenControl
{
    public const float THROTTLE_DUE_TIME = 0.5f;

    private const int Mouse = -1, FirstTouch = 0;

    [Field] private bool _useThrottle = true;
    [Field] private UISoundPlayer.SEList _enableSe = UISoundPlayer.SEList.SYS_TAP_DECISION;
    [Field] private UISoundPlayer.SEList _disableSe = UISoundPlayer.SEList.SYS_TAP_ERROR;

    // The times before which the next event of each kind is dropped.
    private double _nextDown, _nextClick, _nextLongTap;
    private LongPress? _longPress;
    private bool _isLongTap;
    private bool _owesUp;
    private bool _owesLongTapEnd;

    /// <summary>Whether it plays the clips "press", "release" and "Default", where it has them.</summary>
    [Field] public bool FeedBackAnimation { get; set; } = true;

    /// <summary>Whether a touchable lock shows and sounds at all.</summary>
    [Field] public bool TouchableLockState { get; set; }

    [Field] public bool playSe { get; set; } = true;

    /// <summary>For its own <see cref="onLongTap"/>; 0 switches that off.</summary>
    [Field] public float longTapSec { get; set; }

    [Field] public float longTapHoldSec { get; set; }

    public Action? onDown { get; set; }
    public Action? onUp { get; set; }
    public Action? onClick { get; set; }

    /// <summary>For a click while it is disabled: says why it is.</summary>
    public Action? onRefusedClick { get; set; }

    public Action? onExit { get; set; }
    public Action? onLongTap { get; set; }
    public Action? onLongTapEnd { get; set; }
    public Action? onHold { get; set; }

    public ISoundHandler? soundHandler { get; private set; }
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

    bool IDrivenControl.TakesClick => !_useThrottle || World.RealClock.Time >= Math.Max(_nextDown, _nextClick);

    protected override bool LooksEnabled => IsEnabled && !IsTouchableLockAndState();

    public bool IsTouchableLockAndState() => IsTouchableLock && TouchableLockState;

    public void SetEnabledSe(UISoundPlayer.SEList se) => _enableSe = se;
    public void SetDisabledSe(UISoundPlayer.SEList se) => _disableSe = se;

    public virtual void UpdateEnabledState() => UpdateButton();
    public virtual void UpdateHighlightedState(bool isHighlighted) => ChangeButtonView(isHighlighted);
    public virtual void UpdateSelectedState() => Selected?.ActiveSelf = IsSelected && !IsTouchableLockAndState();

    public virtual void UpdateTouchableLockState()
    {
        UpdateEnabledState();
        UpdateSelectedState();
    }

    public void StopLongTapRoutine() => _longPress?.Stop();

    public override void OnPointerDown(PointerEvent e)
    {
        if (!Accepts(e)) return;
        StopLongTapRoutine();
        _isLongTap = _owesLongTapEnd = _owesUp = false;
        if (!IsEnabled) return;

        UpdateHighlightedState(true);
        if (longTapSec > 0 && onLongTap is not null && !StillTarget.Holds(Object))
            (_longPress ??= new(this)).Begin(longTapSec, Rise, longTapHoldSec, () => IsEnabled ? onHold : null);
        _owesUp = Passes(ref _nextDown);
        if (_owesUp)
        {
            onDown?.Invoke();
            base.OnPointerDown(e);
        }
        PlayFeedback("press");
    }

    /// <summary>A press that was told gets its release, however soon: what repeats while held must stop.</summary>
    public override void OnPointerUp(PointerEvent e)
    {
        if (!Accepts(e)) return;
        StopLongTapRoutine();
        UpdateHighlightedState(false);
        var (owesUp, owesEnd) = (_owesUp, _owesLongTapEnd);
        _owesUp = _owesLongTapEnd = false;
        if (owesEnd) onLongTapEnd?.Invoke();
        else if (owesUp) onUp?.Invoke();
        if (owesUp) base.OnPointerUp(e);
        if (IsEnabled) PlayFeedback(e.IsDragging ? "Default" : "release");
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!Accepts(e)) return;
        StopLongTapRoutine();
        PlayTapSound();
        if (_isLongTap || (IsEnabled || onRefusedClick is not null) && !Passes(ref _nextClick)) return;
        if (!IsEnabled)
        {
            onRefusedClick?.Invoke();
            return;
        }
        onClick?.Invoke();
        base.OnPointerClick(e);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        if (!Accepts(e)) return;
        if (IsEnabled) onExit?.Invoke();
        base.OnPointerExit(e);
    }

    bool IBackKeyTarget.TryPress()
    {
        var part = Get<XIUIButton>();
        if (!IsEnabled || !Enabled || (onClick ?? part?.OnClick) is null) return false;
        PlayTapSound();
        onClick?.Invoke();
        part?.OnClick?.Invoke();
        return true;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateTouchableLockState();
    }

    private bool Accepts(PointerEvent e) => EnableMultiTap || e.Id is Mouse or FirstTouch;

    private bool Passes(ref double next)
    {
        var now = World.RealClock.Time;
        if (_useThrottle && now < next) return false;
        next = now + THROTTLE_DUE_TIME;
        return true;
    }

    private void PlayTapSound()
    {
        if (playSe) soundHandler = UISoundPlayer.Play(LooksEnabled ? _enableSe : _disableSe);
    }

    private void PlayFeedback(string clip)
    {
        if (FeedBackAnimation && Object.IsActive && animator is { } player && player.Has(clip)) player.Play(clip);
    }

    private void Rise()
    {
        _isLongTap = true;
        if (!Passes(ref _nextLongTap)) return;
        _owesLongTapEnd = onLongTapEnd is not null;
        onLongTap?.Invoke();
    }
}
