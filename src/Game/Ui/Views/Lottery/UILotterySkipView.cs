/*
 * Leads taps during the show to a single skip callback, from the skip button or from the whole
 * screen, while the other methods set what is shown and what responds.
 */
namespace VkoUI;

/// <summary>Lies over the show and takes the player's taps.</summary>
public sealed partial class UILotterySkipView : UIClassBase
{
    [Field] private readonly XIUIButtonExtends _skipButton, _touchScreenButton;
    [Field] private readonly SceneObject _touchScreenText;

    public bool IsSkipButtonShown => _skipButton.Object.ActiveSelf;

    public void ShowSkipButton(bool isShow) => _skipButton.Object.ActiveSelf = isShow;
    public void SetTouchScreenEnabled(bool isEnabled) => _touchScreenButton.isLock = !isEnabled;
    public void ShowTouchScreenText(bool isEnabled) => _touchScreenText.ActiveSelf = isEnabled;
    [Spare] public void SetTouchLock(bool isLock) => canvasGroup.BlocksTouches = !isLock;

    public override void OnSet()
    {
        _skipButton.OnClick = entity.onClickSkipButton;
        // The check runs at the tap, so a later ShowSkipButton counts: the screen skips only while
        // the skip button is hidden.
        _touchScreenButton.OnClick = () =>
        {
            if (!IsSkipButtonShown) entity.onClickSkipButton?.Invoke();
        };
    }

    public partial class Entity
    {
        public Action? onClickSkipButton;
    }
}
