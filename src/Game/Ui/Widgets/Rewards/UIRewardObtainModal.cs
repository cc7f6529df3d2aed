namespace VkoUI;

/// <summary>Shows one reward that the player has just got, or with a card somebody who joins.</summary>
public sealed partial class UIRewardObtainModal : UIModalBase
{
    [Part] public readonly XIUIText rewardName, text;
    [Part] public readonly XIUIThumbnail reward;
    [Part] public readonly XIUIButtonExtends okButton;
    [Part] public readonly XIUILoadCardEffectRender card;
    [Field] private readonly Localize _title;
    [Field] private readonly ClipPlayer _body;

    public override void OnSet()
    {
        base.OnSet();
        if (entity.titleTerm is { } term) _title.SetTerm(term);
        if (entity.card is [_, ..]) _body.Play("Join");
    }

    public partial class Entity
    {
        /// <summary>The label of the title, where this is more than a reward.</summary>
        public string? titleTerm;
    }
}
