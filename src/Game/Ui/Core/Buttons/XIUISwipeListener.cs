namespace VkoUI;

/// <summary>
/// Turns a stroke of one finger over its rectangle into a swipe. It follows the finger whatever lies on top.
/// </summary>
public class XIUISwipeListener : XIUIData, IPart<XIUISwipeListener.Entity?>, IUpdate
{
    public enum XIUISiwpeDirectionType : short { None, Up, Down, Right, Left }

    private readonly List<Vector2> _history = [];
    private readonly HashSet<string> _lockFactors = [];
    private Entity? _entity;
    private Vector2 _firstPosition;
    private bool _isPressed;
    private bool _canSwipe;

    /// <summary>Raised for every swipe of every listener.</summary>
    public static event Action<XIUISwipeListener, XIUISiwpeDirectionType>? OnSwipeCommon
    {
        add => World.Current.Only<Shared>().Swiped += value;
        remove => World.Current.Only<Shared>().Swiped -= value;
    }

    /// <summary>The distance that the last positions must span.</summary>
    [Field] public float swipeSpeed { get; set; } = 50;

    /// <summary>How many positions count.</summary>
    [Field] public int swipeFrame { get; set; } = 3;

    /// <summary>How far a position must lie from the last one to count.</summary>
    [Field] public float swipeMovementThreshold { get; set; } = 10;

    /// <summary>How far above or below its start a stroke may end.</summary>
    [Field] public float exceededYThreshold { get; set; } = 200;

    public bool enableTouch => _lockFactors.Count == 0;

    public bool isExceededY => _history.Exists(at => Math.Abs(at.Y - _firstPosition.Y) > exceededYThreshold);

    public void Set(Entity? entity) => _entity = entity;

    public void LockWithFactor(string factor) => _lockFactors.Add(factor);
    [Spare] public void UnLockFactor(string factor) => _lockFactors.Remove(factor);
    public void UnlockForce() => _lockFactors.Clear();

    /// <summary>Enabling removes the locks of others too.</summary>
    [Spare] public void SetTouchEnable(bool enable)
    {
        if (enable) UnlockForce();
        else LockWithFactor("lockDefault");
    }

    public Vector2 GetAcceleration() => _history.Count == 0 ? default : _history[^1] - _history[0];

    public XIUISiwpeDirectionType GetDirection() => GetAcceleration() switch
    {
        { X: 0, Y: 0 } => XIUISiwpeDirectionType.None,
        var way when Math.Abs(way.X) > Math.Abs(way.Y) =>
            way.X > 0 ? XIUISiwpeDirectionType.Right : XIUISiwpeDirectionType.Left,
        var way => way.Y > 0 ? XIUISiwpeDirectionType.Up : XIUISiwpeDirectionType.Down,
    };

    public void Update()
    {
        if (!enableTouch || World.Input.Touches is not [var touch]) return;
        var position = Object.Rect.FromPicture(touch.Position);
        if (touch.Began)
        {
            _history.Clear();
            (_isPressed, _canSwipe, _firstPosition) = (true, false, position);
        }
        if (!_isPressed) return;
        if (touch.Ended || !Object.Rect.LocalRect.Contains(position)) EndStroke();
        else Record(position);
    }

    private void Record(Vector2 position)
    {
        if (_history.Count > 0 && Vector2.Distance(position, _history[^1]) <= swipeMovementThreshold) return;
        _history.Add(position);
        if (_history.Count > swipeFrame) _history.RemoveAt(0);
        if (_canSwipe || _history.Count < swipeFrame) return;
        _canSwipe = true;
        _entity?.onSwipeMode?.Invoke();
    }

    private void EndStroke()
    {
        if (_canSwipe && !isExceededY && GetAcceleration().Length() > swipeSpeed)
        {
            var direction = GetDirection();
            _entity?.onSwipe?.Invoke(direction);
            if (!IsDestroyed) World.Only<Shared>().Swiped?.Invoke(this, direction);
        }
        _history.Clear();
        _isPressed = _canSwipe = false;
        _entity?.onSwipeEnd?.Invoke();
    }

    public sealed class Entity(
        Action<XIUISiwpeDirectionType>? onSwipe = null, Action? onSwipeMode = null, Action? onSwipeEnd = null)
    {
        public Action<XIUISiwpeDirectionType>? onSwipe = onSwipe;

        /// <summary>Runs once a stroke, when it has become long enough to be a swipe.</summary>
        public Action? onSwipeMode = onSwipeMode;

        /// <summary>Runs at the end of every stroke.</summary>
        public Action? onSwipeEnd = onSwipeEnd;
    }

    private sealed class Shared
    {
        public Action<XIUISwipeListener, XIUISiwpeDirectionType>? Swiped;
    }
}
