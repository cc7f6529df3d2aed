namespace Tarnel;

public sealed class TitleNoticeState : PassingScreenState<UITitleNoticeView>
{
    protected override double Seconds => 3;
    protected override float LeavingSeconds => UIConstant.FADE_DURATION;

    protected override void Show(UITitleNoticeView view, Action onTap) =>
        view.Initialize(new() { button = { onClick = onTap } });
}
