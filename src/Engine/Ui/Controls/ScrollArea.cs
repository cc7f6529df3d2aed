namespace Tarnel.Engine.Ui;

/// <summary>What happens where the content ends.</summary>
public enum ScrollEnds
{
    /// <summary>It gives way and comes back.</summary>
    Elastic,
    Clamped,
    Free,
}

/// <summary>Shows a part of something larger, which is dragged, flicked or turned with the wheel.</summary>
public class ScrollArea : Component, IDragReady, IBeginDrag, IDrag, IEndDrag, IScroll, ILateUpdate
{
    /// <summary>The part of its speed that it still has after a second of gliding.</summary>
    private const float Deceleration = 0.135f;

    /// <summary>At more units a second nobody aims at what passes by.</summary>
    private const float TooFastToAim = 100;

    /// <summary>How far one notch of the wheel moves it.</summary>
    private const float WheelStep = 100;

    private RectTransform? _view;
    private Vector2 _velocity;
    private Vector2 _grip;
    private Vector2 _lastPosition;
    private int? _dragger;

    /// <summary>What moves: a child of the view.</summary>
    [Field] public RectTransform? Content { get; set; }

    /// <summary>The part that is seen; the object's own rectangle where there is no other.</summary>
    [Field] public RectTransform View { get => _view ?? Object.Rect; set => _view = value; }

    [Field] public bool Horizontal { get; set; } = true;
    [Field] public bool Vertical { get; set; } = true;
    [Field] public ScrollEnds Ends { get; set; }

    /// <summary>How many seconds the way back from beyond an end takes, roughly.</summary>
    [Field] public float Elasticity { get; set; } = 0.1f;

    /// <summary>Whether it glides on when it is let go.</summary>
    [Field] public bool Inertia { get; set; } = true;

    [Field] public ScrollBar? HorizontalBar { get; set; }
    [Field] public ScrollBar? VerticalBar { get; set; }

