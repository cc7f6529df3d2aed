namespace VkoUI;

public sealed partial class UIFriendSearchResultModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIFriendListItem searchResultInfo;
    [Part] public readonly XIUIButtonExtends cancelButton;

    public override void OnSet()
    {
        base.OnSet();
        searchResultInfo.SetLayout(FriendListTab.SEARCH);
    }
}
