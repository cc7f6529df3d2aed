namespace VkoUI;

/// <summary>A band across the screen that asks for a tap, and the button that takes it anywhere.</summary>
public sealed class UITapScreenObiAnimation : UIScriptInOutBase
{
    [Field] private float _inTime = 0.2f;
    [Field] private float _outTime = 0.2f;
    [Field] private SceneObject? _fullScreenButton = null;
    private Tween _fade;

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    protected override void OnInitialize(bool pIsNormalInit) => _isDisableTransitSameInOut = true;

    protected override void DoWait()
    {
        _fade.End();
        Group.Alpha = 0;
        Get<ClipPlayer>()?.Play("Default");
        _fullScreenButton?.ActiveSelf = false;
    }

    protected override IEnumerator<Yield> DoIn() => Fade(isShown: true, _inTime, "Loop");

    protected override IEnumerator<Yield> DoOut() => Fade(isShown: false, _outTime, "Default");

    /// <summary>It begins within the call, not as a step: a band that is hidden runs none.</summary>
    private IEnumerator<Yield> Fade(bool isShown, float seconds, string clipAfter)
    {
        _fullScreenButton?.ActiveSelf = isShown;
        _fade.End();
        _fade = World.Tweens.Run(Group, Group.Alpha, isShown ? 1 : 0, seconds, static (group, a) => group.Alpha = a)
            .With(Ease.QuadInOut)
            .Then(() =>
            {
                Get<ClipPlayer>()?.Play(clipAfter);
                FinishedAnimation();
            });
        return Enumerable.Empty<Yield>().GetEnumerator();
    }
}
