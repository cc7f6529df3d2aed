namespace VkoUI;

/// <summary>The small movements of the battle's views. Each takes the place of the one that its owner had.</summary>
internal static class HudTweens
{
    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds, Ease ease) =>
        group.Stopped().Run(group, group.Alpha, alpha, seconds, static (own, value) => own.Alpha = value).With(ease);

    public static Tween Fade(this Graphic graphic, float from, float to, float seconds, Ease ease)
    {
        graphic.RendererAlpha = from;
        return graphic.Stopped().Run(graphic, from, to, seconds, static (own, alpha) => own.RendererAlpha = alpha)
            .With(ease);
    }

    /// <summary>Sets an opacity that no running fade will change again.</summary>
    public static void SetAlpha(this CanvasGroup group, float alpha)
    {
        group.Stopped();
        group.Alpha = alpha;
    }

    public static void HoldAlpha(this Graphic graphic, float alpha)
    {
        graphic.Stopped();
        graphic.RendererAlpha = alpha;
    }

    /// <summary>Moves the object of a component, which owns the movement.</summary>
    public static Tween Move(this Component owner, Vector2 from, Vector2 to, float seconds, Ease ease)
    {
        owner.Object.Rect.AnchoredPosition = from;
        return owner.Stopped().Run(owner, from, to, seconds, static (own, at) => own.Object.Rect.AnchoredPosition = at)
            .With(ease);
    }

    public static TweenSet Stopped(this Component owner)
    {
        owner.World.Tweens.EndOf(owner);
        return owner.World.Tweens;
    }

    /// <summary>Plays a clip of the component's own object from its start.</summary>
    public static void PlayClip(this Component owner, string clip) => owner.Object.GetOrAdd<ClipPlayer>().Play(clip);

    public static void Show(this CanvasGroup group, bool isShown)
    {
        group.SetAlpha(isShown ? 1 : 0);
        group.BlocksTouches = isShown;
    }
}
