/*
 * Shows a ranking event's standing and buttons; OnSet applies the organization lock and hides the
 * character image when no asset is named.
 */
namespace VkoUI;

/// <summary>The player's standing in a ranking event, in place of the preview of enemies.</summary>
public sealed partial class XIUIQuestSelectionRankingEvent : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage character, eventLogo;
    [Part<int>] public readonly XIUIText nowRanking, highScore;
    [Part] public readonly XIUIText eventName, openAt, lastRanking;
    [Part] public readonly XIUIButtonExtends howToPlayButton, eventDetailsButton, rankingButton;
    [Part] public readonly XIUIButtonExtends organizationButton, missionButton;
    [Field] private readonly SceneObject _eventFinishedMessage;

    public override void OnSet()
    {
        organizationButton.isLock = entity.isLockOrganizationButton;
        character.Object.ActiveSelf = !string.IsNullOrEmpty(entity.character);
    }
    /// <summary>
    /// The finished flag belongs to the entity of UIQuestSelectionView, whose OnSet passes it in
    /// here, so this part's own OnSet leaves the message alone.
    /// </summary>
    public void ShowEventFinishedMessage(bool isShow) => _eventFinishedMessage.ActiveSelf = isShow;

    public partial class Entity
    {
        public bool isLockOrganizationButton;
    }
}
