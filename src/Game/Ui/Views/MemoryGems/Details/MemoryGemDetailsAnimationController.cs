namespace VkoUI;

/// <summary>Slides the halves of a page in from their sides, and out again.</summary>
public sealed class MemoryGemDetailsAnimationController : Component
{
    public enum Layout { LEFT_SIDE, RIGHT_SIDE }

    private const float SLIDE_DISTANCE = 40, SLIDE_DISTANCE2 = 20, InSeconds = 0.25f, OutSeconds = 2 / 15f;

    [Field] private readonly List<TweenObject> _tweenObjects = [];

    private Tween _slide;
    private float _aside;

    public void SlideIn(Action? onCompleted) => Slide(_aside + SLIDE_DISTANCE, 0, InSeconds, onCompleted);
    public void SlideOut(Action? onCompleted) => Slide(_aside, SLIDE_DISTANCE2, OutSeconds, onCompleted);
    public void CancelTween() => _slide.End();
    public void ResetPosition() => Place(0);

    private void Slide(float from, float to, float seconds, Action? onCompleted)
    {
        CancelTween();
        Place(from);
        _slide = World.Tweens.Run(this, from, to, seconds, (self, aside) => self.Place(aside)).With(Ease.QuadOut);
        _slide.Then(() =>
        {
            ResetPosition();
            onCompleted?.Invoke();
        });
    }

    // By the difference, so that no place of rest has to be remembered before the layout is final.
    private void Place(float aside)
    {
        foreach (var it in _tweenObjects)
        {
            var way = it.layout == Layout.LEFT_SIDE ? _aside - aside : aside - _aside;
            it.rectTransform.SetAnchoredPositionX(it.rectTransform.AnchoredPosition.X + way);
        }
        _aside = aside;
    }

    public sealed class TweenObject
    {
        [Field] public RectTransform rectTransform { get; set; } = null!;
        [Field] public Layout layout { get; set; }
    }
}
