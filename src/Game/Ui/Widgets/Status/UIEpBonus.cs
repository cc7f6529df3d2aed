namespace VkoUI;

/// <summary>Lets the badge of an event-point bonus, which is its object, come and go over what lies below.</summary>
public sealed class UIEpBonus : Component
{
    [Field] private readonly float _duration = 1.2f;

    private Tween _loop;

    public void StartFadeAnimationLoop()
    {
        CancelAnimation();
        _loop = World.Tweens.Run(this, 0f, 1f, _duration, static (badge, alpha) => badge.SetAlpha(alpha))
            .With(Ease.QuartInOut).Repeat(pingPong: true);
    }

    public void CancelAnimation() => _loop.End();

    public void SetAlpha(float alpha) => Object.GetOrAdd<CanvasGroup>().Alpha = alpha;

    protected override void OnDestroy() => CancelAnimation();
}
