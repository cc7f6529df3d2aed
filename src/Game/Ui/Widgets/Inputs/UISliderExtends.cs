namespace VkoUI;

/// <summary>A slider that can refuse to be dragged to the right.</summary>
public sealed class UISliderExtends : Slider
{
    private float _lastX;
    private bool _isAllowedRightSlide = true;

    public bool isDrag { get; private set; }

    public void SetAllowedRightSlide(bool isAllowed) => _isAllowedRightSlide = isAllowed;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        _lastX = e.Position.X;
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!_isAllowedRightSlide && e.Position.X >= _lastX) return;
        base.OnDrag(e);
        (_lastX, isDrag) = (e.Position.X, true);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        isDrag = false;
    }

    public override void OnPointerExit(PointerEvent e)
    {
        base.OnPointerExit(e);
        isDrag = false;
    }
}
