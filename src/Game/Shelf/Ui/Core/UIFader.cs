namespace VkoUI;

/// <summary>Covers and uncovers what lies behind the image on its object.</summary>
public class UIFader : Component
{
    private Tween _fade;

    public float CurrentFaderAlpha => Cover.Color.A;

    private Image Cover => field ??= Object.GetOrAdd<Image>();

    /// <summary>Uncovers.</summary>
    public void FadeIn(float duration, Action? callback = null) => Fade(duration, Cover.Color, 0, callback);

    /// <summary>Covers.</summary>
    public void FadeOut(float duration, Action? callback = null) => Fade(duration, Cover.Color, 1, callback);

    /// <summary>Begins at a colour. A fade that still runs stops where it is and calls back.</summary>
    public void Fade(float duration, Color color, float alpha, Action? callback = null)
    {
        _fade.End(TweenEnd.Complete);
        Cover.Color = color;
        _fade = World.Tweens.Run(
            Cover, color, color.WithAlpha(alpha), duration, static (cover, now) => cover.Color = now);
        if (callback is not null) _fade.Then(callback);
    }
}
