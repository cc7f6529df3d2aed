/*
 * Shows a found player, with the item in its search layout to offer a friend request.
 */
namespace VkoUI;

public sealed partial class UIFriendSearchResultModal : UIModalBase
{
    [Part] public readonly XIUIFriendListItem searchResultInfo;
    [Part] public readonly XIUIButtonExtends cancelButton;

    public override void OnSet() => searchResultInfo.SetLayout(FriendListTab.SEARCH);
}
