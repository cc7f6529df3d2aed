namespace VkoUI;

/// <summary>A part of the battle's views. They hide by their opacity, so that they keep counting and loading.</summary>
public abstract class BattleWidget : XIUICustomBase
{
    public CanvasGroup canvasGroup => field ??= Object.GetOrAdd<CanvasGroup>();
}

/// <summary>A view that stays for the whole battle and is shown and hidden without a movement.</summary>
public abstract class BattleHudView : UIClassBase
{
    protected BattleHudView() => UsesDefaultMotion = false;

    public override void In() => SetShown(true);
    public override void Out() => SetShown(false);

    private void SetShown(bool isShown)
    {
        canvasGroup.SetAlpha(isShown ? 1 : 0);
        SetTouchEnable(isShown);
    }
}
