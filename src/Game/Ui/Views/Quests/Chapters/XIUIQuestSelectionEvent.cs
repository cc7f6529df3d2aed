namespace VkoUI;

/// <summary>What an event adds to its chapters: its points, and the ways to its pages and its shop.</summary>
public sealed partial class XIUIQuestSelectionEvent : XIUICustomBase
{
    [Part] public readonly XIUIText hardEventPoint, normalEventPoint, openAt;
    [Part] public readonly XIUILoadAssetImage hardEventIcon, normalEventIcon, eventLogo;
    [Part] public readonly XIUIButtonExtends howToPlayButton, eventDetailsButton, epBonusButton, missionButton;
    [Part] public readonly XIUIButtonExtends bingoButton, exchangeShopButton, hintButton;

    public override void OnSet()
    {
        hintButton.Object.ActiveSelf = entity.displayHintButton;
        epBonusButton.Object.ActiveSelf = entity.displayEpBonusButton;
        exchangeShopButton.SetEnabled(entity.exchangeShopButton.onClick is not null);
    }

    public partial class Entity
    {
        public bool displayHintButton, displayEpBonusButton;
    }
}
