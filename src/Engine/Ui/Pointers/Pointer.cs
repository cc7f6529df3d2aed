namespace Tarnel.Engine.Ui;

/// <summary>The mouse or a finger: what it is over, presses and drags.</summary>
internal sealed class Pointer(World world, int id, Vector2 position)
{
    /// <summary>In frames, for what the first click sets off may hold up the picture, and with that the second.</summary>
    private const long QuickClick = 18;

    /// <summary>How long the lesser part of a slanting way must be to count, too, in drag thresholds.</summary>
    private const float Slant = 3;

    private readonly List<SceneObject> _entered = [];
    private readonly List<SceneObject> _entering = [];
    private PointerHit _hit;
    private Vector2 _lastPosition = position;
    private bool _isDown;
    private bool _isDragging;
    private Vector2 _pressPosition;
    private PointerHit _pressed;
    private SceneObject? _upTarget;
    private SceneObject? _clickTarget;
    private SceneObject? _dragTarget;
    private SceneObject? _lastTapped;
    private Vector2 _lastTapPosition;
    private long _lastTapFrame;
    private bool _isStray;
    private int _clickCount;

    public int Id { get; } = id;
    public ClickingOn ClickingOn { get; } = new(world);
    public Vector2 Position { get; set; } = position;
    public SceneObject? Over => _hit.Object;
    public bool IsHeld => _isDown && (_isStray || _pressed.Object is not null);
    public bool HasMoved => Position != _lastPosition;

    /// <summary>Forgets what has gone or been hidden: its components end what they were doing themselves.</summary>
    public void DropLost()
    {
        Drop(ref _upTarget);
        Drop(ref _clickTarget);
        Drop(ref _dragTarget);
        if (_dragTarget is null) _isDragging = false;
        _entered.RemoveAll(static o => !IsThere(o));
    }

    /// <summary>Takes note of what is under it now, and drags what it holds.</summary>
    public void Move(PointerHit hit)
    {
        _hit = hit;
        ClickingOn.Look(Over, Position);
        UpdateEntered();
        var delta = Position - _lastPosition;
        _lastPosition = Position;
        if (!_isDown || _dragTarget is null || delta == default) return;
        if (!_isDragging && !BeginDrag()) return;
        Handlers.Call<IDrag, PointerEvent>(_dragTarget, Event() with { Delta = delta }, static (h, e) => h.OnDrag(e));
    }

    /// <summary>Answers whether the press belongs to the user interface.</summary>
    public bool Press()
    {
        // A release that never came: the window lost it.
        if (_isDown) Release(cancelled: true);
        _isDown = true;
        _pressPosition = Position;
        var isSecondHalf = IsSecondHalf(_hit, Position);
        _isStray = ClickingOn.PressesInVain(Position, isSecondHalf) || isSecondHalf;
        if (_isStray) return true;
        _pressed = _hit;
        world.Focus.MoveTo(Handlers.Find<IFocusable>(Over));
        _upTarget = Handlers.Find<IPointerUp>(Over);
        _clickTarget = Handlers.Find<IPointerClick>(Over);
        _dragTarget = Handlers.Find<IDrag>(Over);
        var gliding = FindGliding();
        if (gliding is not null) (_upTarget, _clickTarget, _dragTarget) = (null, null, gliding);
        var isRepeated = TapTarget(Over) == _lastTapped && IsSoon && IsNear(Position, _lastTapPosition);
        _clickCount = isRepeated ? _clickCount + 1 : 1;
        Handlers.Call<IPointerDown, PointerEvent>(
            gliding is null ? Handlers.Find<IPointerDown>(Over) : null, Event(), static (h, e) => h.OnPointerDown(e));
        Handlers.Call<IDragReady, PointerEvent>(
            Handlers.Find<IDragReady>(_pressed.Object), Event(), static (h, e) => h.OnDragReady(e));
        return Over is not null;
    }

    /// <summary>
    /// Whether a press there is the second half of a double click, which counts only for what the first has pressed.
    /// What that has opened or laid bare isn't meant, unless both are read on.
    /// </summary>
    public bool IsSecondHalf(PointerHit hit, Vector2 place) => _lastTapped is not null && IsSoon
        && IsNear(place, _lastTapPosition) && TapTarget(hit.Object) != _lastTapped
        && !(ClickingOn.ReadsOn && Handlers.Find<IReadOn>(hit.Object) is not null);

    public void Release(bool cancelled)
    {
        if (!_isDown) return;
        if (_isStray)
        {
            _isDown = _isStray = false;
            return;
        }
        var e = Event() with { IsCancelled = cancelled };
        var (up, click, drag) = (_upTarget, _clickTarget, _isDragging ? _dragTarget : null);
        _isDown = _isDragging = false;
        _upTarget = _clickTarget = _dragTarget = null;
        if (!cancelled) NoteTap(up ?? click);
        Handlers.Call<IPointerUp, PointerEvent>(up, e, static (h, e) => h.OnPointerUp(e));
        if (!cancelled)
        {
            if (click is not null && Handlers.Find<IPointerClick>(Over) == click)
                Handlers.Call<IPointerClick, PointerEvent>(click, e, static (h, e) => h.OnPointerClick(e));
            if (drag is not null)
                Handlers.Call<IDrop, PointerEvent>(Handlers.Find<IDrop>(Over), e, static (h, e) => h.OnDrop(e));
        }
        Handlers.Call<IEndDrag, PointerEvent>(drag, e, static (h, e) => h.OnEndDrag(e));
        _pressed = default;
    }

