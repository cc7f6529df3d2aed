using Tarnel.Engine.Driving;

namespace VkoUI;

/// <summary>
/// The button beneath every button part. It turns the pointer's events into a press, a click or a long tap, which it
/// tells its actions and then its part; it can sound, and ignore the second of two quick taps.
/// </summary>
public partial class VkoUIButton
    : Component, IPointerClick, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IHeeded, IBackKeyTarget,
        IDrivenControl
{
    public const float THROTTLE_DUE_TIME = 0.5f;

    private const int Mouse = -1, FirstTouch = 0;

    [Field] private UISoundPlayer.SEList _enableSe = UISoundPlayer.SEList.SYS_TAP_DECISION;
    [Field] private UISoundPlayer.SEList _disableSe = UISoundPlayer.SEList.SYS_TAP_ERROR;

    private bool _isEnabled = true;

    // Until when the next event of each kind is dropped. Frames count too: what the first click sets off may hold up
    // the picture, and with that the second.
    private (double Time, long Frame) _nextDown, _nextClick;

    /// <summary>Whether the press was told; none if it began while the button was disabled.</summary>
    private bool? _owesUp;

    /// <summary>While it holds, a disabled button still raises its events.</summary>
    [Field] public virtual bool IsTouchableLock { get; set; }

    /// <summary>Whether it hears all fingers, and not only the first.</summary>
    [Field] public bool EnableMultiTap { get; set; } = true;

    /// <summary>Whether it drops what comes within <see cref="THROTTLE_DUE_TIME"/> of the last of its kind.</summary>
    [Field] public bool useThrottle { get; set; }

    [Field] public Heed Heed { get; set; }

    /// <summary>Whether a click sounds.</summary>
    [Field] public bool playSe { get; set; }

    /// <summary>Whether it plays the clips "press", "release" and "Default", where it has them.</summary>
    [Field] public bool FeedBackAnimation { get; set; }

    /// <summary>For its own <see cref="onLongTap"/>; 0 switches that off.</summary>
    [Field] public float longTapSec { get; set; }

    [Field] public float longTapHoldSec { get; set; }

    [Field]
    public virtual bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            UpdateButton();
        }
    }

    public Action? onClick { get; set; }

    /// <summary>For a click while it is disabled: says why it is.</summary>
    public Action? onRefusedClick { get; set; }

    public Action? onDown { get; set; }
    public Action? onUp { get; set; }
    public Action? onExit { get; set; }
    public Action? onLongTap { get => Hold.OnRise; set => Hold.OnRise = value; }
    public Action? onLongTapEnd { get => Hold.OnEnd; set => Hold.OnEnd = value; }
    [Spare] public Action? onHold { get => Hold.OnRepeat; set => Hold.OnRepeat = value; }

    /// <summary>The last click.</summary>
    public PointerEvent pointerEventData { get; private set; }

    public ISoundHandler? soundHandler { get; private set; }

    bool IDrivenControl.TakesClick => !useThrottle || IsDue(_nextDown) && IsDue(_nextClick);

    /// <summary>The part that hears it, after its own actions.</summary>
    internal XIUIButton? Part { get; set; }

    /// <summary>Whether it raises its events.</summary>
    protected virtual bool Reacts => _isEnabled || IsTouchableLock;

    private LongTap Hold => field ??= new(this, () => !IsEnabled || StillTarget.Holds(Object));

    public void SetEnabledSe(UISoundPlayer.SEList se) => _enableSe = se;
    public void SetDisabledSe(UISoundPlayer.SEList se) => _disableSe = se;

    public void StopLongTapRoutine() => Hold.Stop();

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (!Accepts(e)) return;
        ChangeButtonView(isDown: true);
        Hold.Begin(longTapSec, longTapHoldSec);
        _owesUp = Reacts ? Passes(ref _nextDown) : null;
        if (_owesUp is true)
        {
            onDown?.Invoke();
            Part?.Down();
        }
        PlayFeedback("press");
    }

    /// <summary>A press that was told gets its release, however soon: what repeats while held must stop.</summary>
    public virtual void OnPointerUp(PointerEvent e)
    {
        if (!Accepts(e)) return;
        ChangeButtonView(isDown: false);
        var isTold = _owesUp ?? Reacts;
        _owesUp = null;
        if (!Hold.End() && (isTold || Hold.HasRisen)) onUp?.Invoke();
        if (isTold && Reacts) Part?.Up();
        PlayFeedback(e.IsDragging ? "Default" : "release");
    }

    void IHeeded.OnVainPress()
    {
        if (playSe) UISoundPlayer.Play(_disableSe);
    }

    public virtual void OnPointerEnter(PointerEvent e) => ShowHover(true);

    public virtual void OnPointerExit(PointerEvent e)
    {
        if (!Accepts(e)) return;
        ShowHover(false);
        ChangeButtonView(isDown: false);
        if (!Reacts) return;
        onExit?.Invoke();
        Part?.Exit();
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!Accepts(e)) return;
        Hold.Stop();
        PlayTapSound();
        if (Hold.HasRisen || !Reacts && onRefusedClick is null || !Passes(ref _nextClick)) return;
        if (!Reacts)
        {
            onRefusedClick?.Invoke();
            return;
        }
        pointerEventData = e;
        onClick?.Invoke();
        Part?.Click();
        World.Only<Watchers>().Clicked?.Invoke(this);
    }

    bool IBackKeyTarget.TryPress()
    {
        if (!IsEnabled || !Enabled || (onClick ?? Part?.OnClick) is null) return false;
        PlayTapSound();
        onClick?.Invoke();
        Part?.OnClick?.Invoke();
        World.Only<Watchers>().Clicked?.Invoke(this);
        return true;
    }

    /// <summary>What a short touch on it does.</summary>
    internal void Tap(Vector2 at)
    {
        var tap = new PointerEvent(Mouse, at) { Over = Object, Pressed = Object };
        OnPointerDown(tap);
        OnPointerUp(tap);
        OnPointerClick(tap);
    }

    /// <summary>Raised after every click of every button.</summary>
    public static event Action<VkoUIButton>? Clicked
    {
        add => World.Current.Only<Watchers>().Clicked += value;
        remove => World.Current.Only<Watchers>().Clicked -= value;
    }

    private bool Accepts(PointerEvent e) => EnableMultiTap || e.Id is Mouse or FirstTouch;

    private void PlayTapSound()
    {
        if (playSe) soundHandler = UISoundPlayer.Play(LooksEnabled ? _enableSe : _disableSe);
    }

    private void PlayFeedback(string clip)
    {
        if (FeedBackAnimation && IsEnabled && Object.IsActive && animator is { } player && player.Has(clip))
            player.Play(clip);
    }

    private bool Passes(ref (double, long) next)
    {
        if (useThrottle && !IsDue(next)) return false;
        var frames = (long)MathF.Round(THROTTLE_DUE_TIME / World.FrameTime);
        next = (World.RealClock.Time + THROTTLE_DUE_TIME, World.Frame + frames);
        return true;
    }

    private bool IsDue((double Time, long Frame) next) =>
        World.RealClock.Time >= next.Time && World.Frame >= next.Frame;

    private sealed class Watchers
    {
        public Action<VkoUIButton>? Clicked;
    }
}
