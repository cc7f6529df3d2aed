/*
 * Shows the player's invitation code with a scroll view of missions and their rewards. Only the
 * button for entering a code depends on the entity by hand; it is shown unless the entity says
 * otherwise.
 */
namespace VkoUI;

/// <summary>The player's invitation code, and what it has earned.</summary>
public sealed partial class UIFriendInvitationView : UIClassBase
{
    [Part] public readonly XIUIFriendInvitationAchievementMissionList missions;
    [Part] public readonly XIUIText invitationCode;
    [Part] public readonly XIUIButtonExtends informationButton, inputCodeButton, copyButton;

    public override void OnSet() => inputCodeButton.Object.ActiveSelf = entity.isDisplayInputCodeButton;

    public partial class Entity
    {
        public bool isDisplayInputCodeButton = true;
    }
}

public sealed partial class XIUIFriendInvitationAchievementMission : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail reward;
    [Part<int>] public readonly XIUIText amount;
    [Part] public readonly XIUIText requirement;
    /// <summary>
    /// Takes an array of numbers, so that one text can hold several values.
    /// </summary>
    [Part<int[]>] public readonly XIUIText progress;
}

/// <summary>
/// A virtual scroll view in spite of its name, not an XIUIDataListBase.
/// </summary>
public sealed class XIUIFriendInvitationAchievementMissionList
    : XIUIVirtualScrollView<XIUIFriendInvitationAchievementMission.Entity, XIUIFriendInvitationAchievementMission>;
