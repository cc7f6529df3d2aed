namespace VkoUI;

/// <summary>A card behind a view of details. Zoomed, it fills the screen and can be moved and pinched.</summary>
public abstract class UICardView : UIClassBase
{
    [Field] private readonly UIPinchScrollRect _pinchScroll = null!;
    [Field] private readonly CharacterDetailsCardAnimation _animation = null!;

    /// <summary>Does what a tap on the zoomed card does, and answers the back key.</summary>
    [Field] private readonly UIButton _closeButton = null!;

    public bool IsZoom { get; set; }
    public bool IsAnimating => _animation.IsPlaying();

    public void Zoom(bool zoom)
    {
        if (IsAnimating) return;
        if (!zoom) _pinchScroll.CanceledZoomMode();
        _closeButton.SetActive(IsZoom = zoom);
        OnZoom();
        _animation.Play(zoom ? "ZoomIn" : "ZoomOut");
    }

    /// <summary>Whatever it is doing: its screen ends, and the pool keeps it.</summary>
    public void Unzoom()
    {
        _animation.Stop("ZoomIn");
        if (IsZoom) Zoom(false);
    }

    protected abstract void OnZoomedTap();
    protected virtual void OnZoom() { }
    protected virtual void OnUnzoomed() { }

    protected override void OnFirstSet()
    {
        _pinchScroll.isLock = true;
        _pinchScroll.onSingleTapCallback = _closeButton.onClick = () =>
        {
            if (IsZoom && !IsAnimating) OnZoomedTap();
        };
        _animation.onCompletedZoomModeAnimation = () => _pinchScroll.isLock = false;
        _animation.onCompletedCancelZoomModeAnimation = OnUnzoomed;
    }
}
