/*
 * Opens and closes the menu column of a story and swaps the whole menu for the auto mode button.
 * OpenMenu gives the buttons their index, from which AdvMenuButton.Move makes a staggered start.
 * Show and Hide are the same move towards alpha 1 or 0, with the position derived from the alpha.
 */
namespace VkoUI;

/// <summary>
/// The corner of a story: a button that drops a column of others, or the sign that lines go on by themselves.
/// </summary>
public sealed partial class UIAdvMenuView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends autoModeButton, skipButton, autoButton, visibleButton, logButton;

    [Field] private readonly SceneObject _menuContainer;
    [Field] private readonly UIButton _menuButton;
    [Field] private readonly CanvasGroup _menuButtons;

    private bool _isOpen;

    public void OpenMenu(bool isOpen)
    {
        // Touches are switched at once, so a closing column takes none while its buttons are still
        // fading.
        _menuButtons.BlocksTouches = _isOpen = isOpen;
        foreach (var (index, button) in _menuButtons.Object.GetBelow<AdvMenuButton>().Index())
        {
            if (isOpen) button.Show(index);
            else button.Hide(index);
        }
    }

    public void SetAutoMode(bool isAutoMode)
    {
        (autoModeButton.Object.ActiveSelf, _menuContainer.ActiveSelf) = (isAutoMode, !isAutoMode);
        // Either change of mode closes an open column, so the menu doesn't come back opened when
        // auto mode ends.
        if (_isOpen) OpenMenu(false);
    }

    protected override void OnFirstSet() => _menuButton.onClick += () => OpenMenu(!_isOpen);
}

/// <summary>One button of that column: each drops in a frame after the one above it.</summary>
public sealed class AdvMenuButton : Component, INeedsParts
{
    private const float HIDE_POSITION_Y = 10, Seconds = 1 / 6f;

    [Field] private readonly RectTransform _container = null!;

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    public void Show(int index = 0) => Move(1, index, Ease.QuadOut);
    public void Hide(int index = 0, Action? callback = null) =>
        Move(0, index, Ease.QuadIn).Then(() => callback?.Invoke());
    public void SetTouchEnabled(bool isEnabled) => Group.BlocksTouches = isEnabled;

    private Tween Move(float shown, int index, Ease ease)
    {
        // Set before the delay and the fade, so a button on its way out can't be tapped any more.
        SetTouchEnabled(shown > 0);
        // Ends the earlier move, as two at once would both write alpha and position.
        World.Tweens.EndOf(this);
        // Starts from the alpha found and not from 0 or 1, so a button can turn round halfway.
        // Index 3 waits three frames.
        return World.Tweens.Run(this, Group.Alpha, shown, Seconds, static (button, now) =>
        {
            button.Group.Alpha = now;
            // Alpha 0 puts the button at 10, 0.25 at 7.5 and 1 at 0, so the position needs no
            // state or tween of its own.
            button._container.SetAnchoredPositionY(HIDE_POSITION_Y * (1 - now));
        }).With(ease).After(index * World.FrameTime);
    }
}
