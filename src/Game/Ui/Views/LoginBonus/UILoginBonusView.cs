namespace VkoUI;

/// <summary>The daily card, and the courier who brings it.</summary>
public sealed partial class UILoginBonusView : UILoginBonusViewBase
{
    [Part] private readonly XIUIText speechText;
    [Part] public readonly XIUILoginBonusNormalRewardCellList loginRewards;

    public override void StartAnimation()
    {
        Get<UILoginBonusAnimation>()!.playVoiceName = entity.voiceName;
        base.StartAnimation();
    }

    public new partial class Entity
    {
        /// <summary>The cue that sounds when the stamp has landed.</summary>
        public string voiceName = "";
    }
}
