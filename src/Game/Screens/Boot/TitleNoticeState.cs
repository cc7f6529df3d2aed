namespace Tarnel;

public sealed class TitleNoticeState : PassingScreenState<UITitleNoticeView>
{
    /// <summary>Long enough to read it; whoever knows it taps.</summary>
    protected override double Seconds => 12;
    protected override float LeavingSeconds => UIConstant.FADE_DURATION;

    protected override void Show(UITitleNoticeView view, Action onTap) =>
        view.Initialize(new() { button = { onClick = onTap } });
}
