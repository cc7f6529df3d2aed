/*
 * Plays a battle result's entrance and exit clips, and leaves the base class's exit and the
 * owner's callback until the clip "Leave" has ended, so that the banner stays while it plays.
 */
namespace VkoUI;

/// <summary>The banner of a battle that is won, lost or out of time.</summary>
public sealed partial class UIBattleResultOverlayView : BattleHudView
{
    [Part<Type>] private readonly XIUIFrame type;

    public enum Type { WIN, FAILED, TIME_OVER }

    public override void In()
    {
        base.In();
        // TIME_OVER enters with the clip of a defeat.
        this.PlayClip(entity.type == Type.WIN ? "InWin" : "InFailed");
    }

    public override void Out()
    {
        SetTouchEnabled(false);
        this.PlayClip("Leave");
    }

    public void SetTouchEnabled(bool isEnabled) => SetTouchEnable(isEnabled);

    [ClipEnd("Leave")]
    private void OnCompletedOutAnimation()
    {
        base.Out();
        OutAnimationFinish();
        entity.onCompletedOutAnimation?.Invoke();
    }

    public partial class Entity
    {
        public Action? onCompletedOutAnimation;
    }
}
