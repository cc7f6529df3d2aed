namespace VkoUI;

/// <summary>The line that tells of a campaign, while there is one.</summary>
public partial class XIUICampaing : XIUICustomBase
{
    private const float FadeSeconds = 1 / 6f;

    [Part] public readonly XIUIButtonExtends infoButton;
    [Part] public readonly XIUIText message;

    public override void OnSet() => Object.ActiveSelf = !string.IsNullOrEmpty(entity.message);

    public void Show() => Fade(0, 1);
    public void Hide() => Fade(null, 0);

    private void Fade(float? from, float to)
    {
        var group = Object.GetOrAdd<CanvasGroup>();
        World.Tweens.EndOf(group);
        group.Alpha = from ?? group.Alpha;
        World.Tweens.Run(group, group.Alpha, to, FadeSeconds, static (g, alpha) => g.Alpha = alpha)
            .With(Ease.QuadInOut);
    }
}
