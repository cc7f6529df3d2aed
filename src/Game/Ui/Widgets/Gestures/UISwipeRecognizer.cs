using static VkoUI.UIGestureRecognizer;

namespace VkoUI;

/// <summary>Reports presses, drags, and the swipes and flicks that they end in.</summary>
public sealed class UISwipeRecognizer() : UIRecognizerBase(Gesture.Swipe)
{
    [Field] private float _flickAllowedTime = UIGestureData.FLICK_ALLOWED_TIME;
    [Field] private float _flickLength = UIGestureData.FLICK_LENGTH;
    [Field] private float _swipeLength = UIGestureData.SWIPE_LENGTH;

    /// <summary>For an element that has no recognizer of its own.</summary>
    public static void AddEvent(RectTransform target, SwipeData swipeData, GestureCallback callback) =>
        swipeData.ApplyTo(AddGesture(Gesture.Swipe, callback, target.Object));

    [Spare] public static void RemoveEvent(RectTransform target) => RemoveGestureByTarget(target.Object);

    protected override void Configure(UIGestureData data) =>
        new SwipeData(_flickAllowedTime, _flickLength, _swipeLength).ApplyTo(data);

    public sealed record SwipeData(
        float flickAllowedTime = UIGestureData.FLICK_ALLOWED_TIME,
        float flickLength = UIGestureData.FLICK_LENGTH,
        float swipeLength = UIGestureData.SWIPE_LENGTH)
    {
        internal void ApplyTo(UIGestureData data) =>
            (data.flickAllowedTime, data.flickLength, data.swipeLength) = (flickAllowedTime, flickLength, swipeLength);
    }
}
