namespace VkoUI;

/// <summary>Shows one reward that the player has just got.</summary>
public sealed partial class UIRewardObtainModal : UIModalBase
{
    [Part] public readonly XIUIText rewardName, text;
    [Part] public readonly XIUIThumbnail reward;
    [Part] public readonly XIUIButtonExtends okButton;
    [Field] private readonly Localize _title;

    public override void OnSet()
    {
        base.OnSet();
        if (entity.titleTerm is { } term) _title.SetTerm(term);
    }

    public partial class Entity
    {
        /// <summary>The label of the title, where this is more than a reward.</summary>
        public string? titleTerm;
    }
}
