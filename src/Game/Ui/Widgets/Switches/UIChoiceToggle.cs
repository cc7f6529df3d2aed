namespace VkoUI;

/// <summary>One of a few choices side by side; it sounds like a button.</summary>
public sealed class UIChoiceToggle : Toggle
{
    public override void OnPointerClick(PointerEvent e)
    {
        if (CanOperate) UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);
        base.OnPointerClick(e);
    }
}
