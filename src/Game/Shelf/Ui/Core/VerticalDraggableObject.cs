/*
 * Lets a pointer drag an object vertically and keeps it gliding after release. OnBeginDrag notes
 * the grip, OnDrag moves the object and measures its velocity, OnEndDrag hands that velocity over,
 * and Update spends it frame by frame until it is zero. Positions are written through Y, which
 * also reports the change.
 */
namespace VkoUI;

/// <summary>An object that is dragged up and down and glides on. Its velocities count downwards.</summary>
public class VerticalDraggableObject : Component, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag, IUpdate
{
    /// <summary>
    /// The object's Y less the pointer's, both within the parent. Adding it back in OnDrag keeps
    /// the object from jumping to the pointer.
    /// </summary>
    private float _grip;

    /// <summary>A glide ends at this one's position, and above that by its height and the object's own.</summary>
    [Field] public RectTransform? draggableRect { get; set; }

    /// <summary>The velocity that it loses in a frame.</summary>
    [Field] public float friction { get; set; } = 50;

    [Field] public float maxVelocity { get; set; } = 1000;

    public Action? onUpdatePosition { get; set; }

    public RectTransform rectTransform => Object.Rect;
    public float velocity { get; protected set; }
    public float prevDragVelocity { get; private set; }
    public bool isDragging { get; private set; }

    protected float Y
    {
        get => rectTransform.AnchoredPosition.Y;
        set
        {
            rectTransform.AnchoredPosition = rectTransform.AnchoredPosition with { Y = value };
            OnUpdatePosition();
        }
    }

    public virtual void OnPointerDown(PointerEvent e) => (velocity, isDragging) = (0, true);

    public virtual void OnPointerUp(PointerEvent e) => isDragging = false;

    public virtual void OnBeginDrag(PointerEvent e) =>
        (_grip, velocity, isDragging) = (Y - e.In(Object.Parent!.Rect).Y, 0, true);

    public virtual void OnDrag(PointerEvent e)
    {
        var y = _grip + e.In(Object.Parent!.Rect).Y;
        // Old less new, so downwards is positive: from 100 to 90 in 0.02 seconds is 500.
        prevDragVelocity = (Y - y) / World.FrameTime;
        Y = y;
    }

    public virtual void OnEndDrag(PointerEvent e) => (velocity, isDragging) = (prevDragVelocity, false);

    public virtual void Update()
    {
        if (velocity == 0) return;
        // Caps first, then brakes, and stops at zero instead of turning back: with the defaults
        // 5000 becomes 950, and 30 becomes 0.
        velocity = Math.Sign(velocity) * Math.Max(0, Math.Min(Math.Abs(velocity), maxVelocity) - friction);
        OnAcceleration();
        var y = Y - velocity * Object.Clock.Delta;
        // With bounds at 0 that are 300 high and an object of 200, Y stays from 0 to 500.
        Y = draggableRect is { AnchoredPosition.Y: var low } bounds
            ? Math.Clamp(y, low, low + bounds.Size.Y + rectTransform.Size.Y)
            : y;
    }

    public virtual void OnUpdatePosition() => onUpdatePosition?.Invoke();

    /// <summary>
    /// Runs after braking and before the move, so an override can still change this frame's
    /// velocity.
    /// </summary>
    protected virtual void OnAcceleration() { }

    protected override void OnDisable() => isDragging = false;
}