    /// <summary>Leaves all that it is over, as a lifted finger does.</summary>
    public void Leave()
    {
        _hit = default;
        UpdateEntered();
    }

    public void Scroll(Vector2 amount) => Handlers.Call<IScroll, PointerEvent>(
        Handlers.Find<IScroll>(Over), Event() with { Scroll = amount }, static (h, e) => h.OnScroll(e));

    private void NoteTap(SceneObject? target)
    {
        ClickingOn.Note(target, Position);
        (_lastTapped, _lastTapPosition, _lastTapFrame) = (target, _pressPosition, world.Frame);
    }

    private bool IsSoon => world.Frame - _lastTapFrame < QuickClick;

    private bool IsNear(Vector2 a, Vector2 b, float thresholds = 1) => world.Pointers.AreNear(a, b, thresholds);

    private bool BeginDrag()
    {
        var isShort = IsNear(Position, _pressPosition);
        if (isShort && !Any(_dragTarget!, default, static (drag, _) => drag.DragsAtOnce)) return false;
        // Where nothing moves along, it stays a press, however unsteady the hand is.
        if ((FindTaker(Event()) ?? FindTakerOfSlant()) is not { } taker) return false;
        _dragTarget = taker;
        _isDragging = true;
        Handlers.Call<IBeginDrag, PointerEvent>(_dragTarget, Event(), static (h, e) => h.OnBeginDrag(e));
        // Whoever drags takes the press away from what lies below. That hears of it last: while it is held, it may have
        // the drag refused.
        if (_clickTarget != _dragTarget) _clickTarget = null;
        if (_upTarget != _dragTarget)
        {
            var up = _upTarget;
            _upTarget = null;
            Handlers.Call<IPointerUp, PointerEvent>(
                up, Event() with { IsCancelled = true }, static (h, e) => h.OnPointerUp(e));
        }
        return true;
    }

    private SceneObject? FindTaker(PointerEvent e)
    {
        for (var at = _dragTarget; at is not null; at = Handlers.Find<IDrag>(at.Parent))
        {
            if (Any(at, e, static (drag, e) => drag.TakesDrag(e))) return at;
            if (Any(at, e, static (drag, _) => drag.StandsStill)) return null;
        }
        return null;
    }

    /// <summary>
    /// Asks for the lesser part of a slanting way, once that is so long that the greater one has been refused for good.
    /// </summary>
    private SceneObject? FindTakerOfSlant()
    {
        var way = Position - _pressPosition;
        var place = _pressPosition + (Math.Abs(way.X) > Math.Abs(way.Y) ? way with { X = 0 } : way with { Y = 0 });
        return IsNear(place, _pressPosition, Slant) ? null : FindTaker(Event() with { Position = place });
    }

    /// <summary>What still carries along what was pressed. The press is meant for that alone.</summary>
    private SceneObject? FindGliding()
    {
        var at = _dragTarget;
        while (at is not null && !Any(at, Event(), static (drag, e) => drag.IsGliding(e)))
            at = Handlers.Find<IDrag>(at.Parent);
        return at;
    }

    private static bool Any(SceneObject target, PointerEvent e, Func<IDrag, PointerEvent, bool> holds)
    {
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IDrag drag && components[i].IsRunning && holds(drag, e)) return true;
        }
        return false;
    }

    /// <summary>
    /// An object is entered with the first of its parts and left with the last. What wouldn't take a press yet doesn't light
    /// up either.
    /// </summary>
    private void UpdateEntered()
    {
        _entering.Clear();
        var nearest = ClickingOn.Unheeded is Component unheeded ? unheeded.Object.Parent : Over;
        for (var at = nearest; at is not null; at = at.Parent) _entering.Add(at);
        for (var i = 0; i < _entered.Count; i++)
        {
            var left = _entered[i];
            if (_entering.Contains(left)) continue;
            _entered.RemoveAt(i--);
            Handlers.Call<IPointerExit, PointerEvent>(left, Event(), static (h, e) => h.OnPointerExit(e));
        }
        for (var i = 0; i < _entering.Count; i++)
        {
            var entered = _entering[i];
            if (_entered.Contains(entered)) continue;
            _entered.Add(entered);
            Handlers.Call<IPointerEnter, PointerEvent>(entered, Event(), static (h, e) => h.OnPointerEnter(e));
        }
    }

    private PointerEvent Event() => new(Id, Position)
    {
        PressPosition = _pressPosition,
        PressCamera = _pressed.Camera,
        Over = Over,
        Pressed = _pressed.Object,
        ClickCount = _clickCount,
        ClicksOn = ClickingOn.IsAt(Position),
        IsDragging = _isDragging,
    };

    private static void Drop(ref SceneObject? target)
    {
        if (target is not null && !IsThere(target)) target = null;
    }

    private static bool IsThere(SceneObject target) => target.Exists() && target.IsActive;

    private static SceneObject? TapTarget(SceneObject? over) =>
        Handlers.Find<IPointerUp>(over) ?? Handlers.Find<IPointerClick>(over);
}
