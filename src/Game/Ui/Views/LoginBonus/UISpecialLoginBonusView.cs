namespace VkoUI;

/// <summary>The card of a campaign, in front of its own picture.</summary>
public sealed partial class UISpecialLoginBonusView : UILoginBonusViewBase
{
    [Part] private readonly XIUILoadAssetImage bg;
    [Part] private readonly XIUIText periodInfoText;
    [Part] public readonly XIUILoginBonusRewardCellList loginRewards;

    /// <summary>Also where there is no picture, or it can't be had.</summary>
    public bool IsBgLoadComplete => string.IsNullOrEmpty(entity.bg) || bg.image!.Enabled;

    public override void OnSet()
    {
        periodInfoText.Object.ActiveSelf = !string.IsNullOrEmpty(entity.periodInfoText);
        loginRewards.Get<SpecialLoginBonusLineLayout>()!.Arrange(loginRewards.list);
    }
}
