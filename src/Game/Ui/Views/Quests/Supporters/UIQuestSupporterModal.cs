namespace VkoUI;

/// <summary>The player's own third fighter, and beside him those of other players who could take his place.</summary>
public sealed partial class UIQuestSupporterModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends backButton, filterButton, sortButton;
    [Part] public readonly XIUIQuestSupportMember currentSupporter;
    [Part] public readonly XIUIQuestSupportMemberVirtualScrollView supporterList;
    [Part] public readonly XIUIAttributeSelector attributeSelector;

    [Field] private readonly UIButton _toggleButton;
    [Field] private readonly UICollectionBehaviour _collection;

    private XIUIQuestSupportMember.DisplayPanel _displayPanel;

    public override void OnSet()
    {
        _collection.OnChangeEmptyMessage(entity.supporterList is null or []);
        _collection.OnChangeSortLabel(entity.displaySortKey, entity.displaySortOrder);
        _collection.OnChangeFilterLabel(entity.isFiltered);
        ShowPanels();
    }

    protected override void OnFirstSet() => _toggleButton.onClick += () =>
    {
        _displayPanel = _displayPanel == XIUIQuestSupportMember.DisplayPanel.STATUS ? default : _displayPanel + 1;
        ShowPanels();
    };

    /// <summary>All cards show the same one, also those that are out of sight.</summary>
    private void ShowPanels()
    {
        currentSupporter.ShowPanel(_displayPanel);
        foreach (var card in supporterList.listItems) card.item.ShowPanel(_displayPanel);
    }

    public partial class Entity
    {
        public bool isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;
    }
}