    public bool IsDragging => _dragger is not null;

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get => _velocity; set => _velocity = value; }

    /// <summary>
    /// Which part is seen: (0, 0) is the lower left end, (1, 1) the upper right. What fits stands at (0, 1).
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (lowest, highest) = Range();
            var position = ContentPosition;
            return new Vector2(Part(0, 0), Part(1, 1));

            float Part(int axis, float whenItFits) => highest[axis] - lowest[axis] < 0.01f
                ? whenItFits
                : (highest[axis] - position[axis]) / (highest[axis] - lowest[axis]);
        }
        set
        {
            var (lowest, highest) = Range();
            var target = highest - value * (highest - lowest);
            if (!float.IsFinite(target.X + target.Y)) return;
            _velocity = default;
            ContentPosition = target;
            _lastPosition = target;
            Report();
        }
    }

    /// <summary>Called with the new normalised position whenever the content has moved.</summary>
    public event Action<Vector2>? Scrolled;

    /// <summary>Where the content stands.</summary>
    protected Vector2 ContentPosition
    {
        get => Content?.AnchoredPosition ?? default;
        set
        {
            if (Content is not null) Content.AnchoredPosition = value;
        }
    }

    public void Stop() => _velocity = default;

    /// <summary>Moves the content by no more than it takes to see a part of it.</summary>
    public void Reveal(RectTransform part)
    {
        var (rect, shown) = (part.LocalRect, View.LocalRect);
        var (min, max) = (InView(rect.Min), InView(rect.Max));
        var shift = Vector2.Max(shown.Min - min, Vector2.Zero) - Vector2.Max(max - shown.Max, Vector2.Zero);
        if (shift == default || !float.IsFinite(shift.X + shift.Y)) return;
        var target = Along(ContentPosition + shift);
        _velocity = default;
        ContentPosition = Ends == ScrollEnds.Free ? target : target - Beyond(target);

        Vector2 InView(Vector2 point) => View.FromPicture(Vector2.Transform(point, part.WorldMatrix));
    }

    public virtual void OnDragReady(PointerEvent e)
    {
        _velocity = default;
        // A finger on an inner area holds the outer ones too.
        Handlers.Call<IDragReady, PointerEvent>(
            Handlers.Find<IDragReady>(Object.Parent), e, static (h, e) => h.OnDragReady(e));
    }

    /// <summary>
    /// Leaves movements across its own direction, and all while its content fits but for a scrap, to what lies around it.
    /// </summary>
    public virtual bool TakesDrag(PointerEvent e)
    {
        var (lowest, highest) = Range();
        var room = highest - lowest;
        var movement = Vector2.Abs(e.Position - e.PressPosition);
        return movement.X > movement.Y
            ? Horizontal && room.X > World.Pointers.DragThreshold
            : Vertical && room.Y > World.Pointers.DragThreshold;
    }

    public bool IsGliding(PointerEvent e) => !IsDragging && _velocity.Length() > TooFastToAim
        && Content is not null && e.Pressed?.IsWithin(Content.Object) == true;

    public virtual void OnBeginDrag(PointerEvent e)
    {
        // A second finger doesn't pull the content out of the first one's hand.
        if (_dragger is not null) return;
        _dragger = e.Id;
        _grip = ContentPosition - e.PressIn(View);
        _lastPosition = ContentPosition;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (_dragger != e.Id) return;
        var target = Along(_grip + e.In(View));
        var beyond = Beyond(target);
        if (Ends == ScrollEnds.Clamped) target -= beyond;
        if (Ends == ScrollEnds.Elastic)
            target -= beyond - new Vector2(Give(beyond.X, View.Size.X), Give(beyond.Y, View.Size.Y));
        ContentPosition = target;
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (_dragger == e.Id) _dragger = null;
    }

    public virtual void OnScroll(PointerEvent e)
    {
        // A wheel has one direction, an area may have the other.
        var turns = Vertical ? e.Scroll : new Vector2(e.Scroll.X - e.Scroll.Y, 0);
        var target = Along(ContentPosition - turns * WheelStep);
        target -= Beyond(target);
        if (Vector2.Distance(target, ContentPosition) < 0.01f)
        {
            Handlers.Call<IScroll, PointerEvent>(
                Handlers.Find<IScroll>(Object.Parent), e, static (h, e) => h.OnScroll(e));
            return;
        }
        _velocity = default;
        ContentPosition = target;
    }

    /// <summary>A bar that has moved it is let go.</summary>
    public virtual void OnBarReleased() { }

    /// <summary>
    /// Lets the content glide and come back, once a frame. Subclasses may bring it to rest in their own way.
    /// </summary>
    public virtual void LateUpdate()
    {
        if (Content is null) return;
        if (IsDragging) TrackVelocity();
        else Glide();
        if (ContentPosition != _lastPosition) Report();
        else ShowBars();
        _lastPosition = ContentPosition;
    }

    protected override void OnDisable()
    {
        _dragger = null;
        _velocity = default;
    }

    /// <summary>How far a position of the content lies beyond its ends.</summary>
    protected Vector2 Beyond(Vector2 position)
    {
        var (lowest, highest) = Range();
        return position - Vector2.Clamp(position, lowest, highest);
    }

    private void TrackVelocity()
    {
        if (!Inertia) return;
        var present = (ContentPosition - _lastPosition) / World.FrameTime;
        _velocity = Vector2.Lerp(_velocity, present, World.FrameTime * 10);
    }

    private void Glide()
    {
        var position = ContentPosition;
        var beyond = Ends == ScrollEnds.Free ? default : Beyond(position);
        if (_velocity == default && beyond == default) return;
        for (var axis = 0; axis < 2; axis++)
        {
            var speed = _velocity[axis];
            if (Ends == ScrollEnds.Elastic && beyond[axis] != 0)
            {
                var rest = Spring(beyond[axis], ref speed);
                position[axis] += rest - beyond[axis];
            }
            else
            {
                speed = Inertia ? speed * MathF.Pow(Deceleration, World.FrameTime) : 0;
                if (Math.Abs(speed) < 1) speed = 0;
                position[axis] += speed * World.FrameTime;
            }
            _velocity[axis] = speed;
        }
        if (Ends == ScrollEnds.Clamped)
        {
            beyond = Beyond(position);
            position -= beyond;
            // At an end it stands still, and a press there is one on what it shows.
            _velocity = new Vector2(beyond.X == 0 ? _velocity.X : 0, beyond.Y == 0 ? _velocity.Y : 0);
        }
        ContentPosition = position;
    }

    /// <summary>One frame of a spring that comes to rest without swinging over.</summary>
    private float Spring(float distance, ref float speed)
    {
        var pull = 2 / Math.Max(0.0001f, Elasticity);
        var decay = MathF.Exp(-pull * World.FrameTime);
        var drive = speed + pull * distance;
        var rest = (distance + drive * World.FrameTime) * decay;
        speed = (speed - pull * drive * World.FrameTime) * decay;
        if (Math.Abs(rest) > 0.05f || Math.Abs(speed) > 1) return rest;
        speed = 0;
        return 0;
    }

    /// <summary>
    /// Where the content can stand. What is smaller than the view rests where its pivot lies in the view.
    /// </summary>
    private (Vector2 Lowest, Vector2 Highest) Range()
    {
        if (Content is null) return default;
        var view = View.LocalRect;
        var scale = new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
        var size = Content.Size * scale;
        // From the anchored position to the lower left corner, in the view's own space.
        var place = Content.LocalPosition;
        var corner = new Vector2(place.X, place.Y) - Content.AnchoredPosition - Content.Pivot * size;
        var highest = view.Min - corner;
        var lowest = view.Max - size - corner;
        for (var axis = 0; axis < 2; axis++)
        {
            if (size[axis] > view.Size[axis]) continue;
            highest[axis] = lowest[axis] = highest[axis] + (view.Size[axis] - size[axis]) * Content.Pivot[axis];
        }
        return (lowest, highest);
    }

    private Vector2 Along(Vector2 target) => new(
        Horizontal ? target.X : ContentPosition.X, Vertical ? target.Y : ContentPosition.Y);

    /// <summary>How far the content follows a pull beyond its end: less and less, never a whole view.</summary>
    private static float Give(float beyond, float view) =>
        view <= 0 ? 0 : view * Math.Sign(beyond) * (1 - 1 / (Math.Abs(beyond) * 0.55f / view + 1));

    private void Report()
    {
        ShowBars();
        Scrolled?.Invoke(NormalizedPosition);
    }

    private void ShowBars()
    {
        if (HorizontalBar is null && VerticalBar is null) return;
        if (Content is null) return;
        var position = NormalizedPosition;
        var part = View.Size / Vector2.Max(Content.Size, new Vector2(0.01f));
        HorizontalBar?.Show(this, 0, position.X, part.X);
        VerticalBar?.Show(this, 1, position.Y, part.Y);
    }
}
