namespace VkoUI;

/// <summary>
/// The market's menu comes frame first, then the ring, then the buttons, and goes all at once. It asks its entries
/// whether they still move, so one that is recycled meanwhile holds nothing up.
/// </summary>
public sealed class UIShopTopViewAnimation : UIScriptInOutBase
{
    [Field] private readonly UIShopTopView _view = null!;
    [Field] private readonly CanvasGroup _viewCanvas = null!;
    [Field] private readonly UISimpleAnimationController _bgFrameAnimation = null!;
    [Field] private readonly UIAmountShopMenuButtonAnimation _scrollBar = null!;
    [Field] private readonly float _waitForInTime = 0.5f;

    private bool _isFrameMoving;

    private List<XIUIShopTopMenu> Entries => [.. _view.menuScrollView.listItems.Select(entry => entry.item)];
    private bool IsMoving => _isFrameMoving || _scrollBar.isAnimation || Entries.Exists(entry => entry.isAnimation);

    protected override void OnInitialize(bool isNormalInit)
    {
        _isDisableTransitSameInOut = true;
        _bgFrameAnimation.onCompletedAnimation = () => _isFrameMoving = false;
    }

    protected override void DoWait()
    {
        Show("Default", takesTouches: false);
        Entries.ForEach(entry => entry.ResetAnimation());
        _scrollBar.Wait();
    }

    protected override void DoInLoop()
    {
        Show("inloop", takesTouches: true);
        Entries.ForEach(entry => entry.StartInLoopAnimation());
        _scrollBar.InLoop();
    }

    protected override IEnumerator<Yield> DoIn()
    {
        _viewCanvas.BlocksTouches = false;
        if (_waitForInTime > 0) yield return Yield.Seconds(_waitForInTime);
        Show("in", takesTouches: false);
        while (IsMoving) yield return Yield.NextFrame;
        Entries.Find(entry => entry.menuItemType == XIUIShopTopMenu.MenuItemType.CIRCLE_SELECTOR)?.StartInAnimation();
        while (IsMoving) yield return Yield.NextFrame;
        Entries.ForEach(entry => entry.StartInAnimation());
        _scrollBar.In();
        while (IsMoving) yield return Yield.NextFrame;
        _viewCanvas.BlocksTouches = true;
        FinishedAnimation();
    }

    protected override IEnumerator<Yield> DoOut()
    {
        Show("out", takesTouches: false);
        Entries.ForEach(entry => entry.StartOutAnimation());
        _scrollBar.Out();
        while (IsMoving) yield return Yield.NextFrame;
        FinishedAnimation();
    }

    private void Show(string frame, bool takesTouches)
    {
        (_viewCanvas.BlocksTouches, _isFrameMoving) = (takesTouches, frame is "in" or "out");
        _bgFrameAnimation.Play(frame);
    }
}

/// <summary>Comes and goes by fading.</summary>
public sealed class UIAmountShopMenuButtonAnimation : UIScriptInOutBase
{
    [Field] private readonly ScriptAnimationSettingData _animationSetting = new();

    private Tween _animation;

    private CanvasGroup Group => Object.GetOrAdd<CanvasGroup>();

    protected override void OnInitialize(bool isNormalInit) => _isDisableTransitSameInOut = true;
    protected override void DoWait() => Stand(0);
    protected override void DoInLoop() => Stand(1);
    protected override IEnumerator<Yield> DoIn() =>
        Fade(0, _animationSetting.inTime, _animationSetting.inAnimationCurve);

    protected override IEnumerator<Yield> DoOut() =>
        Fade(1, _animationSetting.outTime, _animationSetting.outAnimationCurve);

    private void Stand(float alpha)
    {
        _animation.End();
        Group.Alpha = alpha;
    }

    private IEnumerator<Yield> Fade(float from, float seconds, KeyCurve curve)
    {
        Stand(from);
        _animation = World.Tweens.Run(Group, 0f, 1, seconds, (group, t) => group.Alpha = Math.Abs(from - curve.At(t)));
        yield return Yield.Seconds(seconds);
        Stand(1 - from);
        FinishedAnimation();
    }
}
