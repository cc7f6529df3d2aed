/*
 * Turns the gestures on its object into an on/off state, a clip and a sound. OnCreate hooks
 * OnGesture to the recognizer; a tap flips at once and reports through onSwitch, while a drag goes
 * through Slide, which may flip several times, and reports when Settle runs at its end. The switch
 * changes isOn only in Show, so state and pose stay together. Subclasses change when onSwitch runs
 * by overriding SetSelected, OnSlid and Settle.
 */
using State = VkoUI.UIGestureRecognizer.State;

namespace VkoUI;

/// <summary>A switch that is tapped, or whose handle is slid across. Its clips are poses to glide between.</summary>
public class UIControlsSwitchSelector : UIControlsSwitchBase
{
    private const float GlideSeconds = 0.12f;

    /// <summary>How far the pointer slides before it switches.</summary>
    [Field] private float _deltaThreshold = 10;
    [Field] private bool _useSwipe = true;
    [Field] private CanvasGroup? _disable = null;
    [Field] private Image? _handle = null;
    [Field] private Sprite? _enableHandleSprite = null;
    [Field] private Sprite? _disableHandleSprite = null;

    /// <summary>From where the way across counts.</summary>
    private float _slideStart;
    /// <summary>
    /// Set once a drag has flipped the switch, so that Exit doesn't play a released pose over the
    /// slide; the next touch or SetSelected clears it.
    /// </summary>
    private bool _isMoved;
    private bool _hasStarted;

    public Action? onSwitch { get; set; }

    public override void SetEvent() => Object.GetOrAdd<UISwipeRecognizer>().AddEventListener(OnGesture);

    public override void AddCallback(Action callback) => onSwitch += callback;

    public override void OnToggle() => SetSelected(!isOn);

    /// <summary>Shows a state, without a sound and without telling anyone.</summary>
    public virtual void SetSelected(bool isSelected)
    {
        _isMoved = false;
        Show(isSelected, isSelected ? "ReleasedOn" : "ReleasedOff");
    }

    public override void SetEnabled(bool isEnabled)
    {
        this.isEnabled = isEnabled;
        _disable?.Alpha = isEnabled ? 0 : 1;
        if ((isEnabled ? _enableHandleSprite : _disableHandleSprite) is { } sprite) _handle?.Sprite = sprite;
    }

    protected override void OnCreate() => SetEvent();

    protected override void OnStart() => _hasStarted = true;

    protected virtual void Show(bool state, string clip)
    {
        isOn = state;
        // Before OnStart the glide takes 0 seconds, so a state set early is there at once instead
        // of sliding into view.
        Get<ClipPlayer>()?.Play(clip, _hasStarted ? GlideSeconds : 0);
    }

    /// <summary>The handle has slid across, and the pointer still holds it.</summary>
    protected virtual void OnSlid() { }

    /// <summary>A drag has ended.</summary>
    protected virtual void Settle()
    {
        SetSelected(isOn);
        onSwitch?.Invoke();
    }

    private void OnGesture(State state, UIGestureData gesture)
    {
        if (!isEnabled)
        {
            if (state is State.TouchEnded or State.MoveEnded) UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_ERROR);
            return;
        }
        // A double click switches once.
        if (gesture.touchData.origin.ClickCount > 1) return;
        switch (state)
        {
            case State.TouchBegan:
                (_isMoved, _slideStart) = (false, gesture.touchData.localPostition.X);
                Show(isOn, isOn ? "PressedOn" : "PressedOff");
                break;
            case State.TouchEnded:
            // The guard belongs to MoveEnded alone; TouchEnded flips in any case. With swiping
            // off, a drag that ends without isExit counts as a tap.
            case State.MoveEnded when !_useSwipe && !gesture.isExit:
                Flip(isOn ? "Off2" : "On2");
                onSwitch?.Invoke();
                break;
            case State.Move when _useSwipe && !gesture.isExit:
                Slide(gesture.touchData.localPostition.X);
                break;
            case State.MoveEnded when _useSwipe:
                // This reports even where the drag came back to its first state or never passed
                // the threshold.
                Settle();
                break;
            case State.Exit when !_isMoved:
                Show(isOn, isOn ? "ReleasedOn" : "ReleasedOff");
                break;
        }
    }

    private void Slide(float x)
    {
        // The start follows the pointer away from the other side, so only the way towards it
        // counts. Off, from 50 to 44 and then to 55: the start drops to 44, and 11 exceeds 10, so
        // it switches on; at 54 it would not.
        _slideStart = isOn ? Math.Max(_slideStart, x) : Math.Min(_slideStart, x);
        if (Math.Abs(x - _slideStart) <= _deltaThreshold) return;
        (_isMoved, _slideStart) = (true, x);
        Flip(isOn ? "Off" : "On");
        OnSlid();
    }

    private void Flip(string clip)
    {
        Show(!isOn, clip);
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);
    }
}
