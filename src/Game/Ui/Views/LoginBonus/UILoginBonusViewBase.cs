namespace VkoUI;

/// <summary>A card of days that waits for a tap and then has today stamped.</summary>
public abstract partial class UILoginBonusViewBase : UIClassBase
{
    [Part] private readonly XIUIText noteInfoText;
    [Part] private readonly XIUIButtonExtends fullScreenButton, skipButton;

    [Field] private readonly UITapScreenObiAnimation _tapBand;

    /// <summary>Raised when the stamping is over.</summary>
    public event Action? onFinishedIn
    {
        add => Animation.onFinishedIn += value;
        remove => Animation.onFinishedIn -= value;
    }

    /// <summary>Also when the stamping is over, until <see cref="StopAnimation"/>.</summary>
    public bool IsAnimationRunning => Animation.state != UIScriptInOutBase.State.WAIT;

    private UILoginBonusAnimationBase Animation => field ??= Get<UILoginBonusAnimationBase>()!;

    public virtual void StartAnimation() => Animation.In();
    [Spare] public void StopAnimation() => Animation.Wait();

    public void EnableFullScreenButton() => _tapBand.In();
    public void DisableFullScreenButton() => _tapBand.Out();
}
