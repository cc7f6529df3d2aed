namespace VkoUI;

/// <summary>A group of the home's entries that slides in from the right or from below.</summary>
public sealed class HomeMenu : Component
{
    public enum SlideDirection { DIRECTION_X, DIRECTION_Y }

    private const float SLIDE_DISTANCE = 20;

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    public void Initialize() => Group.Alpha = 0;
    public void SlideIn(SlideDirection direction) => TweenMoveIn(1 / 6f, direction);
    public void SlideOut(SlideDirection direction) => TweenMoveOut(2 / 15f, direction);

    public void TweenMoveIn(float duration, SlideDirection direction)
    {
        Object.Rect.AnchoredPosition = Away(direction);
        Move(Vector2.Zero, 1, duration, Ease.QuadOut);
    }

    public void TweenMoveOut(float duration, SlideDirection direction) =>
        Move(Away(direction), 0, duration, Ease.QuadIn);

    private static Vector2 Away(SlideDirection direction) =>
        direction == SlideDirection.DIRECTION_X ? new(SLIDE_DISTANCE, 0) : new(0, -SLIDE_DISTANCE);

    private void Move(Vector2 place, float alpha, float seconds, Ease ease)
    {
        World.Tweens.EndOf(this);
        World.Tweens.Run(this, Group.Alpha, alpha, seconds, static (menu, now) => menu.Group.Alpha = now).With(ease);
        World.Tweens
            .Run(this, Object.Rect.AnchoredPosition, place, seconds, static (menu, now) => menu.MoveTo(now))
            .With(ease);
    }

    private void MoveTo(Vector2 place) => Object.Rect.AnchoredPosition = place;
}
