namespace Tarnel.Engine.Ui;

/// <summary>
/// Shows which part of a scroll area is seen, and moves it when dragged. It hides while everything can be seen.
/// </summary>
public sealed class ScrollBar : Control, IDrag
{
    private ScrollArea? _area;
    private int _axis;
    private float _part = 1;
    private float _grip;

    [Field] public RectTransform? Handle { get; set; }

    public bool DragsAtOnce => true;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (Handle is null || _area is null) return;
        _grip = (e.In(Handle) - Handle.LocalRect.Min)[_axis];
        // Beside the handle it is meant, too.
        var onHandle = _grip >= 0 && _grip <= Handle.Size[_axis];
        if (!onHandle) _grip = Handle.Size[_axis] / 2;
        if (!onHandle) OnDrag(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        _area?.OnBarReleased();
    }

    public void OnDrag(PointerEvent e)
    {
        if (Handle?.Object.Parent?.Transform is not RectTransform track || _area is null || !CanOperate) return;
        var room = track.Size[_axis] * (1 - _part);
        if (room <= 0) return;
        var position = _area.NormalizedPosition;
        position[_axis] = Math.Clamp(((e.In(track) - track.LocalRect.Min)[_axis] - _grip) / room, 0, 1);
        _area.NormalizedPosition = position;
    }

    internal void Show(ScrollArea area, int axis, float position, float part)
    {
        (_area, _axis, _part) = (area, axis, Math.Clamp(part, 0.05f, 1));
        Object.ActiveSelf = part < 0.999f;
        if (Handle is null) return;
        var from = Math.Clamp(position, 0, 1) * (1 - _part);
        var (min, max) = (Handle.AnchorMin, Handle.AnchorMax);
        (min[axis], max[axis]) = (from, from + _part);
        (Handle.AnchorMin, Handle.AnchorMax) = (min, max);
    }
}
