using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>The plus or minus of an amount, on the object of its button. Held, it repeats faster and faster.</summary>
public sealed partial class XIUIStepperButton : XIUICustomBase
{
    // Seconds between the first repeats and between the last, and the part of the way that each repeat goes.
    private const float MIN_SPEED = 0.05f;
    private const float MAX_SPEED = 0.001f;
    private const float STEP = 0.05f;
    private const float LONG_PRESS_SEC = 0.3f;

    [Field] private bool _autoRepeat = true;
    private Routine? _repeat;

    private VkoUIButton Button => field ??= Object.GetOrAdd<VkoUIButton>();

    public void SetEnabled(bool isEnabled)
    {
        Button.IsEnabled = isEnabled;
        if (!isEnabled) StopRepeating();
    }

    protected override void OnFirstSet()
    {
        // Quick taps add up, but a plus that opens a window does so once.
        Button.useThrottle = !_autoRepeat;
        Button.onDown += () =>
        {
            StopRepeating();
            if (_autoRepeat && Button.IsEnabled) _repeat = StartRoutine(Repeat());
        };
        Button.onUp += StopRepeating;
        Button.onClick += () =>
        {
            Play(Button.IsEnabled ? SEList.SYS_TAP_DECISION : SEList.SYS_TAP_ERROR);
            if (Button.IsEnabled) entity.onPress?.Invoke();
        };
    }

    private void StopRepeating() => _repeat?.End();

    private IEnumerator<Yield> Repeat()
    {
        yield return Yield.Seconds(LONG_PRESS_SEC);
        var interval = MIN_SPEED;
        for (var ramp = 0f; Button.IsEnabled; ramp = Math.Min(1, ramp + STEP))
        {
            yield return Yield.Seconds(interval);
            interval = float.Lerp(MIN_SPEED, MAX_SPEED, ramp * ramp * (3 - 2 * ramp));
            entity.onPress?.Invoke();
        }
    }

    public partial class Entity
    {
        public Action? onPress;
    }
}
