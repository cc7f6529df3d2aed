/*
 * Ties the campaign to the ring menu's animation: it shows when the ring has finished coming in
 * and hides on its way out.
 */
namespace VkoUI;

/// <summary>The smith's ring, before his forge.</summary>
public sealed partial class UIBlacksmithTopView : UIRingMenuView
{
    [Part] public readonly XIUICampaing campaign;

    protected override void OnFirstSet()
    {
        base.OnFirstSet();
        _animationController.onFinishedIn += campaign.Show;
        _animationController.onOut += campaign.Hide;
    }
}

public sealed class UIBlacksmithTopViewAnimation : UIRingMenuAnimation;
