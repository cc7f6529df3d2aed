namespace VkoUI;

public enum FriendListTab { FRIEND_LIST, WAIT_APPROVAL, REQUESTING, SEARCH }

/// <summary>The choices of a list of friends.</summary>
public sealed class FriendListContentContainerSetting
{
    public enum SortButtonLabelType { PLAYER_LV, LAST_LOGIN }
    public enum SortDirectionButtonLabelType { TOP_TO_BOTTOM_ORDER, BOTTOM_TO_TOP_ORDER }
}
