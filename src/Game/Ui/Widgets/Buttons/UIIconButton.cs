namespace VkoUI;

/// <summary>A button whose icon pales while it is disabled.</summary>
public class UIIconButton : UIButton
{
    private const float DisabledAlpha = 0.4f;

    [Field] protected Image? _icon;

    public override void UpdateEnabledState()
    {
        base.UpdateEnabledState();
        if (enableTransition) _icon?.SetAlpha(LooksEnabled ? 1 : DisabledAlpha);
    }
}
