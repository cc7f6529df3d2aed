namespace VkoUI;

/// <summary>A scroll area that lets another component watch its input.</summary>
public sealed class UIScrollRectExtends : ScrollArea, IPointerDown, IPointerClick
{
    public Action<PointerEvent>? onPointerDownCallback { get; set; }
    public Action<PointerEvent>? onPointerClickCallback { get; set; }
    public Action<PointerEvent>? onBeganDragCallback { get; set; }
    public Action<PointerEvent>? onDragCallback { get; set; }
    public Action<PointerEvent>? onEndDragCallback { get; set; }
    public Action? onLastUpdateCallback { get; set; }

    /// <summary>Takes the wheel in place of the area.</summary>
    public Action<PointerEvent>? onWheelCallback { get; set; }

    /// <summary>Who watches it also wants to know that what fits is being pulled, for that is no tap.</summary>
    public override bool TakesDrag(PointerEvent e) => base.TakesDrag(e) || UIGestureData.IsSwipe(e, View);

    public void OnPointerDown(PointerEvent e) => onPointerDownCallback?.Invoke(e);
    public void OnPointerClick(PointerEvent e) => onPointerClickCallback?.Invoke(e);

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        onBeganDragCallback?.Invoke(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        onDragCallback?.Invoke(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        onEndDragCallback?.Invoke(e);
    }

    public override void OnScroll(PointerEvent e)
    {
        if (onWheelCallback is null) base.OnScroll(e);
        else onWheelCallback(e);
    }

    public override void LateUpdate()
    {
        base.LateUpdate();
        onLastUpdateCallback?.Invoke();
    }
}
