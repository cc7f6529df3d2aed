using static VkoUI.UIConstant.SortKey;
using static VkoUI.UIConstant.SortOrder;

namespace Tarnel;

/// <summary>Lists of one base name share their order, also across runs; the filter is each list's own.</summary>
public sealed class CharacterCollectionConfig(ICollectionState? collectionState, string? baseName)
{
    public const string BaseName = "Character";

    public ICollectionState? CollectionState { get; } = collectionState;
    public SortConfig Sort { get; } = new(baseName, SORT_BY_RARITY, ORDER_BY_DESCENDING);
    public CharacterFilterConfig Filter { get; } = new();
}

public sealed class QuestSupporterConfig(ICollectionState collectionState, string? baseName)
{
    public ICollectionState CollectionState { get; } = collectionState;
    public SortConfig Sort { get; } = new(baseName, SORT_BY_RARITY, ORDER_BY_DESCENDING);
    public QuestSupporterFilterConfig Filter { get; } = new();
}

/// <summary>Without a list screen, its holder sets the callbacks.</summary>
public sealed class MemoryGemListConfig
{
    public MemoryGemListConfig(ICollectionState? collectionState)
    {
        if (collectionState is null) return;
        RemoveSortState = collectionState.RemoveSortState;
        RemoveFilterState = collectionState.RemoveFilterState;
        OnUpdateSortKey = collectionState.OnUpdateSortKey;
        OnUpdateSortOrder = collectionState.OnUpdateSortOrder;
        OnUpdateFilter = collectionState.OnUpdateFilter;
    }

    public SortConfig Sort { get; } = new("MemoryGem", SORT_BY_RARITY, ORDER_BY_DESCENDING);
    public MemoryGemFilterConfig Filter { get; } = new();
    public Action? RemoveSortState { get; set; }
    public Action? RemoveFilterState { get; set; }
    public Action? OnUpdateSortKey { get; set; }
    public Action? OnUpdateSortOrder { get; set; }
    public Action<bool>? OnUpdateFilter { get; set; }
}
