namespace VkoUI;

/// <summary>What is known of the press on a watched element. Places are in the element's own units.</summary>
public sealed class UIGestureData(RectTransform target)
{
    public const float FLICK_LENGTH = 200;
    public const float FLICK_ALLOWED_TIME = 0.3f;
    public const float SWIPE_LENGTH = 20;

    public enum HorizontalDirection { LEFT, RIGHT, NONE }

    public enum VerticalDirection { UP, DOWN, NONE }

    public PointerEventDataExtend touchData;

    public RectTransform target { get; } = target;

    /// <summary>A drag quicker than this and shorter than the diagonal of the flick length is a flick.</summary>
    public float flickAllowedTime { get; set; } = FLICK_ALLOWED_TIME;
    public float flickLength { get; set; } = FLICK_LENGTH;
    public float swipeLength { get; set; } = SWIPE_LENGTH;

    /// <summary>0 switches long presses off.</summary>
    public float longpressSec { get; set; } = 0.13f;

    public bool isDown { get; internal set; }
    public bool isLongPressed { get; internal set; }
    public bool isSwiped { get; internal set; }
    public bool isFlicked { get; internal set; }
    public bool isDragged { get; internal set; }
    public bool isRecognizedSwipe { get; internal set; }

    /// <summary>The pointer is outside the element while it is pressed.</summary>
    public bool isExit { get; internal set; }

    /// <summary>Whether it has become a swipe on an element. What is shorter is a click by an unsteady hand.</summary>
    public static bool IsSwipe(PointerEvent e, RectTransform target, float length = SWIPE_LENGTH) =>
        Vector2.DistanceSquared(e.In(target), e.PressIn(target)) > 2 * length * length;

    public struct PointerEventDataExtend
    {
        public PointerEvent origin;

        /// <summary>Of the line from the press to here: 0 is level, 90 upright.</summary>
        public float degree;

        /// <summary>From the press to here, while it drags.</summary>
        public Vector2 distance;
        public float sqrDistance;
        public Vector2 localPostition;

        // Of the last movement, and of the whole way since the press.
        public VerticalDirection vertical, anchorVertical;
        public HorizontalDirection horizontal, anchorHorizontal;
    }
}
