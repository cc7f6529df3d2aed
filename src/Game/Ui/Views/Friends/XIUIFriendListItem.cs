/*
 * Shows another player in a row with the buttons that suit a tab. OnSet applies the entity's
 * layout, the title trophy and the lock of the request button. SetLayout can also be called alone,
 * as the search result modal does, and changes only which buttons are seen.
 */
namespace VkoUI;

/// <summary>Another player, with the commands of the tab that he stands in.</summary>
public sealed partial class XIUIFriendListItem : XIUICustomBase
{
    [Part<int>] public readonly XIUIText rankNum;
    [Part] public readonly XIUIText userTitleName, userNameText, lastLoginTimeText;
    [Part] public readonly XIUICharacterThumbnail thumbnail;
    [Part] public readonly XIUIButtonExtends removeFriendButton, rejectButton, approvalButton;
    [Part] public readonly XIUIButtonExtends cancelRequestButton, friendRequestButton;
    [Field] private readonly UITitleTrophy _trophy;

    public override void OnSet()
    {
        SetLayout(entity.layout);
        _trophy.SetTitleData(entity.userTitleTrophyType, entity.userTitleName);
        // Locking is apart from showing: the button can be locked on any tab but is seen only
        // under SEARCH.
        friendRequestButton.isLock = entity.isFriendRequestButtonLocked;
    }

    /// <summary>
    /// Writes all five buttons each time, so a row reused for another tab keeps none of the old
    /// ones.
    /// </summary>
    public void SetLayout(FriendListTab layout)
    {
        removeFriendButton.Object.ActiveSelf = layout == FriendListTab.FRIEND_LIST;
        // An application can be refused or accepted, so this tab alone shows two buttons.
        rejectButton.Object.ActiveSelf = approvalButton.Object.ActiveSelf = layout == FriendListTab.WAIT_APPROVAL;
        cancelRequestButton.Object.ActiveSelf = layout == FriendListTab.REQUESTING;
        friendRequestButton.Object.ActiveSelf = layout == FriendListTab.SEARCH;
    }

    public partial class Entity
    {
        /// <summary>
        /// FRIEND_LIST unless given, which shows the button for removing a friend.
        /// </summary>
        public FriendListTab layout;
        public UIConstant.TitleTrophyType userTitleTrophyType;
        public bool isFriendRequestButtonLocked;
    }
}

public sealed class XIUIFriendListItemVirtualScrollView
    : XIUIVirtualScrollView<XIUIFriendListItem.Entity, XIUIFriendListItem>;
