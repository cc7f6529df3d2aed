/*
 * Runs the friend screen: four tabs over two containers, one for the lists and one for the search.
 * SetTabLayout marks the tab and switches the container, and the list container then takes the
 * empty message that suits the tab. The view only displays a tab; it hooks up no clicks here, so a
 * caller must react to the buttons and call SetTabLayout or set a new entity.
 */
using static VkoUI.FriendListContentContainerSetting;

namespace VkoUI;

public sealed partial class UIFriendListView : UIClassBase
{
    [Part] public readonly XIUITabButton tabFriendListButton, tabWaitApprovalButton, tabRequestingButton,
        tabSearchButton;
    [Part] public readonly XIUIFriendListContentContainer contentContainer;
    [Part] public readonly XIUIFriendListSearchContentContainer searchContentContainer;
    [Part] public readonly XIUIButtonExtends invitationButton;

    public override void OnSet()
    {
        SetTabLayout(entity.tabLayout);
        invitationButton.Object.ActiveSelf = entity.canInvite;
    }

    public void SetTabLayout(FriendListTab tab)
    {
        // Must stand in the order of FriendListTab, since the index is compared with the enum's
        // value: WAIT_APPROVAL is 1 and marks the second button.
        XIUITabButton[] tabs = [tabFriendListButton, tabWaitApprovalButton, tabRequestingButton, tabSearchButton];
        foreach (var (i, button) in tabs.Index()) button.SetSelected(i == (int)tab);
        var isSearch = tab == FriendListTab.SEARCH;
        (contentContainer.Object.ActiveSelf, searchContentContainer.Object.ActiveSelf) = (!isSearch, isSearch);
        // The first three tabs share one container, so its words must change with the tab. The
        // search container has no such message.
        if (!isSearch) contentContainer.SetLayout(tab);
    }

    public partial class Entity
    {
        public FriendListTab tabLayout;
        public bool canInvite = true;
    }
}

/// <summary>Friends or applications, in the order that the player chooses.</summary>
public sealed partial class XIUIFriendListContentContainer : XIUICustomBase
{
    [Part] public readonly XIUIFriendListItemVirtualScrollView items;
    [Part<int[]>] public readonly XIUIText count;
    [Part] public readonly XIUIButtonExtends sortButton, sortDirectionButton;
    [Field] private readonly TextLabel _emptyMessage;

    public override void OnSet()
    {
        // Both labels follow the entity and not the click, so a new order shows once the entity is
        // set again.
        sortButton.SetTerm(GetSortButtonLabel(entity.sortButtonType));
        sortDirectionButton.SetTerm(GetSortDirectionButtonLabel(entity.sortDirectionButtonType));
        // Decides only whether the message is seen. Its words come from SetLayout, so both are
        // needed for a right message.
        _emptyMessage.Object.ActiveSelf = entity.items is null or [];
    }

    /// <summary>
    /// Can be called whether or not the list is empty, as it leaves the message's visibility alone.
    /// </summary>
    public void SetLayout(FriendListTab tab) => _emptyMessage.SetTerm(GetEmptyMessage(tab));

    public partial class Entity
    {
        public SortButtonLabelType sortButtonType;
        public SortDirectionButtonLabelType sortDirectionButtonType;
    }
}

/// <summary>Suggested players, and the box for an id.</summary>
public sealed partial class XIUIFriendListSearchContentContainer : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends searchButton;
    [Part] public readonly XIUITabButton tabRecommendButton, tabNearPlayerButton;
    [Part] public readonly XIUIFriendListItemVirtualScrollView items;
    [Field] private readonly UIInputBoxController _searchInputCtrl;

    public override void OnSet()
    {
        // One flag drives both tabs, so exactly one is selected; false, the default, means
        // recommended players.
        tabRecommendButton.SetSelected(!entity.isNearRank);
        tabNearPlayerButton.SetSelected(entity.isNearRank);
    }

    /// <summary>
    /// The text lives in the input box and not in the entity, so OnSet leaves what was typed.
    /// </summary>
    public void SetSearchText(string text) => _searchInputCtrl.inputText = text;
    public string GetSearchText() => _searchInputCtrl.inputText;

    public partial class Entity
    {
        public bool isNearRank;
    }
}
