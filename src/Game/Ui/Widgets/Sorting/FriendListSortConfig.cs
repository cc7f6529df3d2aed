using static VkoUI.FriendListContentContainerSetting;

namespace VkoUI;

/// <summary>The order of one tab of the friend list, which is kept across runs.</summary>
public sealed class FriendListSortConfig(FriendListTab tab, SortButtonLabelType key, SortDirectionButtonLabelType order)
    : PrefsRepository
{
    private readonly string _tabName = tab switch
    {
        FriendListTab.WAIT_APPROVAL => "friendWaitApproval",
        FriendListTab.REQUESTING => "friendWaitRequesting",
        _ => "friendList",
    };

    public string KeyName => _tabName + "SortKey";
    public string OrderName => _tabName + "SortOrder";

    public SortButtonLabelType SortKey
    {
        get => (SortButtonLabelType)GetInt(KeyName, (int)key);
        set => SetInt(KeyName, (int)value);
    }

    public SortDirectionButtonLabelType SortOrder
    {
        get => (SortDirectionButtonLabelType)GetInt(OrderName, (int)order);
        set => SetInt(OrderName, (int)value);
    }
}
