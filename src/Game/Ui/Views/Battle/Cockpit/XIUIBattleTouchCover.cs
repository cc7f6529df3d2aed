namespace VkoUI;

/// <summary>Dims the field and takes its touches while a choice is pending.</summary>
public sealed partial class XIUIBattleTouchCover : BattleWidget
{
    private const float FadeSeconds = 7 / 60f;

    [Part<XIUIButton.Entity>] public readonly XIUIButton area;
    private bool _isShow;

    public bool IsShown => _isShow;

    public override void In()
    {
        if (_isShow) return;
        _isShow = true;
        SetBlockRaycasts();
        canvasGroup.FadeTo(1, FadeSeconds, Ease.QuadInOut);
    }

    public void Out()
    {
        if (!_isShow) return;
        _isShow = false;
        canvasGroup.FadeTo(0, FadeSeconds, Ease.QuadInOut).Then(SetUnblockRaycasts);
    }

    [Spare] public bool IsEnabledTouchCover() => !area.isLock;
    public void SetEnabledTouchCover(bool isEnabled) => area.isLock = !isEnabled;
    public void SetBlockRaycasts() => canvasGroup.BlocksTouches = true;
    public void SetUnblockRaycasts() => canvasGroup.BlocksTouches = false;
    [Spare] public void SetHierarchyIndex(int index) => Object.SiblingIndex = index;
}
