/*
 * Turns a record into the item screen: OnSet chooses between footer and empty message and marks
 * the selected tab.
 */
namespace VkoUI;

/// <summary>The player's items, on four tabs over one list.</summary>
public sealed partial class UIItemCollectionView : UIClassBase
{
    [Part] public readonly XIUITabButton tabBattleButton, tabRefineButton, tabTicketButton, tabEtcButton;
    [Part] public readonly XIUIItemCollectionCellVirtualScrollView cells;

    [Field] private readonly SceneObject _emptyMessage, _footerText;

    public override void OnSet()
    {
        // A null list counts as an empty one. The footer takes the opposite state, so exactly one
        // of the two is seen.
        _emptyMessage.ActiveSelf = entity.cells is null or [];
        _footerText.ActiveSelf = !_emptyMessage.ActiveSelf;
        // The order gives the tabs their numbers: a selectedTab of 2 marks the ticket tab, and one
        // outside 0 to 3 marks none.
        XIUITabButton[] tabs = [tabBattleButton, tabRefineButton, tabTicketButton, tabEtcButton];
        foreach (var (index, tab) in tabs.Index()) tab.SetSelected(index == entity.selectedTab);
    }

    public partial class Entity
    {
        public int selectedTab;
    }
}

public sealed partial class XIUIItemCollectionCell : XIUICustomBase
{
    [Part] public readonly XIUIText possessionNumText;
    [Part] public readonly XIUIThumbnail thumbnail;

    public partial class Entity
    {
        public long id;
    }
}

public sealed class XIUIItemCollectionCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIItemCollectionCell.Entity, XIUIItemCollectionCell>;
