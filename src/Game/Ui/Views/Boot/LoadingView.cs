namespace VkoUI;

/// <summary>What both loading views share: they are made once, and take all touches while they are shown.</summary>
public abstract class LoadingView : UIClassBase
{
    [Field] private readonly CanvasGroup _loadingContainer = null!;
    [Field] private readonly ClipPlayer _mascot = null!;

    public override void OnSet() => Hide();

    public override void In()
    {
        SetTouchEnable(true);
        base.In();
        (canvasGroup.Alpha, canvasGroup.BlocksTouches, _loadingContainer.Alpha) = (1, true, 1);
        _mascot.Play("Default");
    }

    /// <summary>Gone at once.</summary>
    public void Close() => Hide();

    protected override void OnCreate()
    {
        base.OnCreate();
        Hide();
        AddOutAnimationFinishCallBack(Hide);
    }

    private void Hide()
    {
        // For good: an In that still plays would else take touches again at its end.
        SetTouchEnable(false);
        canvasGroup.Alpha = _loadingContainer.Alpha = 0;
        _mascot.Stop();
    }
}
