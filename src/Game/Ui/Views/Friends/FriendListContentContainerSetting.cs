/*
 * Names the tabs and orders of the friend lists and turns them into translation keys.
 */
namespace VkoUI;

/// <summary>
/// The order matters: UIFriendListView compares these values with the positions of its tab buttons.
/// </summary>
public enum FriendListTab { FRIEND_LIST, WAIT_APPROVAL, REQUESTING, SEARCH }

/// <summary>The choices of a list of friends, and the labels of their words.</summary>
public static class FriendListContentContainerSetting
{
    public enum SortButtonLabelType { PLAYER_LV, LAST_LOGIN }
    public enum SortDirectionButtonLabelType { TOP_TO_BOTTOM_ORDER, BOTTOM_TO_TOP_ORDER }

    /// <summary>
    /// The member's name becomes part of the key, as in "Friend.Empty.SEARCH", so renaming a member
    /// also changes the key that is looked up.
    /// </summary>
    public static string GetEmptyMessage(FriendListTab tab) => $"Friend.Empty.{tab}";
    public static string GetSortButtonLabel(SortButtonLabelType key) => $"Friend.Sort.{key}";

    public static string GetSortDirectionButtonLabel(SortDirectionButtonLabelType order) =>
        order == SortDirectionButtonLabelType.TOP_TO_BOTTOM_ORDER ? "General.Order.Ascend" : "General.Order.Descend";
}
